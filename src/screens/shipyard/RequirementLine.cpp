#include "screens/shipyard/RequirementLine.h"

#include "constructor/ship/CommonShip.h"
#include "gui/UiTheme.h"
#include "services/text/Localization.h"
#include "world/player/workshop/Shipyard.h"

namespace Screens {

void RequirementLine::Show(const std::string& required, const std::string& present, bool isMet) {
    _amount.Set(isMet ? required : Texts().GetString("$ShipyardLacking", required, present));
    _amount.SetTint(isMet ? _mark.Tint() : Theme().GetColor("WarningButton"));
    _mark.SetActive(isMet);
}

void RequirementLine::ShowUnknown() {
    _amount.Set("???");
    _amount.SetTint(Theme().GetColor("PaleText"));
    _mark.SetActive(true);
}

// A shipyard that has the level may still refuse the ship, because it serves other factions.
void RequiredLevels::Show(const Player::ShipyardOffer& offer, const Constructor::CommonShip& ship,
                          const Player::Facility& shipyard) {
    const auto show = [](RequirementLine& line, int required, int present) {
        line.Show(std::to_string(required), std::to_string(present), present >= required);
    };
    show(_ship, offer.RequiredShipLevel, ship.Experience().Level());
    show(_shipyard, offer.RequiredShipyardLevel, shipyard.Level);
}

} // namespace Screens
