#include "engine/graphics/Outline.h"

#include "common/math/Geometry.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <tuple>
#include <utility>

using Common::Vector2;

namespace Engine {

namespace {

using Polygon = std::vector<Vector2>;

constexpr float MainIslandShare = 0.9f; // With less of the whole area, the other islands matter too.

// The cells of a texture's mask that a sprite shows, counted from the lower left of its region.
class Window {
public:
    explicit Window(const Sprite& sprite) : _mask(sprite.Texture->Coverage()) {
        const auto cells = [](float share, int count) { return int(std::lround(share * float(count))); };
        _left = cells(sprite.Region.X, _mask.Width);
        _bottom = cells(sprite.Region.Y, _mask.Height);
        Width = std::max(cells(sprite.Region.Width, _mask.Width), 0);
        Height = std::max(cells(sprite.Region.Height, _mask.Height), 0);
    }

    int Width;
    int Height;

    bool IsCovered(int x, int y) const {
        return x >= 0 && x < Width && y >= 0 && y < Height && _mask.IsCovered(_left + x, _bottom + y);
    }

private:
    const CoverageMask& _mask;
    int _left;
    int _bottom;
};

// Walks from the lower side of a covered cell along the border, with the covered cells to the left, and marks the lower
// sides that it passes. It takes the middle of each side, so the outline never touches itself.
Polygon TraceBorder(const Window& window, int startX, int startY, std::vector<bool>& passed) {
    Polygon border;
    int x = startX, y = startY, dx = 1, dy = 0;
    do {
        if (dx == 1) passed[std::size_t(y * window.Width + x)] = true;
        border.push_back({float(x) + 0.5f * float(1 + dy), float(y) + 0.5f * float(1 - dx)});

        if (window.IsCovered(x + dx + dy, y + dy - dx)) {
            std::tie(x, y, dx, dy) = std::tuple(x + dx + dy, y + dy - dx, dy, -dx);
        } else if (window.IsCovered(x + dx, y + dy)) {
            x += dx;
            y += dy;
        } else {
            dy = std::exchange(dx, -dy);
        }
    } while (x != startX || y != startY || dx != 1);
    return border;
}

// It is negative for the border of a hole.
float Area(const Polygon& polygon) {
    float sum = 0;
    for (std::size_t i = 0; i < polygon.size(); ++i) sum += Cross(polygon[i], polygon[(i + 1) % polygon.size()]);
    return sum / 2;
}

std::vector<Polygon> Islands(const Window& window) {
    std::vector<Polygon> islands;
    std::vector<bool> passed(std::size_t(window.Width * window.Height));
    for (int y = 0; y < window.Height; ++y)
        for (int x = 0; x < window.Width; ++x) {
            if (!window.IsCovered(x, y) || window.IsCovered(x, y - 1) || passed[std::size_t(y * window.Width + x)])
                continue;
            if (auto border = TraceBorder(window, x, y, passed); Area(border) > 0) islands.push_back(std::move(border));
        }
    return islands;
}

// Andrew's monotone chain.
Polygon ConvexHull(Polygon points) {
    std::ranges::sort(points, {}, [](Vector2 point) { return std::pair(point.X, point.Y); });
    Polygon hull;
    for (int half = 0; half < 2; ++half) {
        const auto first = hull.size();
        for (const auto point : points) {
            while (hull.size() >= first + 2 && Cross(hull.back() - hull[hull.size() - 2], point - hull.back()) <= 0)
                hull.pop_back();
            hull.push_back(point);
        }
        hull.pop_back();
        std::ranges::reverse(points);
    }
    return hull;
}

Polygon Surround(const std::vector<Polygon>& islands) {
    float total = 0;
    Polygon points;
    for (const auto& island : islands) {
        total += Area(island);
        points.insert(points.end(), island.begin(), island.end());
    }

    const auto& largest = *std::ranges::max_element(islands, {}, Area);
    return Area(largest) >= MainIslandShare * total ? largest : ConvexHull(std::move(points));
}

// The Douglas-Peucker algorithm. It appends the corners that matter, without the last point of the line.
void Simplify(std::span<const Vector2> line, float tolerance, Polygon& corners) {
    const auto chord = line.back() - line.front();
    const auto deviation = [&](Vector2 point) {
        const auto offset = point - line.front();
        return chord == Vector2{} ? offset.Length() : Common::Geometry::Point2VectorDistance(offset, chord);
    };

    const auto farthest = std::size_t(std::ranges::max_element(line, {}, deviation) - line.begin());
    if (farthest == 0 || farthest + 1 == line.size() || deviation(line[farthest]) <= tolerance)
        return corners.push_back(line.front());

    Simplify(line.first(farthest + 1), tolerance, corners);
    Simplify(line.subspan(farthest), tolerance, corners);
}

} // namespace

std::vector<Vector2> TraceOutline(const Sprite& sprite, float tolerance) {
    if (!sprite) return {};
    const Window window(sprite);
    const auto islands = Islands(window);
    if (islands.empty()) return {};

    auto border = Surround(islands);
    for (auto& point : border)
        point = {(point.X / float(window.Width) - sprite.Pivot.X) * sprite.Size.X,
                 (point.Y / float(window.Height) - sprite.Pivot.Y) * sprite.Size.Y};

    // The first point always stays, so it should be a true corner.
    std::rotate(border.begin(), std::ranges::max_element(border, {}, &Vector2::SquaredLength), border.end());
    border.push_back(border.front());

    Polygon corners;
    Simplify(border, tolerance, corners);
    return corners;
}

} // namespace Engine
