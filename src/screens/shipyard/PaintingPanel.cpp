#include "screens/shipyard/PaintingPanel.h"

#include "common/math/Geometry.h"
#include "constructor/ship/CommonShip.h"
#include "gui/touch/Circles.h"
#include "services/ResourceLocator.h"

#include <algorithm>
#include <cmath>

using Common::Color;

namespace Screens {

namespace {

constexpr float SmallestChange = 0.01f; // Anything less would cost a point and not be seen.
constexpr int StripColors = 25;
constexpr float PalestPaint = 0.35f; // The strips show a grey hull's colours with this saturation.

// Both are of 0 to 1.
struct Paint {
    float Hue = 0;
    float Saturation = 0;
};

// A hull's exhaust has the colour of its paint.
Paint OwnPaint(const GameDatabase::Ship& hull) {
    const auto& color = hull.EngineColor;
    const float high = std::max({color.R, color.G, color.B}), span = high - std::min({color.R, color.G, color.B});
    if (span <= 0) return {0, PalestPaint};
    const float sextant = high == color.R   ? (color.G - color.B) / span
                          : high == color.G ? (color.B - color.R) / span + 2
                                            : (color.R - color.G) / span + 4;
    return {sextant / 6, std::max(span / high, PalestPaint)};
}

Color ToColor(Paint paint) {
    const float saturation = std::clamp(paint.Saturation, 0.0f, 1.0f);
    const auto channel = [&](float offset) {
        const float turn = std::fmod(paint.Hue * 6 + offset + 6, 6.0f);
        return std::lerp(1.0f, std::clamp(std::abs(turn - 3) - 1, 0.0f, 1.0f), saturation);
    };
    return {channel(0), channel(4), channel(2), 1};
}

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
    ShowColors();
}

void PaintingPanel::ShowColors() {
    const auto own = OwnPaint(_ship->Model().OriginalShip());
    const auto painted = [&](float hue, float saturation) {
        return ToColor({own.Hue + hue, own.Saturation + saturation});
    };
    std::vector<Color> hues, saturations;
    for (int i = 0; i < StripColors; ++i) {
        const float share = float(i) / (StripColors - 1);
        hues.push_back(painted(share, Saturation()));
        saturations.push_back(painted(Hue(), share));
    }
    _color.SetStrip(std::move(hues));
    _contrast.SetStrip(std::move(saturations));
    _halo.SetTint(painted(Hue(), Saturation()).WithAlpha(0.55f));
    _turntable.SetTint(painted(Hue(), Saturation()));
}

void PaintingPanel::Turntable::Paint(std::vector<Engine::Shape>& picture) {
    constexpr int lamps = 96;
    constexpr float lampRadius = 3, distance = 20;
    constexpr Color line{1, 1, 1, 0.35f}, light{1, 1, 1, 0.2f};
    auto& shape = picture.emplace_back();
    const auto center = Area().Center();
    const float radius = std::min(Width(), Height()) / 2;
    Gui::AddRing(shape, center, radius, 1.5f, line);
    for (int i = 0; i < lamps; ++i) {
        const auto place = center + Common::RotationHelpers::Direction(360 * float(i) / lamps) * (radius - distance);
        Gui::AddDisc(shape, place, lampRadius, light, light);
    }
}

} // namespace Screens
