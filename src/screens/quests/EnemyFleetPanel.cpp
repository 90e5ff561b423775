#include "screens/quests/EnemyFleetPanel.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/Threat.h"
#include "gui/ClassStars.h"
#include "gui/HullIcon.h"
#include "gui/UiTheme.h"
#include "services/text/Localization.h"
#include "world/battle/fleets/Fleet.h"

#include <string>

namespace Screens {
namespace {

constexpr const char* ThreatColors[] = {"PaleText", "MediumQuality", "HeaderText", "WarningButton", "ErrorText"};

} // namespace

void EnemyFleetPanel::Show(const Galaxy::Fleet& enemy, float playerPower) {
    SetActive(!enemy.Ships.empty());
    _ships.Show(enemy.Ships, [](ShipCell& cell, const auto& ship) { cell.Show(*ship); });
    _scroll.Rewind();

    const float power = enemy.Power();
    _threat.SetActive(power > 0);
    if (power <= 0) return;
    const auto level = static_cast<int>(Constructor::Threat::GetLevel(playerPower, power));
    const auto color = Theme().GetColor(ThreatColors[level]);
    _threatText.Set(Texts().GetString("$ThreatText", Texts().GetString("$ThreatLevel" + std::to_string(level + 1))));
    _threatText.SetTint(color);
    _threatIcon.SetTint(color);
}

void EnemyFleetPanel::ShipCell::Show(const Constructor::CommonShip& ship) {
    const auto& hull = ship.Model().OriginalShip();
    Gui::ShowHullIcon(_icon, hull, Resources());

    const int level = ship.Experience().Level();
    _level.Set(level > 0 ? Texts().GetString("$Level") + " " + std::to_string(level) : "");
    _class.Set(Gui::ClassStars(ship.ExtraThreatLevel()));
}

} // namespace Screens
