#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/model/CombatModel.h"

namespace Combat {
class EffectFactory;
class Sounds;
class SpaceObjectFactory;
} // namespace Combat
namespace Services {
class MessengerContext;
}

namespace Game {

struct ExitSignal;

// Runs one battle: it furnishes the field, calls in the ships of both fleets one after another, carries out the
// commands of the combat menu, and fires `ExitSignal` once, when a side has no ships left or the player gives up.
//
// It knows no window. The windows follow `Combat::ShipCreatedSignal`, `ShipSelectionRequestedSignal`, the model's
// fleets, the scene's two ships and `CombatTimer`. `PlayerShipCountChanged` and `EnemyShipCountChanged` tell of the
// ships in reserve.
class CombatManager : public Engine::Service {
public:
    explicit CombatManager(Engine::Context& scene);

    void Initialize() override;
    void Tick(float elapsedTime) override;

    // The scene may stay behind the reward window. It is empty then, and all commands do nothing.
    bool IsOver() const { return _isOver; }

    void CreateShip(ShipInfo& ship); // A ship that can't be made is logged and counts as lost.

    bool CanCallNextEnemy() const;
    void CallNextEnemy();

    bool CanChangeShip() const;
    void ChangeShip(); // The ship lies still for some seconds, then jumps away and waits in reserve.

    bool CanKillAllEnemies() const { return _model.Rules.Rules->KillThemAllButton; }
    void KillAllEnemies();

    void Surrender();
    void Exit();

private:
    static constexpr float CallInDelay = 3; // seconds

    void OnShipCreated(const Combat::Ship& ship);
    void SendNextEnemy();
    void SendNextPlayerShip();
    bool IsPlayerDefeated() const;
    void EndForLackOfShips();

    CombatModel& _model;
    const GameDatabase::Database& _database;
    Combat::Scene& _scene;
    Combat::ShipFactory& _ships;
    Combat::SpaceObjectFactory& _objects;
    Combat::EffectFactory& _effects;
    Combat::Sounds& _sounds;
    Services::MessengerContext& _messenger;
    ShipSelectionRequestedSignal& _selectShip;
    ExitSignal& _exit;

    float _timeWithoutEnemy = CallInDelay; // The first ships come at once.
    float _timeWithoutPlayer = CallInDelay;
    bool _isOver = false;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
