#include "world/battle/model/CombatReward.h"

#include "common/containers/Sequences.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <array>
#include <limits>

using Player::Product;
using Player::Products;

namespace Game {
namespace {

void Merge(Products& items, const Products& more) {
    for (const auto& product : more) {
        const auto known =
            std::ranges::find_if(items, [&](const Product& item) { return item.Type().Id() == product.Type().Id(); });
        if (known == items.end()) {
            items.push_back(product);
            continue;
        }
        const std::array quantities{known->Quantity(), product.Quantity()};
        *known = Product::Create(product.Type(), Common::BoundedSum(quantities, 0, std::numeric_limits<int>::max()));
    }
}

Products RandomLoot(const FleetModel& enemies, const Player::LootGenerator& loot, const Galaxy::Star& star) {
    std::vector<Player::SharedShip> destroyed;
    for (const auto& ship : enemies.Ships())
        if (ship.Status() == ShipStatus::Destroyed) destroyed.push_back(ship.ShipData());
    return loot.GetCommonReward(destroyed, star.Level(), star.Region().Faction(), star.Id());
}

void AddExperience(Player::Reward& reward, const CombatModel& model, const Player::PlayerSkills& skills) {
    constexpr float MostPoints = 1e15f; // A mod's multiplier may have any size.

    std::int64_t total = 0;
    for (const auto& earned : model.PlayerExperience()) {
        const float points = skills.ExperienceMultiplier() * static_cast<float>(earned.Points);
        if (!(points >= 1)) continue;
        const auto gained = static_cast<std::int64_t>(std::min(points, MostPoints));
        total += reward.Experience.emplace_back(earned.Ship, gained).Gain();
    }
    const auto before = skills.Experience();
    reward.PlayerExperience = {before, Player::Experience::ConvertCombatExperience(total, before.Level())};
}

} // namespace

Player::Reward CombatReward(CombatModel& model, const Player::PlayerSkills& skills, const Player::LootGenerator& loot,
                            const Galaxy::Star& star) {
    model.CreditLastShip();
    Player::Reward reward;
    if (model.IsLootAllowed()) {
        Merge(reward.Items, model.SpecialRewards);
        if (!model.Rules.Rules->DisableRandomLoot) Merge(reward.Items, RandomLoot(model.EnemyFleet, loot, star));
    }
    if (model.IsExpAllowed()) AddExperience(reward, model, skills);
    return reward;
}

} // namespace Game
