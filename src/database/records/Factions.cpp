/*
 * Provides the neutral faction that stands in for a missing one, the default combat rules, and an
 * adapter that works out those rules for one star level.
 */
#include "database/records/Factions.h"

#include "database/records/Technologies.h"
#include "database/schema/Make.h"

namespace GameDatabase {

const Faction& Faction::Empty() {
    static const Faction neutral = [] {
        // Not named again, but it must be constructed before the faction so that it exists while
        // the faction's members are initialized.
        Reader reader(nullptr, nullptr);
        Faction faction;
        faction.Name = "$NeutralFaction";
        faction.Color = {0.5f, 0.5f, 0.5f, 1};
        faction.HomeStarRange = faction.WanderingShipsRange = {};
        return faction;
    }();
    return neutral;
}

template <> const Faction* Absent<Faction>() {
    return &Faction::Empty();
}

const CombatRules& CombatRules::Plain() {
    return Default<CombatRules>();
}

// Evaluates the formulas once, so the numbers stay fixed for this star level. The rules are kept
// by address and must outlive the adapter.
CombatRulesAdapter::CombatRulesAdapter(const CombatRules& rules, int starLevel, bool hasRescueUnit)
    : Rules(&rules),
      StarLevel(starLevel),
      InitialEnemyShips(rules.InitialEnemyShips(starLevel)),
      MaxEnemyShips(rules.MaxEnemyShips(starLevel)),
      TimeLimit(rules.TimeLimit(starLevel)),
      ShipSelection(rules.ShipSelection) {
    // Only the default mode is replaced. Without a rescue unit it becomes NoRetreats, but rules
    // that disable skill bonuses keep Default.
    if (!hasRescueUnit && ShipSelection == PlayerShipSelectionMode::Default && !rules.DisableSkillBonuses)
        ShipSelection = PlayerShipSelectionMode::NoRetreats;
}

template std::shared_ptr<void> Make<Character>();
template std::shared_ptr<void> Make<CombatRules>();
template std::shared_ptr<void> Make<Faction>();
template std::shared_ptr<void> Make<Fleet>();
template std::shared_ptr<void> Make<Technology>();

} // namespace GameDatabase
