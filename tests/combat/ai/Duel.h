/*
 * Sets two ships of the game's content against each other and gathers what is needed to judge the
 * fight. The constructor places both on a seeded Stage, a caller repeats Step until IsOver, and
 * then reads the winner and the notes on the fighters. A step moves the field first and observes
 * afterwards, so the notes describe the state that the step has left. The start positions and
 * headings come from the scene's random numbers, so the order of these draws is part of a duel's
 * outcome.
 */
#pragma once

#include "combat/ai/AttackHelpers.h"
#include "combat/ai/classic/Computer.h"
#include "combat/ai/classic/Starbase.h"
#include "combat/ai/ControllerFactory.h"
#include "combat/ai/Helpers.h"
#include "combat/views/Stage.h"
#include "combat/weapons/Weapon.h"

#include <algorithm>
#include <array>
#include <memory>

enum class Pilots { Trees, Classic };

inline bool IsStarbase(const GameDatabase::ShipBuild& build) {
    return build.Ship->ShipType == GameDatabase::ShipType::Starbase;
}

// Two builds of the content meet in open space, and fight until one is gone or the time is up.
class Duel {
public:
    static constexpr float TimeLimit = 180;

    struct Entrant {
        const GameDatabase::ShipBuild* Build;
        int Level = 100;
    };

    struct Fighter {
        std::shared_ptr<Combat::Ship> Ship;
        bool IsArmed = false;
        bool HasFired = false;
        float SecondsInReach = 0; // for how long it has seen its enemy within the range of a weapon
    };

    Duel(Pilots pilots, Entrant first, Entrant second, int seed) : Field({.Seed = seed}) {
        // The ships start 25 from the centre on opposite sides, so they are 50 apart at a random
        // angle.
        const auto offset = Combat::Direction(360 * Field.Scene().Random().NextFloat()) * (StartDistance / 2);
        Fighters[0] = Launch(pilots, first, Combat::UnitSide::Player, -offset);
        Fighters[1] = Launch(pilots, second, Combat::UnitSide::Enemy, offset);
    }

    float Seconds() { return static_cast<float>(Field.Scene().Clock()); }
    bool IsDecided() const { return !Fighters[0].Ship->IsActive() || !Fighters[1].Ship->IsActive(); }
    bool IsOver() { return IsDecided() || Seconds() >= TimeLimit; }
    // If both are gone after the same step, the duel is decided but the first hasn't won.
    bool FirstHasWon() const { return IsDecided() && Fighters[0].Ship->IsActive(); }

    void Step() {
        Field.Run(Combat::Scene::StepLength);
        Observe(Fighters[0], *Fighters[1].Ship);
        Observe(Fighters[1], *Fighters[0].Ship);
        // One shot by either side starts this clock, and the step in which it was seen counts in
        // full.
        if (Fighters[0].HasFired || Fighters[1].HasFired) SecondsSinceFirstShot += Combat::Scene::StepLength;
    }

    Stage Field;
    std::array<Fighter, 2> Fighters;
    float SecondsSinceFirstShot = 0;

private:
    static constexpr float StartDistance = 50;
    static constexpr float StarbaseSpin = 10;

    static void Observe(Fighter& fighter, const Combat::Ship& enemy) {
        using namespace Combat;
        // After the first shot SecondsInReach stands still, so it tells how long the ship held its
        // fire.
        if (fighter.HasFired) return;
        const auto weapons = Helpers::Weapons(*fighter.Ship);
        fighter.HasFired = std::ranges::any_of(weapons, [](const auto& slot) { return slot.Weapon.Active; });
        const auto reaches = [&](const auto& slot) {
            return AttackHelpers::TryGetDirectTarget(slot.Weapon, *fighter.Ship, &enemy).has_value();
        };
        if (std::ranges::any_of(weapons, reaches)) fighter.SecondsInReach += Scene::StepLength;
    }

    Combat::ControllerMaker Hire(Pilots pilots, Entrant entrant) {
        using namespace Combat;
        const bool isStarbase = IsStarbase(*entrant.Build);
        if (pilots == Pilots::Trees) {
            auto& controllers = Field.Context.Get<ControllerFactory>();
            return isStarbase ? controllers.CreateStarbaseController(entrant.Build->CustomAI, /* combatMode */ true)
                              : controllers.CreateDefaultAiController(entrant.Level, entrant.Build->CustomAI);
        }
        // The maker may run after Hire has returned, so it holds copies of the arguments.
        return [=](Ship& ship) -> std::unique_ptr<Controller> {
            if (isStarbase) return std::make_unique<Classic::Starbase>(ship, /* combatMode */ true);
            return std::make_unique<Classic::Computer>(ship, entrant.Level, /* autopilotMode */ false);
        };
    }

    Fighter Launch(Pilots pilots, Entrant entrant, Combat::UnitSide side, Common::Vector2 position) {
        const auto spec = std::make_shared<Shipyard::Specification>(Shipyard::Specify(*entrant.Build));
        const float rotation = 360 * Field.Scene().Random().NextFloat();
        const auto ship = Field.Ships().CreateShip(spec, Hire(pilots, entrant), side, position, rotation);
        if (IsStarbase(*entrant.Build)) ship->SetEngine(std::make_unique<Combat::StarbaseEngine>(StarbaseSpin));
        // An index of 0 is a weapon too, and a negative one means that there is none.
        return {ship, ship->Systems().FindFirst<Combat::Weapon>() >= 0};
    }
};
