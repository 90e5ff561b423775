#include "world/battle/model/BattleSummary.h"

#include "combat/ships/Ship.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/Threat.h"
#include "services/text/Localization.h"
#include "world/battle/model/CombatModel.h"

#include <algorithm>

using Constructor::Threat::Level;

namespace Game {
namespace {

constexpr float LittleEnergy = 0.1f;
constexpr float FullShield = 0.9f;
constexpr float LittleArmor = 0.35f;

float Power(const FleetModel& fleet) {
    float power = 0;
    for (const auto& ship : fleet.Ships()) power += Constructor::Threat::GetShipPower(*ship.ShipData());
    return power;
}

const Combat::ShipStats* StatsOf(const ShipInfo* ship) {
    return ship && ship->ShipUnit() ? &ship->ShipUnit()->Stats() : nullptr;
}

// The first reason that applies is the one that the player can do most about.
std::string ExplainDefeat(const CombatModel& model, const Services::Localization& texts) {
    // Nobody is meant to win a battle that pays the loser too. It counts how far one got.
    const int beaten = model.EnemyFleet.Count(ShipStatus::Destroyed);
    if (model.IsLootAllowed() && beaten > 0) return texts.GetString("$DefeatHeldOut", beaten);

    if (Constructor::Threat::GetLevel(Power(model.PlayerFleet), Power(model.EnemyFleet)) >= Level::Hard)
        return texts.GetString("$DefeatByStronger");

    const auto* own = StatsOf(model.PlayerFleet.LastActivated());
    if (own && own->Energy.Percentage() < LittleEnergy) return texts.GetString("$DefeatWithoutEnergy");

    const auto enemies = model.EnemyFleet.Ships();
    const auto active = std::ranges::find(enemies, ShipStatus::Active, &ShipInfo::Status);
    if (const auto* enemy = StatsOf(active == enemies.end() ? nullptr : &*active)) {
        if (enemy->Shield.Exists() && enemy->Shield.Percentage() > FullShield)
            return texts.GetString("$DefeatByShields");
        if (const float armor = enemy->Armor.Percentage(); armor < LittleArmor)
            return texts.GetString("$DefeatNearly", std::max(1, static_cast<int>(armor * 100)));
    }
    return texts.GetString("$DefeatHint");
}

// A ship that was written off has vanished without one.
std::vector<Common::SpriteId> FindWrecks(const CombatModel& model) {
    std::vector<Common::SpriteId> wrecks;
    for (const auto* fleet : {&model.EnemyFleet, &model.PlayerFleet}) {
        for (const auto& ship : fleet->Ships()) {
            const auto& hull = ship.ShipData()->Model().OriginalShip();
            if (ship.Status() == ShipStatus::Destroyed && ship.ShipUnit() &&
                GameDatabase::IsEnabled(hull.VisualEffects.LeaveWreck, true))
                wrecks.push_back(hull.ModelImage);
        }
    }
    return wrecks;
}

} // namespace

BattleEnding EndingOf(const CombatModel& model) {
    if (model.IsVictory()) return BattleEnding::Victory;
    if (model.IsPractice()) return BattleEnding::Practice;
    return model.PlayerFleet.Count(ShipStatus::Active) > 0 ? BattleEnding::Draw : BattleEnding::Defeat;
}

BattleSummary Summarize(const CombatModel& model, const Services::Localization& texts) {
    BattleSummary summary{EndingOf(model), "", FindWrecks(model)};
    if (summary.Ending == BattleEnding::Draw) summary.Advice = texts.GetString("$DrawHint");
    if (summary.Ending == BattleEnding::Defeat) summary.Advice = ExplainDefeat(model, texts);
    return summary;
}

} // namespace Game
