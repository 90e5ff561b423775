#include "gui/windows/Stage.h"

#include "engine/controls/layout/Layout.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "services/scenes/LoadingProgressSignal.h"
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

Stage::Stage(Engine::Context& context)
    : _context(context),
      _assets(context),
      _interface(context),
      _manager(context),
      _progress(context),
      _scene(context.Get<Services::SceneId>().Scene) {
    _subscriptions += context.Get<Services::SceneLoadedSignal>().Subscribe([this](GameScene scene) {
        if (scene != _scene) return;
        // They stand there before a dialog opens over them, and before a flight closes them.
        for (auto* screen : std::exchange(_toShow, {})) screen->Guarded([screen] { screen->Open(WindowArgs()); });
    });
    _subscriptions += context.Get<Services::SceneBeforeUnloadSignal>().Subscribe([this](GameScene scene) {
        if (scene == _scene) Leave();
    });
}

Stage::~Stage() {
    Leave();
    if (!_layer) return;
    _layer->Remove();
    _interface.Controls().FreeRemoved(); // The windows use services of the scene, which end with it.
}

void Stage::Initialize() {
    _subscriptions += _interface.ThemeChanged().Subscribe([this] {
        for (auto& recipe : _recipes) recipe.IsOutdated = true;
    });
    _layer = &_interface.AddLayer(Order(_scene));

    for (auto& recipe : _recipes) {
        Build(recipe);
        _progress.Fire();
    }
    _manager.Register(_windows);
}

void Stage::Build(Recipe& recipe) {
    const auto& vocabulary = _interface.Vocabulary();
    const bool isOwn = recipe.Layout.find('/') == std::string::npos;
    const auto path = isOwn ? std::string(ToString(_scene)) + '/' + recipe.Layout : recipe.Layout;
    const auto layout = Engine::Layout::Load(_assets.Folder() / "Layouts", path);
    auto screen = recipe.Make();
    recipe.IsOutdated = false;
    auto* window = recipe.Built = screen.get();
    _layer->Adopt(std::move(screen));
    layout.Build(*window, vocabulary);
    if (layout.IsBroken()) // the player sees why, closes it, and the game goes on
        for (const auto& [attribute, value] : {std::pair("id", path.c_str() + path.rfind('/') + 1),
                                               {"class", "Common"},
                                               {"escape", "close"},
                                               {"shown", "yes"}})
            window->Apply(attribute, value, vocabulary);
    if (!window->Id().empty()) _windows.push_back(window);
    if (window->IsShownFromTheBeginning()) _toShow.push_back(window);
}

void Stage::Tick(float) {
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

// The loading screen goes when the next scene is there already, and may have asked something.
void Stage::Leave() {
    if (_scene != GameScene::Loader && _scene != GameScene::CommonGui) _manager.CancelQuestions();
    _manager.Unregister(std::exchange(_windows, {}));
    if (_layer) _layer->SetActive(false);
}

} // namespace Gui
