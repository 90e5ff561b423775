#include "world/battle/model/FleetModel.h"

#include "common/Failures.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <utility>

namespace Game {

Constructor::ShipBuilder ApplyPlayerSkills(Constructor::ShipBuilder builder, const Player::PlayerSkills& skills) {
    const auto multiply = [](Common::StatMultiplier& bonus, float factor) { bonus = bonus * factor; };
    auto& bonuses = builder.Bonuses;
    multiply(bonuses.DamageMultiplier, skills.AttackMultiplier());
    multiply(bonuses.ArmorPointsMultiplier, skills.DefenseMultiplier());
    multiply(bonuses.ShieldPointsMultiplier, skills.DefenseMultiplier() + skills.ShieldStrengthBonus());
    multiply(bonuses.ShieldRechargeMultiplier, skills.ShieldRechargeMultiplier());
    multiply(bonuses.ExtraHeatResistance, skills.HeatResistance() + 1);
    multiply(bonuses.ExtraEnergyResistance, skills.EnergyResistance() + 1);
    multiply(bonuses.ExtraKineticResistance, skills.KineticResistance() + 1);
    return builder;
}

FleetModel::FleetModel(const Galaxy::Fleet& fleet, Combat::UnitSide side, const GameDatabase::Database& database,
                       const Player::PlayerSkills* skills)
    : _aiLevel(fleet.AiLevel) {
    const auto& settings = database.Settings<GameDatabase::ShipSettings>();
    for (const auto& ship : fleet.Ships) {
        try {
            auto builder = ship->CreateBuilder();
            if (skills) builder = ApplyPlayerSkills(std::move(builder), *skills);
            _ships.emplace_back(ship, std::make_shared<Constructor::ShipSpecification>(builder.Build(settings)), side);
        } catch (const std::exception& error) {
            Common::LogFailure("The ship " + ship->Name() + " could not be built", error);
        }
    }
}

int FleetModel::Count(ShipStatus status) const {
    return static_cast<int>(std::ranges::count(_ships, status, &ShipInfo::Status));
}

ShipInfo* FleetModel::AnyAvailableShip() {
    const auto ship = std::ranges::find(_ships, ShipStatus::Ready, &ShipInfo::Status);
    return ship == _ships.end() ? nullptr : &*ship;
}

const ShipInfo* FleetModel::LastActivated() const {
    const auto ship = std::ranges::max_element(_ships, {}, &ShipInfo::ActivationTime);
    return ship == _ships.end() || !ship->ActivationTime() ? nullptr : &*ship;
}

const ShipInfo* FleetModel::GetInfo(const Combat::Ship& unit) const {
    const auto ship = std::ranges::find_if(_ships, [&](const ShipInfo& info) { return info.ShipUnit() == &unit; });
    return ship == _ships.end() ? nullptr : &*ship;
}

std::int64_t FleetModel::GetExpForAllShips() const {
    std::int64_t total = 0;
    for (const auto& ship : _ships) {
        const auto worth = static_cast<float>(Constructor::TotalExpForShip(*ship.ShipData()));
        if (const float loss = 1 - ship.Condition(); loss > 0) total += static_cast<std::int64_t>(loss * worth);
    }
    return total;
}

void FleetModel::DestroyAllShips() {
    for (auto& ship : _ships) ship.Destroy();
}

} // namespace Game
