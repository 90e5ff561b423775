#include "screens/shipyard/ShipyardPage.h"

#include "constructor/ship/CommonShip.h"
#include "services/audio/SoundPlayer.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/workshop/Workshop.h"

namespace Screens {

ShipyardPage::ShipyardPage(Form& form, std::string_view name, Engine::Context& context)
    : Widget(form, name),
      _guiHelper(context),
      _workshop(context),
      _shipyard(context),
      _sounds(context) {}

void ShipyardPage::Show(std::shared_ptr<Constructor::CommonShip> ship, const Player::Facility& facility) {
    _ship = std::move(ship);
    _facility = facility;
    Begin();
    Refresh();
}

void ShipyardPage::FinishWork(const char* sound) {
    if (sound) _sounds.Play(Common::AudioClipId(sound));
    Refresh();
    OnShipChanged();
}

std::string ShipyardPage::DescribeRequiredShipyard(const Player::ShipyardOffer& offer) const {
    const auto& faction = *_ship->Model().Faction;
    const auto name = Texts().GetString(faction.Name);
    return _facility.Serves(faction) ? Texts().GetString("$RequiredShipyardLevel", offer.RequiredShipyardLevel, name)
                                     : Texts().GetString("$RequiredShipyardMakers", name);
}

} // namespace Screens
