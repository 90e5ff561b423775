#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "gui/windows/Screen.h"

namespace Engine {
class KeyValueStore;
}
namespace Services {
class GameSettings;
}

namespace Screens {

// Points the player to the game's page in the store, until they ask not to see it again.
class AnnouncementWindow : public Gui::Screen {
public:
    explicit AnnouncementWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Closed() override;

private:
    Services::GameSettings& _settings;
    Engine::KeyValueStore& _store;

    Engine::Toggle _dontAsk{*this, "DontAsk"};
    Button _openStore{*this, "OpenStore"};
};

} // namespace Screens
