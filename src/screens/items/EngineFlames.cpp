#include "screens/items/EngineFlames.h"

#include "database/records/Ships.h"

#include <algorithm>

using Common::Color;
using Common::Rect;

namespace Screens {
namespace {

// In sizes of the engine
constexpr float FlameLength = 3, FlameWidth = 1.3f;
constexpr float CoreLength = 1.6f, CoreWidth = 0.6f;
constexpr float LongestFlame = 0.25f; // of the hull

} // namespace

void EngineFlames::Show(const GameDatabase::Ship& hull, const Engine::Sprite& glow, bool isMirrored) {
    _hull = &hull;
    _glow = glow;
    _isMirrored = isMirrored;
    NeedPaint();
}

// Half of the disc is a flame: it is brightest at the nozzle.
void EngineFlames::Paint(std::vector<Engine::Shape>& picture) {
    if (!_hull || !_glow) return;
    const auto center = Area().Center();
    const float side = std::min(Area().Width, Area().Height);
    auto& shape = picture.emplace_back(Engine::Shape{_glow.Texture});
    const auto& disc = _glow.Region;
    const Rect behind = {disc.X + (_isMirrored ? disc.Width / 2 : 0), disc.Y, disc.Width / 2, disc.Height};

    for (const auto& engine : _hull->Engines) {
        const float x = center.X + engine.Position.X * side / 2 * (_isMirrored ? -1.0f : 1.0f);
        const float y = center.Y + engine.Position.Y * side / 2;
        const auto add = [&](float length, float width, Color color) {
            length = std::min(length * engine.Size, LongestFlame) * side;
            width *= engine.Size * side;
            shape.Add(Rect{_isMirrored ? x : x - length, y - width / 2, length, width}, color, behind);
        };
        add(FlameLength, FlameWidth, _hull->EngineColor.WithAlpha(1));
        add(CoreLength, CoreWidth, Color());
    }
}

} // namespace Screens
