#include "gui/windows/Stage.h"

#include "common/Trace.h"
#include "engine/controls/layout/Layout.h"
#include "engine/Guard.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "services/scenes/SceneManager.h"

#include <algorithm>
#include <utility>

using Services::GameScene;

namespace Gui {
namespace {

// Dialogs stand over everything, and the loading screen over them.
int Order(GameScene scene) {
    return scene == GameScene::Loader ? 3 : scene == GameScene::CommonGui ? 2 : scene == GameScene::Settings ? 1 : 0;
}

} // namespace

Stage::Stage(Engine::Context& context) : _context(context), _assets(context), _interface(context), _manager(context) {
    const auto own = context.Get<Services::SceneId>().Scene;
    _subscriptions += _interface.ThemeChanged().Subscribe([this] {
        for (auto& recipe : _recipes) recipe.IsOutdated = true;
    });
    _subscriptions += context.Get<Services::SceneLoadedSignal>().Subscribe([this, own](GameScene scene) {
        if (scene != own) return;
        for (auto* screen : std::vector(_toShow)) // what is no window stands there in the scene's very first picture
            if (screen->Id().empty()) Engine::Guard([screen] { screen->Open(WindowArgs()); });
    });
    _subscriptions += context.Get<Services::SceneBeforeUnloadSignal>().Subscribe([this, own](GameScene scene) {
        if (scene == own) Leave();
    });
}

Stage::~Stage() {
    Leave();
    if (_layer) _layer->Remove();
}

void Stage::Initialize() {
    const auto order = Order(_context.Get<Services::SceneId>().Scene);
    auto& controls = _interface.Controls();
    _layer = &controls.Add<Engine::Control>();
    _layer->SetName(std::string(1, static_cast<char>('0' + order)));
    const auto place = std::ranges::find_if(controls.Children(), [&](const Engine::Control* other) {
        return other != _layer && other->Name() > _layer->Name();
    });
    _layer->MoveTo(static_cast<std::size_t>(place - controls.Children().begin()));

    for (auto& recipe : _recipes) Build(recipe);
    _manager.Register(_windows);
}

void Stage::Build(Recipe& recipe) {
    const auto& vocabulary = _interface.Vocabulary();
    const auto layout = Engine::Layout::Load(
        _assets.Folder() / "Layouts" / ToString(_context.Get<Services::SceneId>().Scene) / (recipe.Layout + ".xml"));
    auto screen = recipe.Make();
    recipe.IsOutdated = false;
    auto* window = recipe.Built = screen.get();
    _layer->Adopt(std::move(screen));
    layout.Build(*window, vocabulary);
    if (layout.IsBroken()) // the player sees why, closes it, and the game goes on
        for (const auto& [attribute, value] :
             {std::pair("id", recipe.Layout.c_str()), {"class", "Common"}, {"escape", "close"}, {"shown", "yes"}})
            window->Apply(attribute, value, vocabulary);
    if (!window->Id().empty()) _windows.push_back(window);
    if (window->IsShownFromTheBeginning()) _toShow.push_back(window);
}

// The first frame comes after everybody knows of the scene, so what opens here is heard of.
void Stage::Tick(float) {
    for (auto* screen : std::exchange(_toShow, {}))
        if (!screen->IsVisible()) Engine::Guard([screen] { screen->Open(WindowArgs()); });
    Renew();
}

// Windows take their colours when they are built. The dialogs stand there before any mod is loaded, so they are
// built anew as soon as nobody sees them. Panels stay: they may be waiting to come back.
void Stage::Renew() {
    for (auto& recipe : _recipes) {
        Window* const old = recipe.Built;
        if (!old || !recipe.IsOutdated || recipe.Built->IsShown()) continue;
        if (old->Id().empty() || MustBeOpenedAutomatically(old->Class())) continue;
        _manager.Unregister({&old, 1});
        std::erase(_windows, old);
        recipe.Built->Remove();
        Build(recipe);
        _manager.Register({&_windows.back(), 1});
    }
    _toShow.clear(); // they have been open once
}

void Stage::Leave() {
    _manager.Unregister(std::exchange(_windows, {}));
    if (_layer) _layer->SetActive(false);
}

} // namespace Gui
