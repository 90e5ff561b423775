#pragma once

#include "common/math/Random.h"
#include "gui/windows/Screen.h"

namespace GameDatabase {
class Database;
}
namespace Game {
class StateMachine;
}
namespace Services {
class Localization;
class ResourceLocator;
class SceneManager;
} // namespace Services

namespace Screens {

// Covers the screen while scenes are built. The first time it is there at once; later it comes only when loading takes
// longer than a blink, and shows one of the ships that fly about.
class LoadingScreen : public Gui::Screen {
public:
    explicit LoadingScreen(Engine::Context& context);

protected:
    void Tick(float elapsedTime) override;

private:
    bool IsBusy() const;
    void ShowRandomShip();

    const Services::SceneManager& _scenes;
    const Game::StateMachine& _states;
    const GameDatabase::Database& _database;
    Services::ResourceLocator& _resources;
    const Services::Localization& _localization;

    float _waited = 0; // since it should have come or gone
    Common::Random _random;
    Engine::Control _cover{*this, "Cover"};
    Engine::Control _title{*this, "Title"};
    Picture _ship{*this, "Ship"};
    Engine::Row _caption{*this, "Caption"};
    Picture _shipIcon{*this, "ShipIcon"};
    Text _shipName{*this, "ShipName"};
};

} // namespace Screens
