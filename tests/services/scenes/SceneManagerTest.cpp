/*
 * Drives a SceneManager by hand and writes down its signals as one string, so that a test can
 * compare what happened and in what order. Load takes the whole set of wanted scenes: it announces
 * the unloading of the others at once, while new scenes are built in BetweenFrames. The last two
 * tests follow messages between scenes, which share one MessengerContext, and show what a listener
 * still hears once its scene or its subscription has ended.
 */
#include "services/scenes/SceneManager.h"
#include "services/scenes/Messenger.h"

#include <gtest/gtest.h>

using namespace Services;

namespace {

struct SceneContext : Engine::Context {
    SceneContext() {
        Add<SceneBeforeUnloadSignal>();
        Add<SceneLoadedSignal>();
        Add<ScenesChangedSignal>();
        Add<SceneManagerStateChangedSignal>();
        Add<SceneManager>();
    }
};

class SceneManagerTest : public testing::Test {
protected:
    SceneManagerTest() {
        _listeners += _context.Get<SceneBeforeUnloadSignal>().Subscribe([this](GameScene s) { Note("-", s); });
        _listeners += _context.Get<SceneLoadedSignal>().Subscribe([this](GameScene s) { Note("+", s); });
        _listeners += _context.Get<SceneManagerStateChangedSignal>().Subscribe(
            [this](SceneManagerState state) { _events += state == SceneManagerState::Ready ? "ready " : "loading "; });
        for (const auto scene : {GameScene::Loader, GameScene::MainMenu, GameScene::StarMap})
            _scenes.SetRecipe(scene, [](Engine::Context&) {});
    }

    void Note(const char* what, GameScene scene) { _events.append(what).append(ToString(scene)).append(" "); }
    // Takes the text and leaves it empty, so each check sees just what happened since the one
    // before.
    std::string Events() { return std::exchange(_events, ""); }
    void Load(std::vector<GameScene> scenes) { _scenes.Load(scenes); }

    SceneContext _context;
    // Declared after _context and so destroyed before it: signals sent while the context goes down
    // no longer reach Note.
    Common::Subscriptions _listeners;
    std::string _events;
    SceneManager& _scenes = _context.Get<SceneManager>();
};

TEST_F(SceneManagerTest, KeepsExactlyWhatIsAskedFor) {
    // The repeated scene is loaded once and Undefined is skipped.
    Load({GameScene::Loader, GameScene::MainMenu, GameScene::MainMenu, GameScene::Undefined});
    EXPECT_EQ(Events(), "loading ");
    _scenes.BetweenFrames();
    EXPECT_EQ(Events(), "+Loader +MainMenu ready ");

    // The same set in another order needs no work, so "ready" follows within Load, without a
    // BetweenFrames.
    Load({GameScene::MainMenu, GameScene::Loader});
    EXPECT_EQ(Events(), "loading ready ");

    Load({GameScene::Loader, GameScene::StarMap});
    EXPECT_EQ(Events(), "loading -MainMenu ");
    EXPECT_EQ(_scenes.Find(GameScene::MainMenu), nullptr);
    _scenes.BetweenFrames();
    EXPECT_EQ(Events(), "+StarMap ready ");
}

TEST_F(SceneManagerTest, ASceneThatIsDroppedWhileLoadingDoesNotBlockTheRest) {
    Load({GameScene::Loader, GameScene::StarMap});
    // StarMap is dropped before it was built, so neither a "+" nor a "-" is noted for it, and
    // "loading" isn't repeated.
    Load({GameScene::Loader});
    _scenes.BetweenFrames();
    EXPECT_EQ(Events(), "loading +Loader ready ");
}

TEST_F(SceneManagerTest, ReloadingBuildsAFreshSceneAfterTheOldOneHasGone) {
    struct Lifetimes {
        std::string Order;
    } lifetimes;
    auto& order = lifetimes.Order;
    struct Service : Engine::Service {
        explicit Service(Engine::Context& context) : Order(context.Get<Lifetimes>().Order) { Order += "new "; }
        ~Service() override { Order += "gone "; }
        std::string& Order;
    };
    _context.Refer(lifetimes);
    _scenes.SetRecipe(GameScene::StarMap, [](Engine::Context& context) { context.Add<Service>(); });
    Load({GameScene::StarMap});
    _scenes.BetweenFrames();
    // The old scene isn't destroyed here: order is still "new " after both calls. BetweenFrames
    // removes it first and then builds its successor.
    Load({});
    Load({GameScene::StarMap});
    EXPECT_EQ(order, "new ");
    _scenes.BetweenFrames();
    EXPECT_EQ(order, "new gone new ");
    // Ends the last Service while lifetimes still exists. The context outlives this function, and
    // the destructor writes to the string.
    Load({});
    _scenes.BetweenFrames();
}

TEST_F(SceneManagerTest, MessagesGoSceneBySceneAndEndWithTheScene) {
    _context.Add<MessengerContext>();
    Engine::Context mapContext(&_context), menuContext(&_context);
    SceneId mapId{GameScene::StarMap}, menuId{GameScene::MainMenu};
    mapContext.Refer(mapId);
    menuContext.Refer(menuId);
    mapContext.Add<Messenger>();
    menuContext.Add<Messenger>();
    auto &map = mapContext.Get<Messenger>(), &menu = menuContext.Get<Messenger>();
    std::string heard;
    _listeners +=
        map.AddListener<EventType::FuelValueChanged>([&](int fuel) { heard += "map" + std::to_string(fuel) + " "; });
    _listeners +=
        menu.AddListener<EventType::FuelValueChanged>([&](int fuel) { heard += "menu" + std::to_string(fuel) + " "; });
    // Reaches both scenes, whichever sends it. The menu hears it first although the map subscribed
    // first, so the time of subscribing doesn't set the order.
    map.Broadcast<EventType::FuelValueChanged>(7);
    EXPECT_EQ(heard, "menu7 map7 ");

    Load({GameScene::StarMap});
    _scenes.BetweenFrames();
    // A handler that ends a scene ends its messages, too.
    _listeners += menu.AddListener<EventType::QuestListChanged>([this] { Load({}); });
    _listeners += map.AddListener<EventType::QuestListChanged>([&] { heard += "nothing must come here"; });
    // The menu's handler runs first and unloads StarMap, so the map's listener is skipped within
    // this same broadcast. Afterwards the map takes no new listeners, but what it sends still
    // reaches the menu.
    menu.Broadcast<EventType::QuestListChanged>();
    EXPECT_THROW(_listeners += map.AddListener<EventType::QuestListChanged>([] {}), std::logic_error);
    map.Broadcast<EventType::FuelValueChanged>(8);
    EXPECT_EQ(heard, "menu7 map7 menu8 ");
}

TEST_F(SceneManagerTest, AListenerEndsWithItsOwnerAndTheOthersKeepTheirOrder) {
    MessengerContext messages;
    std::string heard;
    const auto listen = [&](const char* name) {
        return messages.AddListener<EventType::QuestListChanged>(GameScene::StarMap, [&heard, name] { heard += name; });
    };
    Common::Subscription second;
    // Captures second by reference while it is still empty. By the time of the broadcast it holds
    // the subscription of "b", which ends before its turn comes.
    const auto closesTheSecond =
        messages.AddListener<EventType::QuestListChanged>(GameScene::StarMap, [&] { second.End(); });
    const auto first = listen("a");
    second = listen("b");
    const auto third = listen("c");
    messages.Broadcast<EventType::QuestListChanged>();
    EXPECT_EQ(heard, "ac");
}

} // namespace
