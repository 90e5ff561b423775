#include "screens/fleet/ShipEntry.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

using Constructor::CommonShip;

namespace Screens {

void ShipEntry::ShowPicture(Engine::Picture& picture, const CommonShip& ship) const {
    picture.Set(Resources().GetSprite(ship.Model().OriginalShip().ModelImage));
    picture.SetMaterial(Engine::Material::HueShift());
    picture.SetTint(ship.ColorScheme.HsvColor());
}

void ShipEntry::ShowName(Engine::Text& text, const CommonShip& ship) const {
    text.Set(Texts().GetString(ship.Name()));
    text.SetTint(Theme().GetQualityColor(GetQuality(ship.Model())));
}

void ShipEntry::ShowClass(Engine::Text& text, const CommonShip& ship) const {
    text.Set(Constructor::GetName(ship.Model().SizeClass(), Texts()));
}

} // namespace Screens
