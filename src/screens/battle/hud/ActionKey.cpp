#include "screens/battle/hud/ActionKey.h"

#include "engine/controls/display/Glass.h"
#include "gui/UiTheme.h"

#include <algorithm>

using Common::Color;
using Common::Rect;
using Common::Vector2;

namespace Screens {
namespace {

constexpr float CutOff = 10;
constexpr float EdgeWidth = 3;
constexpr float FootHeight = 5;
constexpr float RechargingOpacity = 0.5f; // of the icon and the key

// The part between two shares of the width, of a rectangle whose upper left and lower right corners are cut off.
void AddPart(Engine::Shape& shape, const Rect& area, float from, float to, const Engine::ColorAt& color) {
    const float left = area.X + from * area.Width, right = area.X + to * area.Width;
    const auto bottom = [&](float x) { return Vector2{x, area.Y + std::max(x - (area.Right() - CutOff), 0.0f)}; };
    const auto top = [&](float x) { return Vector2{x, area.Top() - std::max(area.X + CutOff - x, 0.0f)}; };
    const auto corner = [&](Vector2 point) { return Engine::Vertex{point, {}, color(point)}; };
    const float stops[] = {left, std::clamp(area.X + CutOff, left, right),
                           std::clamp(area.Right() - CutOff, left, right), right};
    for (int i = 0; i < 3; ++i)
        shape.Add(corner(bottom(stops[i])), corner(bottom(stops[i + 1])), corner(top(stops[i + 1])),
                  corner(top(stops[i])));
}

} // namespace

void ActionKey::Show(const State& state) {
    if (!Changes(_state, state)) return;
    Icon.SetTint(state.IsHeld ? Color() : Theme().GetColor("Icon"));
    Icon.SetOpacity(IsReady() ? 1 : RechargingOpacity);
    Key.SetOpacity(IsReady() ? 1 : RechargingOpacity);
    NeedPaint();
}

void ActionKey::Paint(std::vector<Engine::Shape>& picture) {
    const auto area = Area();
    const auto glass = Theme().GetColor("Button");
    const float light = _state.IsHeld ? 0.62f : 0.3f;
    auto& shape = picture.emplace_back();
    AddPart(shape, area, 0, 1, Engine::Even(Engine::GlassBottom(glass).WithAlpha(0.7f)));
    AddPart(shape, area, 0, _state.Charge, Engine::Across(area, glass.WithAlpha(light), glass.WithAlpha(light / 3)));
    shape.Add({area.X, area.Y, EdgeWidth, area.Height - CutOff}, glass);

    const auto foot = _state.IsHeld ? Color() : Theme().GetColor(IsReady() ? "Icon" : "Recharging");
    const auto corner = [&](float x, float height) {
        const float end = area.Right() - CutOff + height; // along the corner that is cut off
        return Engine::Vertex{{std::min(x, end), area.Y + height}, {}, foot};
    };
    const float filled = area.X + _state.Charge * area.Width;
    shape.Add(corner(area.X, 0), corner(filled, 0), corner(filled, FootHeight), corner(area.X, FootHeight));
}

} // namespace Screens
