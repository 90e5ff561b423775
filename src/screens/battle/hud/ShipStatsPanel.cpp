#include "screens/battle/hud/ShipStatsPanel.h"

#include "combat/ships/Ship.h"
#include "constructor/stats/ShipSpecification.h"
#include "gui/ClassStars.h"
#include "gui/HullIcon.h"
#include "screens/battle/hud/InPlay.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

#include <cmath>

namespace Screens {
namespace {

constexpr float ResistanceInterval = 0.5f; // seconds
constexpr float SmallestResistance = 0.01f;

} // namespace

void ShipStatsPanel::Open(Combat::Ship* ship) {
    if (!IsInPlay(ship) || ship == _ship.get()) return;
    _ship = Combat::Share(ship);

    const auto& specification = ship->Specification();
    _icon.Set(Gui::HullIcon(specification.Stats.ShipModel(), Resources()));
    const int level = specification.Info.Level;
    const auto stars = Gui::ClassStars(specification.Info.Class);
    std::string rank = level > 0 ? Texts().GetString("$Level") + ' ' + std::to_string(level) : "";
    if (!stars.empty()) rank += ' ' + stars;
    _rank.Set(rank);
    _rank.SetActive(!rank.empty());
    ShowBars();
    ShowResistances();
    SetActive(true);
}

void ShipStatsPanel::Close() {
    _ship.reset();
    SetActive(false);
}

void ShipStatsPanel::Tick(float elapsedTime) {
    if (!IsInPlay(_ship)) return Close();
    ShowBars();
    _resistanceCooldown -= elapsedTime;
    if (_resistanceCooldown <= 0) ShowResistances();
}

void ShipStatsPanel::ShowBars() {
    const auto& stats = _ship->Stats();
    const float total = stats.Armor.MaxValue() + stats.Shield.MaxValue();
    const float armor = total > 0 ? stats.Armor.Value() / total : 0;
    const float shield = total > 0 ? stats.Shield.Value() / total : 0;
    _armor.Set(armor);
    _shield.SetFilled(armor, armor + shield, 0, 1);
    _energy.Set(stats.Energy.Percentage());
}

void ShipStatsPanel::ShowResistances() {
    _resistanceCooldown = ResistanceInterval;
    const auto resistance = _ship->Stats().Resistance();
    _fireResistance.Show(resistance.Heat);
    _energyResistance.Show(resistance.Energy);
    _kineticResistance.Show(resistance.Kinetic);
}

void ShipStatsPanel::Resistance::Show(float share) {
    SetActive(share > SmallestResistance);
    Value.Set(std::to_string(std::lrint(share * 100)) + "%");
}

} // namespace Screens
