#include "world/battle/model/CombatModel.h"

#include "constructor/ship/CommonShip.h"
#include <algorithm>

using GameDatabase::RewardCondition;

namespace Game {

CombatModel::CombatModel(FleetModel playerFleet, FleetModel enemyFleet, GameDatabase::CombatRulesAdapter rules,
                         Player::Products specialRewards)
    : PlayerFleet(std::move(playerFleet)),
      EnemyFleet(std::move(enemyFleet)),
      Rules(rules),
      SpecialRewards(std::move(specialRewards)) {}

bool CombatModel::Holds(RewardCondition condition) const {
    return condition == RewardCondition::Always || (condition != RewardCondition::Never && IsVictory());
}

void CombatModel::Credit(const ShipInfo* ship) {
    if (!ship) return;
    const auto losses = EnemyFleet.GetExpForAllShips();
    if (losses <= _creditedLosses) return;

    auto earned = std::ranges::find(_playerExperience, ship->ShipData(), &EarnedExperience::Ship);
    if (earned == _playerExperience.end()) earned = _playerExperience.insert(earned, {ship->ShipData()});

    // A large hull learns more slowly.
    const auto cells = static_cast<float>(ship->ShipData()->Model().Layout().CellCount());
    earned->Points += static_cast<std::int64_t>(static_cast<float>(losses - _creditedLosses) / (cells / 100 + 1));
    _creditedLosses = losses;
}

} // namespace Game
