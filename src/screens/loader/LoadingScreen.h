#pragma once

#include "common/math/Random.h"
#include "engine/platform/WallClock.h"
#include "gui/windows/Screen.h"

#include <optional>

namespace Engine {
class FrameLoop;
}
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
    void OnScenesStateChanged();
    void OnProgress();
    void ShowRandomShip();

    Engine::FrameLoop& _frames;
    const Services::SceneManager& _scenes;
    const Game::StateMachine& _states;
    const GameDatabase::Database& _database;
    Services::ResourceLocator& _resources;
    const Services::Localization& _localization;

    Engine::WallClock::TimePoint _loadingSince;
    std::optional<Engine::WallClock::TimePoint> _shownSince; // It is set if the cover came during the current load.
    float _idleTime = 0; // The seconds for which the cover has stood without a reason.
    Common::Subscriptions _subscriptions;
    Common::Random _random;
    Engine::Control _cover{*this, "Cover"};
    Engine::Control _title{*this, "Title"};
    Picture _ship{*this, "Ship"};
    Engine::Row _caption{*this, "Caption"};
    Picture _shipIcon{*this, "ShipIcon"};
    Text _shipName{*this, "ShipName"};
};

} // namespace Screens
