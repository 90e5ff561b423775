#include "engine/controls/display/Panel.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/layout/Layout.h"

using Common::Color;
using Common::Vector2;

namespace Engine {
namespace {

constexpr float CutOff = 18;
constexpr float LineWidth = 1.5f;
constexpr float TopOpacity = 0.9f;
constexpr float BottomOpacity = 0.94f;

} // namespace

void Panel::SetColor(Color line) {
    if (Changes(_line, line)) NeedPaint();
}

void Panel::SetSolid(bool solid) {
    if (Changes(_solid, solid)) NeedPaint();
}

bool Panel::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "color")
        SetColor(ToColor(value, vocabulary));
    else if (attribute == "solid")
        SetSolid(ToBool(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

void Panel::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    auto& glass = picture.emplace_back();
    const auto top = GlassTop(_line).WithAlpha(_solid ? 1 : TopOpacity);
    const auto bottom = GlassBottom(_line).WithAlpha(_solid ? 1 : BottomOpacity);
    AddFilled(glass, Cut(area, CutOff), Upright(area, bottom, top));
    AddOutline(glass, area, CutOff, LineWidth, [&](Vector2 point) {
        // Light falls along the diagonal: from 95 % over 25 % to 55 %.
        float way = (point.X - area.X + area.Top() - point.Y) / (area.Width + area.Height);
        constexpr float darkest = 0.45f;
        float light = way < darkest ? std::lerp(0.95f, 0.25f, way / darkest)
                                    : std::lerp(0.25f, 0.55f, (way - darkest) / (1 - darkest));
        return _line.WithAlpha(_line.A * light);
    });
}

} // namespace Engine
