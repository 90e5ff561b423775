#include "screens/items/RewardTile.h"

#include "gui/UiTheme.h"
#include "screens/items/QuantityText.h"
#include "services/ResourceLocator.h"

namespace Screens {
namespace {

constexpr float GlowOpacity = 0.4f;

} // namespace

void RewardTile::Show(const Player::Product& product) {
    const auto& type = product.Type();
    const auto color = Theme().GetQualityColor(type.Quality());
    _icon.Set(Resources().GetSprite(type.Icon()));
    _icon.SetTint(type.Color());
    _glow.SetTint(color.WithAlpha(GlowOpacity));
    _name.Set(type.Name());
    _name.SetTint(color);
    _quantity.Set(QuantityText(product));
    _quantity.SetActive(product.Quantity() > 1);

    // Only goods have descriptions that need a line of their own. Those of parts and ships begin with a short one.
    const auto description = type.Description();
    const bool isLong = type.Kind() == Player::ItemKind::Artifact && !description.empty();
    _details.Set(isLong ? "" : description.substr(0, description.find('\n')));
    _details.SetActive(!_details.Get().empty());
    Describe(isLong ? type.Name() + " · " + description : type.Name(), color);
}

} // namespace Screens
