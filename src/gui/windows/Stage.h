#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/controls/Control.h"
#include "gui/windows/Screen.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Assets;
}
namespace Services {
enum class GameScene;
struct LoadingProgressSignal;
} // namespace Services

namespace Gui {

class GuiManager;
class Interface;

// The windows of one scene. They come and go with it.
//
//     scene.Add<Stage>();
//     scene.Get<Stage>().Add<FlightConfirmation>("FlightConfirmation"); // a class and its layout file
//
// The file lies in the scene's folder of "Layouts". A name with a folder, such as "Shared/ShipControls", lies there.
class Stage : public Engine::Service {
public:
    explicit Stage(Engine::Context& context);
    ~Stage() override;

    template <class T> void Add(std::string layout) {
        _recipes.push_back({std::move(layout), [this] { return std::make_unique<T>(_context); }});
    }

    void Initialize() override;
    void Tick(float elapsedTime) override;

private:
    struct Recipe {
        std::string Layout;
        std::function<std::unique_ptr<Screen>()> Make;
        Screen* Built = nullptr;
        bool IsOutdated = false; // the theme has changed since
    };

    void Build(Recipe& recipe);
    void Renew();
    void Leave();

    Engine::Context& _context;
    const Engine::Assets& _assets;
    Interface& _interface;
    GuiManager& _manager;
    Services::LoadingProgressSignal& _progress;
    const Services::GameScene _scene;

    std::vector<Recipe> _recipes;
    Engine::Control* _layer = nullptr; // all windows of the scene
    std::vector<Screen*> _toShow;      // open from the beginning
    std::vector<Window*> _windows;
    Common::Subscriptions _subscriptions;
};

} // namespace Gui
