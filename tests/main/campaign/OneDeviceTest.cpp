#include "constructor/ship/CommonShip.h"
#include "editor/model/ShipEditorModel.h"
#include "editor/view/ShipViewport.h"
#include "engine/input/Input.h"
#include "gui/keys/KeyNavigator.h"
#include "main/battle/Flight.h"
#include "main/Campaign.h"
#include "main/VirtualPad.h"
#include "services/text/Localization.h"
#include "session/StarLayout.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/GalaxyMap.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;
using Game::StateType;
using ShipEditor::ShipElementType;

namespace {

// Plays the first minutes of a campaign with one device only: from "New game" through a real battle to the second star,
// and into the ship editor.
class OneDevicePlayer : public Flight {
public:
    using Flight::Flight;

    void PlayToTheSecondStar();
    void FitAPart();

protected:
    virtual void Choose(std::string_view nameOrText) = 0; // a button
    virtual void Tap(Vector2 place) = 0;
    virtual void Carry(Vector2 from, Vector2 to) = 0;
    virtual void Steer(Vector2 direction) = 0; // and fire with everything; without a direction it lets go

private:
    std::string Text(std::string_view key) { return Get<Services::Localization>().GetString(key); }
    void Answer(std::string_view key) {
        WaitFor(*this, StateType::Quest);
        Wait(0.5f);
        Choose(Text(key));
    }
    void Fight();
};

void OneDevicePlayer::PlayToTheSecondStar() {
    Start();
    Choose("StartGame");
    for (const char* answer : {"$Quest_first_light_1_a", "$Quest_first_light_14_a", "$Answer_course"}) Answer(answer);
    Choose("GalaxyView");
    Wait(2);

    const auto& stars = Get<Galaxy::StarMap>();
    int goal = 1;
    while (goal < 100 && !Get<Quests::QuestManager>().IsQuestObjective(goal)) ++goal;
    const int next = std::ranges::min(Session::StarLayout::GetAdjacentStars(0, 1), {},
                                      [&](int star) { return stars.Distance(star, goal); });
    const auto& map = Get<Services::SceneManager>().Find(Services::GameScene::StarMap)->Get<Galaxy::GalaxyMap>();
    Tap(map.View().ToScreen(PositionOnMap(stars.GetStarById(next))));
    Answer("$Answer_fight");
    Fight();
    WaitFor(*this, StateType::CombatReward);
    Wait(1);
    Choose("CloseReward");
    WaitFor(*this, StateType::StarMap);
    EXPECT_EQ(Get<Player::MotherShip>().Position(), next);
}

void OneDevicePlayer::Fight() {
    WaitFor(*this, StateType::Combat);
    for (int i = 0; i < 3000 && StateOf(*this) == StateType::Combat; ++i) {
        auto& scene = InScene<Combat::Scene>();
        if (Find("Launch")) {
            Choose("Launch");
        } else if (scene.PlayerShip() && scene.EnemyShip()) {
            const auto way = scene.EnemyShip()->Body().Position() - scene.PlayerShip()->Body().Position();
            Steer(way / std::max(way.Length(), 12.0f)); // Near the enemy it only turns.
        }
        Frames(6);
    }
    Steer({});
}

void OneDevicePlayer::FitAPart() {
    Wait(1);
    Choose("ShowFleet");
    Choose("Equip");
    WaitFor(*this, StateType::ShipEditor);
    Wait(1);
    auto& editor =
        Get<Services::SceneManager>().Find(Services::GameScene::ShipEditor)->Get<ShipEditor::ShipEditorModel>();
    const auto& hull = *editor.Layout(ShipElementType::Ship);
    const auto parts = hull.Components();
    const auto isPlate = [](const auto& part) {
        return part->Data().Layout.Size() == 1 && part->Data().CellType == GameDatabase::CellType::Outer;
    };
    const auto part = *std::ranges::find_if(parts, isPlate);
    const auto cell = part->Position;
    const auto info = part->Info;
    const auto place = dynamic_cast<ShipEditor::ShipViewport&>(*Find("Viewport")).CenterOf(ShipElementType::Ship, cell);

    Tap(place);
    ASSERT_NE(Find("ComponentCard"), nullptr) << "A tap opens the part's card";
    Choose("Remove");
    ASSERT_EQ(hull.ComponentAt(cell), nullptr);
    Carry(PlaceOf(info.GetName(Get<Services::Localization>())), place);
    ASSERT_NE(hull.ComponentAt(cell), nullptr);
    EXPECT_EQ(hull.ComponentAt(cell)->Info, info);
    Choose("Exit");
    WaitFor(*this, StateType::StarMap);
}

class PadPlayer : public OneDevicePlayer {
protected:
    void Choose(std::string_view nameOrText) override {
        for (int presses = 0; presses < 60; ++presses) {
            const auto target = PlaceOf(nameOrText);
            const auto mark = Get<Gui::KeyNavigator>().Mark();
            if (mark && mark->Contains(target)) return Press(SDL_CONTROLLER_BUTTON_A);
            const auto way = mark ? target - mark->Center() : Vector2{0, -1};
            const bool isSideways = std::abs(way.X) > std::abs(way.Y);
            // Where one axis leads no further, the other one does.
            Press(Toward(way, isSideways));
            if (mark && Get<Gui::KeyNavigator>().Mark() == mark) Press(Toward(way, !isSideways));
        }
        ADD_FAILURE() << "The mark doesn't reach " << nameOrText;
    }
    void Tap(Vector2 place) override {
        Point(place);
        Press(SDL_CONTROLLER_BUTTON_A);
        Wait(0.4f);
    }
    void Carry(Vector2 from, Vector2 to) override {
        Point(from);
        Pad().Hold(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, true);
        Wait(0.2f);
        Point(to);
        Pad().Hold(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, false);
        Wait(0.6f);
    }
    void Steer(Vector2 direction) override {
        Pad().Push(SDL_CONTROLLER_AXIS_LEFTX, direction.X);
        Pad().Push(SDL_CONTROLLER_AXIS_LEFTY, -direction.Y);
        for (const auto button :
             {SDL_CONTROLLER_BUTTON_A, SDL_CONTROLLER_BUTTON_B, SDL_CONTROLLER_BUTTON_X, SDL_CONTROLLER_BUTTON_Y})
            Pad().Hold(button, direction != Vector2());
    }

private:
    VirtualPad& Pad() {
        if (!_pad) _pad.emplace();
        EXPECT_TRUE(_pad->IsThere());
        return *_pad;
    }
    static SDL_GameControllerButton Toward(Vector2 way, bool isSideways) {
        if (isSideways) return way.X > 0 ? SDL_CONTROLLER_BUTTON_DPAD_RIGHT : SDL_CONTROLLER_BUTTON_DPAD_LEFT;
        return way.Y > 0 ? SDL_CONTROLLER_BUTTON_DPAD_UP : SDL_CONTROLLER_BUTTON_DPAD_DOWN;
    }
    void Press(SDL_GameControllerButton button) {
        Pad().Hold(button, true);
        Frames(3);
        Pad().Hold(button, false);
        Wait(0.4f);
    }
    // It pushes the stick less the nearer the pointer comes, as a thumb does.
    void Point(Vector2 place) {
        for (int frame = 0; frame < 600; ++frame) {
            const auto way = place - Get<Engine::Input>().MousePosition();
            const bool isThere = way.Length() < 4 && frame > 0;
            const auto push = isThere
                                  ? Vector2()
                                  : way * (0.25f + std::min(way.Length() / 100, 0.75f)) / std::max(way.Length(), 1.0f);
            Pad().Push(SDL_CONTROLLER_AXIS_RIGHTX, push.X);
            Pad().Push(SDL_CONTROLLER_AXIS_RIGHTY, -push.Y);
            Frames(1);
            if (isThere) return;
        }
        ADD_FAILURE() << "The pointer doesn't reach its goal";
    }

    std::optional<VirtualPad> _pad;
};

// His taps slip by ten units, each in another direction.
class ClumsyPlayer : public OneDevicePlayer {
public:
    ClumsyPlayer() : OneDevicePlayer(Displays[2]) {}

protected:
    void Choose(std::string_view nameOrText) override { Tap(PlaceOf(nameOrText)); }
    void Tap(Vector2 place) override {
        _angle += 100;
        const auto end = place + Combat::Direction(_angle) * 10;
        Touch(SDL_FINGERDOWN, 1, place);
        Wait(0.1f);
        Touch(SDL_FINGERMOTION, 1, end);
        Touch(SDL_FINGERUP, 1, end);
        Wait(0.6f);
    }
    void Carry(Vector2 from, Vector2 to) override {
        to.Y -= 90; // A finger sees what it carries above it.
        Touch(SDL_FINGERDOWN, 1, from);
        Wait(0.2f);
        for (const float share : {0.2f, 0.6f, 1.0f}) Touch(SDL_FINGERMOTION, 1, from + (to - from) * share);
        Touch(SDL_FINGERUP, 1, to);
        Wait(0.6f);
    }
    void Steer(Vector2 direction) override {
        const bool isFlying = direction != Vector2();
        if (isFlying && !Find("Joystick")) Tap({800, 360}); // The first touch brings the controls.
        if (isFlying != _isFlying) {
            _isFlying = isFlying;
            _stick = isFlying ? PlaceOf("Joystick") : _stick;
            const auto fire = isFlying ? PlaceOf("Action0") : Vector2();
            Touch(isFlying ? SDL_FINGERDOWN : SDL_FINGERUP, 1, _stick);
            Touch(isFlying ? SDL_FINGERDOWN : SDL_FINGERUP, 2, fire);
        }
        if (isFlying) Touch(SDL_FINGERMOTION, 1, _stick + direction * 100);
    }

private:
    float _angle = 0;
    Vector2 _stick;
    bool _isFlying = false;
};

template <class Player> class OneDeviceTest : public testing::Test {};
using Players = testing::Types<PadPlayer, ClumsyPlayer>;
TYPED_TEST_SUITE(OneDeviceTest, Players);

TYPED_TEST(OneDeviceTest, LeadsFromNewGameThroughABattleToTheSecondStarAndFitsAPart) {
    TypeParam player;
    player.PlayToTheSecondStar();
    if (!testing::Test::HasFailure()) player.FitAPart();
}

} // namespace
