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

// The letters that share a colour and a page of the font.
struct Batch {
    std::shared_ptr<const Engine::Texture> Page;
    Common::Color Tint;
    std::vector<Engine::Mesh::Vertex> Vertices;
    std::vector<std::uint32_t> Triangles;

    void Add(const Engine::Shape& letters, Vector2 offset) { AddToMesh(letters, offset, Vertices, Triangles); }
};

Batch& BatchFor(std::vector<Batch>& batches, const Engine::Shape& letters, Common::Color tint) {
    for (auto& batch : batches)
        if (batch.Page == letters.Texture && batch.Tint == tint) return batch;
    return batches.emplace_back(Batch{letters.Texture, tint, {}, {}});
}

} // namespace

void AddToMesh(const Engine::Shape& shape, Vector2 offset, std::vector<Engine::Mesh::Vertex>& vertices,
               std::vector<std::uint32_t>& triangles) {
    for (const auto& corner : shape.Corners) {
        const auto position = corner.Position + offset;
        const auto last = static_cast<std::uint32_t>(vertices.size());
        vertices.push_back({.Position = {position.X, position.Y, 0}, .Texture = corner.Texture});
        if (last % 4 == 3) triangles.insert(triangles.end(), {last - 3, last, last - 1, last - 1, last - 2, last - 3});
    }
}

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
    _scales = {};
}

std::optional<int> GalaxyMarks::Pick(Vector2 point, const MapView& view) const {
    for (const auto& mark : _marks)
        if (mark.Offset && Around(view.ToScreen(mark.Star) + *mark.Offset, mark.Size).Contains(view.ToScreen(point)))
            return mark.StarId;
    return std::nullopt;
}

void GalaxyMarks::Prepare(const MapView& view) {
    const Vector2 scales{view.UnitsPerScreenUnit(), view.PixelsPerScreenUnit};
    if (scales == _scales) return;
    _scales = scales;
    _origin = view.Center;

    std::vector<Batch> shadows, batches;
    for (const auto& mark : _marks) {
        if (!mark.Offset) continue;
        const auto center = (mark.Star - _origin) / scales.X + *mark.Offset;
        for (const auto& piece : mark.Pieces) {
            if (!piece.Text) continue;
            for (const auto& letters : piece.Text->Shapes(scales.Y)) {
                auto& shadow = BatchFor(shadows, letters, Shadow); // It stands out against the stars.
                for (const Vector2 side : {Vector2{1.5f, -1}, Vector2{-1.5f, 1}})
                    shadow.Add(letters, center + piece.Place + side);
                BatchFor(batches, letters, piece.Tint).Add(letters, center + piece.Place);
            }
        }
    }
    _letters.clear();
    for (auto* list : {&shadows, &batches})
        for (auto& batch : *list) {
            _letters.push_back({{std::move(batch.Vertices), std::move(batch.Triangles)}, batch.Tint});
            _letters.back().Mesh.Texture = batch.Page;
        }
}

void GalaxyMarks::Draw(Engine::Canvas& canvas, const MapView& view, float opacity) const {
    if (opacity <= 0) return;
    for (int z = 0; const auto& letters : _letters)
        canvas.Draw(letters.Mesh, {.Position = view.ToScreen(_origin)},
                    {letters.Tint.WithAlpha(letters.Tint.A * opacity), float(z++ > 0)});

    const float scale = 1 / view.UnitsPerScreenUnit();
    const auto screenCenter = view.ScreenCenter();
    for (const auto& mark : _marks) {
        if (!mark.Offset) continue;
        const auto center = screenCenter + (mark.Star - view.Center) * scale + *mark.Offset;
        const auto half = mark.Size / 2;
        if (center.X < -half.X || center.X > view.ScreenSize.X + half.X) continue;
        if (center.Y < -half.Y || center.Y > view.ScreenSize.Y + half.Y) continue;
        for (const auto& piece : mark.Pieces)
            if (piece.Icon)
                canvas.Draw(piece.Icon, {center + piece.Place, 0, piece.Size},
                            {piece.Tint.WithAlpha(piece.Tint.A * opacity)});
    }
}

GalaxyMarks::Mark IconMark(int starId, Vector2 star, const Engine::Sprite& icon, float size, Common::Color tint) {
    return {starId, star, {size, size}, {{.Icon = icon, .Size = size, .Tint = tint}}};
}

} // namespace Galaxy
