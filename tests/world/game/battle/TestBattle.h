#pragma once

#include "combat/ai/AiSignals.h"
#include "combat/CombatServices.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/ShipBuildQuery.h"
#include "engine/FrameLoop.h"
#include "services/audio/MusicPlayer.h"
#include "support/TextDatabase.h"
#include "world/battle/CombatManager.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/states/StateMachine.h"
#include "world/TestWorld.h"

#include <cmath>
#include <string>

// A battle without a window in which no pilot ever steers, so that only the test decides who is hit. Its rules are the
// fields of a record, over a field without asteroids.
//
//     TestBattle battle(R"("TimeLimit": "30")");
//     battle.Begin(2, 3);
//     battle.Run(1);
//     battle.Damage(battle.Enemy(0), 1);
class TestBattle {
public:
    explicit TestBattle(const std::string& rules = R"("ShipSelection": 2)")
        : _rules({R"({"ItemType": 30, "Id": 1, "DisableAsteroids": true, )" + rules + "}"}) {}

    TestWorld World;
    Game::CombatSetup Setup;
    std::shared_ptr<Game::CombatModel> Model;
    int Exits = 0;
    int Selections = 0;

    void Begin(int playerShips, int enemyShips) {
        const std::vector builds(std::max(playerShips, enemyShips), BuildThatNeverHeals());
        Setup.PlayerFleet = Galaxy::TestFleet(World.Database, std::span(builds).first(playerShips), 0);
        Setup.EnemyFleet = Galaxy::TestFleet(World.Database, std::span(builds).first(enemyShips), 0);
        Setup.Rules = _rules.Find<GameDatabase::CombatRules>(1);
        Model = World.Get<Game::CombatModelBuilder>().Build(Setup);
        Compose();
    }

    // Each frame has one physics step.
    void Run(float seconds) {
        for (auto steps = std::lround(seconds / Combat::Scene::StepLength); steps > 0; --steps) {
            _scene.FixedTick();
            _scene.Tick(Combat::Scene::StepLength);
        }
    }

    // Takes that share of the ship's full armour. It lets the scene notice, which takes a tenth of a second.
    void Damage(Game::ShipInfo& ship, float share) {
        auto& armor = ship.ShipUnit()->Stats().Armor;
        armor.Take(share * armor.MaxValue());
        Run(0.1f);
    }

    Game::ShipInfo& Own(int index) { return Model->PlayerFleet.Ships()[index]; }
    Game::ShipInfo& Enemy(int index) { return Model->EnemyFleet.Ships()[index]; }
    Game::CombatManager& Manager() { return _scene.Get<Game::CombatManager>(); }
    Game::CombatTimer& Timer() { return _scene.Get<Game::CombatTimer>(); }

private:
    const GameDatabase::ShipBuild* BuildThatNeverHeals() {
        const auto& settings = World.Database.Settings<GameDatabase::ShipSettings>();
        for (const auto* build : GameDatabase::ShipBuildQuery::EnemyShips(World.Database).Common().All())
            if (Constructor::ShipBuilder(*build).Build(settings).Stats.ArmorRepairRate() == 0) return build;
        return nullptr;
    }

    void Compose() {
        _scene.Refer(*Model);
        _scene.Refer(_settings);
        _scene.Add<Engine::CanvasShowingSignal>();
        _scene.Add<Combat::CeasefireSignal>();
        _scene.Add<Combat::PlayerInputSignal>();
        if (!_scene.Find<Game::ExitSignal>()) _scene.Add<Game::ExitSignal>();
        if (!_scene.Find<Services::MusicPlayer>()) {
            _scene.Add<Services::PackagedPlaylist>();
            _scene.Add<Services::MusicPlayer>();
        }
        _scene.Add<Game::CombatManager>();
        Combat::AddBattleServices(_scene);
        _scene.Add<Game::CombatTimer>();
        _listeners += _scene.Get<Game::ExitSignal>().Subscribe([this] { ++Exits; });
        _listeners += _scene.Get<Game::ShipSelectionRequestedSignal>().Subscribe([this] { ++Selections; });
        _scene.Initialize();
    }

    TextDatabase _rules;
    Combat::SceneSettings _settings{.Seed = 1};
    Engine::Context _scene{&World.Context()};
    Common::Subscriptions _listeners;
};
