#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/controls/ControlTree.h"
#include "gui/UiTheme.h"

namespace Engine {
class Time;
}
namespace GameDatabase {
class Database;
}
namespace Services {
class Localization;
class ResourceLocator;
class SoundPlayer;
} // namespace Services

namespace Gui {

class GuiManager;

// All controls of the game, and what their layouts' words mean: texts, colours, pictures, sounds, windows.
class Interface : public Engine::Service {
public:
    explicit Interface(Engine::Context& context);
    void Initialize() override;

    Engine::ControlTree& Controls() { return _controls; }
    // A place for windows, in front of all layers whose order is not greater.
    Engine::Control& AddLayer(int order);
    const UiTheme& Theme() const { return _theme; }
    const Common::Signal<>& ThemeChanged() const { return _themeChanged; }
    const Engine::Vocabulary& Vocabulary() { return _controls.Vocabulary(); }

    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    void Explain(Engine::Vocabulary& vocabulary);
    bool Wire(Engine::Control& control, std::string_view attribute, std::string_view value);

    const GameDatabase::Database& _database;
    const Engine::Time& _time;
    Services::Localization& _localization;
    Services::ResourceLocator& _resources;
    Services::SoundPlayer& _sounds;
    GuiManager& _windows;

    UiTheme _theme;
    Common::Signal<> _themeChanged;
    Engine::ControlTree _controls;
    Common::Subscriptions _subscriptions;
};

} // namespace Gui
