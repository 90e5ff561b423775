#include "screens/battle/reward/DriftingWrecks.h"

#include "combat/views/drawing/Materials.h"

#include <algorithm>
#include <iterator>

namespace Screens {
namespace {

constexpr float Heat = 0.25f; // with which the edges of the holes glow
constexpr float Brightness = 0.5f;

// The corners of the screen are free, however large the window is.
struct Course {
    Common::Vector2 Start;    // as shares of the screen
    Common::Vector2 Velocity; // in units a second
    float Size;
    float Rotation;
    float Spin; // in degrees a second
};
constexpr Course Courses[] = {
    {{0.92f, 0.86f}, {-2.5f, -1.5f}, 170, 155, 2.5f},
    {{0.1f, 0.1f}, {2, 1.5f}, 190, 40, -2},
    {{0.06f, 0.8f}, {1.5f, 2}, 120, 250, -3.5f},
    {{0.95f, 0.22f}, {-1.5f, 2}, 130, 300, 3},
};

} // namespace

void DriftingWrecks::Show(std::vector<Engine::Sprite> hulls) {
    _hulls = std::move(hulls);
    _hulls.resize(std::min(_hulls.size(), std::size(Courses)));
    _time = 0;
}

void DriftingWrecks::DrawPicture(Engine::Canvas& canvas, const Engine::Placement& placement, const Engine::Look& look) {
    const auto area = Area();
    for (std::size_t i = 0; i < _hulls.size(); ++i) {
        const auto& course = Courses[i];
        const auto& hull = _hulls[i];
        const Common::Vector2 start{area.X + course.Start.X * area.Width, area.Y + course.Start.Y * area.Height};
        auto place = Within(placement, start + course.Velocity * _time);
        place.Rotation += course.Rotation + course.Spin * _time;
        place.Size = place.Size.X * course.Size / std::max({hull.Size.X, hull.Size.Y, 0.001f});
        canvas.Draw(hull, place,
                    {.Tint = {Brightness, Brightness, Brightness, look.Tint.A * (1 + Heat)},
                     .Z = look.Z,
                     .Material = &Combat::Materials::Wreck()});
    }
}

} // namespace Screens
