#include "screens/items/ProductItem.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "gui/UiTheme.h"
#include "screens/items/QuantityText.h"
#include "services/ResourceLocator.h"

#include <string>

namespace Screens {
namespace {

constexpr float DescriptionOpacity = 0.9f; // Any less, and grey cannot be read on the selected row.

std::string JoinLines(std::string text) {
    for (auto end = text.find('\n'); end != std::string::npos; end = text.find('\n', end)) text.replace(end, 1, " · ");
    return text;
}

} // namespace

void ProductItem::Show(const Player::Product& product) {
    const auto& type = product.Type();
    const auto color = Theme().GetQualityColor(type.Quality());
    _icon.Set(Resources().GetSprite(type.Icon()));
    _icon.SetTint(type.Color());
    _rank.Set(std::to_string(type.Rank()));
    _rank.SetActive(type.Rank() > 0);
    _name.Set(type.Name());
    _name.SetTint(color);
    const auto* ship = type.As<Player::SharedShip>();
    const auto kind = ship ? Constructor::GetName((*ship)->Model().SizeClass(), Texts()) + " · " : "";
    _description.Set(kind + JoinLines(type.Description()));
    _description.SetTint(color.WithAlpha(DescriptionOpacity));
    _description.SetActive(!_description.Get().empty());
    _quantity.Set(QuantityText(product));
    _quantity.SetActive(product.Quantity() > 1);
}

} // namespace Screens
