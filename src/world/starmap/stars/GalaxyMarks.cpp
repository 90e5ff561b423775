#include "world/starmap/stars/GalaxyMarks.h"

#include "common/math/Geometry.h"

#include <algorithm>
#include <cmath>

using Common::Rect;
using Common::Vector2;

namespace Galaxy {
namespace {

constexpr float Gap = 4; // around each mark
constexpr Common::Color Shadow{0, 0, 0, 0.6f};

Rect Around(Vector2 center, Vector2 size) {
    return {center.X - size.X / 2 - Gap, center.Y - size.Y / 2 - Gap, size.X + 2 * Gap, size.Y + 2 * Gap};
}

bool Overlap(const Rect& first, const Rect& second) {
    return first.X < second.Right() && second.X < first.Right() && first.Y < second.Top() && second.Y < first.Top();
}

// Whether a circle's line or, with an inner radius of 0, its disc touches the area.
bool Touches(const Rect& area, Vector2 center, float innerRadius, float outerRadius) {
    const Vector2 nearest{std::clamp(center.X, area.X, area.Right()), std::clamp(center.Y, area.Y, area.Top())};
    const Vector2 farthest{std::max(std::abs(area.X - center.X), std::abs(area.Right() - center.X)),
                           std::max(std::abs(area.Y - center.Y), std::abs(area.Top() - center.Y))};
    return Common::Distance(nearest, center) < outerRadius && farthest.Length() > innerRadius;
}

} // namespace

void GalaxyMarks::Place(float unitsPerScreenUnit, const Ship& ship) {
    constexpr float step = 9, lineWidth = 5;
    constexpr int directions = 16;
    const auto shipPlace = ship.Position / unitsPerScreenUnit;
    const float shipRadius = ship.Radius / unitsPerScreenUnit;
    const float range = ship.Range / unitsPerScreenUnit;

    std::vector<Rect> taken;
    const auto isFree = [&](const Rect& area) {
        return !Touches(area, shipPlace, 0, shipRadius) &&
               !Touches(area, shipPlace, range - lineWidth, range + lineWidth) &&
               std::ranges::none_of(taken, [&](const Rect& other) { return Overlap(area, other); });
    };
    const auto findOffset = [&](const Mark& mark) -> std::optional<Vector2> {
        const auto star = mark.Star / unitsPerScreenUnit;
        if (isFree(Around(star, mark.Size))) return Vector2();
        for (float distance = step; distance <= mark.Reach; distance += step)
            for (int i = 0; i < directions; ++i) {
                const auto offset = Common::RotationHelpers::Direction(90 + float(i) * 360 / directions) * distance;
                if (isFree(Around(star + offset, mark.Size))) return offset;
            }
        return mark.IsNeeded ? std::optional(Vector2()) : std::nullopt;
    };
    for (auto& mark : _marks) {
        mark.Offset = findOffset(mark);
        if (mark.Offset) taken.push_back(Around(mark.Star / unitsPerScreenUnit + *mark.Offset, mark.Size));
    }
}

std::optional<int> GalaxyMarks::Pick(Vector2 point, const MapView& view) const {
    for (const auto& mark : _marks)
        if (mark.Offset && Around(view.ToScreen(mark.Star) + *mark.Offset, mark.Size).Contains(view.ToScreen(point)))
            return mark.StarId;
    return std::nullopt;
}

void GalaxyMarks::Draw(Engine::Canvas& canvas, const MapView& view, float opacity) const {
    if (opacity <= 0) return;
    const Rect screen{0, 0, view.ScreenSize.X, view.ScreenSize.Y};
    for (const auto& mark : _marks) {
        if (!mark.Offset) continue;
        const auto center = view.ToScreen(mark.Star) + *mark.Offset;
        if (!Overlap(Around(center, mark.Size), screen)) continue;
        for (const auto& piece : mark.Pieces) {
            const Engine::Look look{piece.Tint.WithAlpha(piece.Tint.A * opacity)};
            if (piece.Icon) canvas.Draw(piece.Icon, {center + piece.Place, 0, piece.Size}, look);
            if (!piece.Text) continue;
            for (const Vector2 side : {Vector2{1.5f, -1}, Vector2{-1.5f, 1}}) // It stands out against the stars.
                canvas.Draw(*piece.Text, {center + piece.Place + side}, {Shadow.WithAlpha(Shadow.A * opacity)});
            canvas.Draw(*piece.Text, {center + piece.Place}, look);
        }
    }
}

GalaxyMarks::Mark IconMark(int starId, Vector2 star, const Engine::Sprite& icon, float size, Common::Color tint) {
    return {starId, star, {size, size}, {{.Icon = icon, .Size = size, .Tint = tint}}};
}

} // namespace Galaxy
