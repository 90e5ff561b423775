#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "world/exploration/SurfaceBuilder.h"

#include <optional>

namespace Game {
struct ExitSignal;
}
namespace GameDatabase {
class Database;
}
namespace Gui {
class GuiManager;
}
namespace Player {
class PlayerFleet;
class PlayerResources;
class PlayerSkills;
} // namespace Player
namespace Services {
class Notices;
}

namespace Galaxy {

// Runs one landing. It turns docking into a scan, and a finished scan or a destroyed stronghold into progress and loot,
// which the player has at once. It fires `ExitSignal` once: on `Surrender`, or shortly after the last objective is
// completed or the ship is lost.
//
// The landing is paid with its first find, or when it ends. Whoever closes the game before the end has lost nothing:
// the next landing carries this one on.
class ExplorationSceneManager : public Engine::Service {
public:
    explicit ExplorationSceneManager(Engine::Context& scene);

    void Initialize() override;
    void Tick(float elapsedTime) override;

    const SurfaceBuilder::ObjectiveUnits& PendingObjectives() const { return _objectives; }
    Common::Event<const Combat::Unit&> ObjectiveCompleted;

private:
    void Listen();
    void CreatePlayerShip();
    void OnShipDestroyed(const Combat::Ship& ship);
    void OnPlayerDocked(int objectiveId);
    void OnScanCompleted(int objectiveId);
    void PayForLanding();
    void EndLanding();
    void KillThemAll();
    void DelayedExit();
    void Exit();

    ExplorationData& _exploration;
    SurfaceBuilder& _surface;
    const GameDatabase::Database& _database;
    const Player::PlayerFleet& _fleet;
    Player::PlayerResources& _resources;
    const Player::PlayerSkills& _skills;
    Combat::Scene& _scene;
    Combat::ShipFactory& _ships;
    Combat::BattlePreloader& _preloader;
    Gui::GuiManager& _windows;
    Services::Messenger& _messenger;
    Services::Notices& _notices;
    Game::ExitSignal& _exit;

    SurfaceBuilder::ObjectiveUnits _objectives;
    std::optional<float> _timeToExit;
    bool _isPaid = false;
    bool _isOver = false;
    Common::Subscriptions _subscriptions;
};

} // namespace Galaxy
