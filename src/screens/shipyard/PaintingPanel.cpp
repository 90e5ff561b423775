#include "screens/shipyard/PaintingPanel.h"

#include "constructor/ship/CommonShip.h"
#include "services/ResourceLocator.h"

#include <cmath>

namespace Screens {

namespace {

constexpr float SmallestChange = 0.01f; // Anything less would cost a point and not be seen.

} // namespace

PaintingPanel::PaintingPanel(Form& form, std::string_view name, Engine::Context& context)
    : ShipyardPage(form, name, context) {
    _color.OnChanged = _contrast.OnChanged = [this](float) {
        if (_ship) Refresh();
    };
    _paint.OnClick = [this] {
        if (_shipyard.TryPaint(*_ship, _facility, Hue(), Saturation())) FinishWork("buy");
    };
}

void PaintingPanel::Begin() {
    _shipIcon.Set(Resources().GetSprite(_ship->Model().OriginalShip().ModelImage));
    _techIcon.SetTint(_facility.Faction->Color);
    _color.SetSilently(_ship->ColorScheme.Hue());
    _contrast.SetSilently(2 * _ship->ColorScheme.Saturation());
}

void PaintingPanel::Refresh() {
    const auto& paint = _ship->ColorScheme;
    const bool isChanged =
        std::abs(Hue() - paint.Hue()) > SmallestChange || std::abs(Saturation() - paint.Saturation()) > SmallestChange;
    const bool canAfford = _shipyard.CanAffordPaint(_facility);
    _paint.SetInteractable(isChanged && canAfford);
    _notEnough.SetActive(!canAfford);
    _shipIcon.SetTint({Hue(), Saturation(), 0, 1});
}

} // namespace Screens
