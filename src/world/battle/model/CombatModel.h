#pragma once

#include "database/records/Factions.h"
#include "world/battle/model/FleetModel.h"
#include "world/player/items/Product.h"

#include <cstdint>
#include <vector>

namespace Game {

// One battle from its start to its reward: both fleets, the rules, and what the player has earned so far. It comes from
// `CombatModelBuilder`, and the services of the combat scene find it in their context.
class CombatModel {
public:
    struct EarnedExperience {
        Player::SharedShip Ship;
        std::int64_t Points = 0;
    };

    CombatModel(FleetModel playerFleet, FleetModel enemyFleet, GameDatabase::CombatRulesAdapter rules,
                Player::Products specialRewards);
    CombatModel(const CombatModel&) = delete;
    CombatModel& operator=(const CombatModel&) = delete;

    FleetModel PlayerFleet;
    FleetModel EnemyFleet;
    const GameDatabase::CombatRulesAdapter Rules;
    const Player::Products SpecialRewards;
    bool IsSurrendered = false; // The player gave the battle up.

    bool IsVictory() const { return PlayerFleet.IsAnyShipAlive() && !EnemyFleet.IsAnyShipAlive(); }
    bool IsCompleted() const { return !PlayerFleet.IsAnyShipAlive() || !EnemyFleet.IsAnyShipAlive(); }
    bool IsLootAllowed() const { return Holds(Rules.Rules->LootCondition); }
    bool IsExpAllowed() const { return Holds(Rules.Rules->ExpCondition); }
    // It ends when its time is up, and the ships learn either way, as at a shooting range. So nobody can lose it.
    bool IsPractice() const {
        return Rules.Rules->TimeOutMode == GameDatabase::TimeOutMode::CallNextEnemyOrDraw &&
               Rules.Rules->ExpCondition == GameDatabase::RewardCondition::Always;
    }

    // A player's ship that leaves the field is credited with what the enemy has lost since the last one left.
    void OnShipLeft(const Combat::Ship& unit) { Credit(PlayerFleet.GetInfo(unit)); }
    const std::vector<EarnedExperience>& PlayerExperience() const { return _playerExperience; }

    void CreditLastShip() { Credit(PlayerFleet.LastActivated()); } // when the battle has ended

private:
    bool Holds(GameDatabase::RewardCondition condition) const;
    void Credit(const ShipInfo* ship);

    std::vector<EarnedExperience> _playerExperience;
    std::int64_t _creditedLosses = 0;
};

} // namespace Game
