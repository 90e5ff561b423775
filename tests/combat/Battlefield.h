#pragma once

#include "combat/ai/AiSignals.h"
#include "combat/collision/colliders/CommonCollider.h"
#include "combat/CombatServices.h"
#include "combat/motion/RigidBodyAdapter.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"
#include "constructor/stats/ShipBuilder.h"
#include "engine/FrameLoop.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/ServicesContext.h"
#include "support/BuiltInContent.h"

// What a battle needs of the program around it, besides the frame loop.
inline void AddBattleSurroundings(ServicesContext& program, GameDatabase::Database& database) {
    program.Refer(database);
    program.Add<Combat::CeasefireSignal>();
    program.Add<Combat::PlayerInputSignal>();
    program.Add<Combat::ShipCreatedSignal>();
    program.Add<Combat::ShipDestroyedSignal>();
    program.Add<Services::ResourceLocator>();
    program.Add<Services::SoundPlayer>();
}

// A seeded battle without a window, stepped by hand.
struct Battlefield {
    explicit Battlefield(Combat::SceneSettings settings = {.Seed = 1}, GameDatabase::Database& database = Content())
        : Settings(settings) {
        static const Engine::SoundCard keptOpen; // Opening and closing the card takes a tenth of a second each time.
        Program.Add<Engine::CanvasShowingSignal>();
        AddBattleSurroundings(Program, database);
        Program.Initialize();
        Context.Refer(Settings);
        Combat::AddBattleServices(Context);
        Context.Initialize();
    }

    Combat::Scene& Scene() { return Context.Get<Combat::Scene>(); }

    // Each frame has one physics step, and ends with the pass of the pilots.
    void Run(float seconds) {
        for (auto steps = std::lround(seconds / Combat::Scene::StepLength); steps > 0; --steps) {
            Context.FixedTick();
            Context.Tick(Combat::Scene::StepLength);
            Program.Get<Engine::CanvasShowingSignal>().Fire();
        }
    }

    // A round hull with the pools of the content's first build, without engine, weapons or pilot.
    std::shared_ptr<Combat::Ship> AddHull(Combat::UnitType type, Combat::BodyOptions body) {
        Constructor::ShipBuilder builder(*Content().All<GameDatabase::ShipBuild>().front());
        auto specification = std::make_shared<Constructor::ShipSpecification>(
            builder.Build(Content().Settings<GameDatabase::ShipSettings>()));
        auto ship = std::make_shared<Combat::Ship>(Scene(), type, specification,
                                                   std::make_shared<Combat::RigidBodyAdapter>(Scene(), body), nullptr);
        ship->AddCollider<Combat::CommonCollider>(Combat::ColliderOptions{.IsSolid = true});
        Scene().AddUnit(ship);
        return ship;
    }
    std::shared_ptr<Combat::Ship> AddHull(Combat::UnitSide side, Common::Vector2 position) {
        return AddHull({Combat::UnitClass::Ship, side}, {.Position = position, .Scale = 2, .Weight = 10});
    }

    Combat::SceneSettings Settings;
    ServicesContext Program;
    Engine::Context Context{&Program};
};
