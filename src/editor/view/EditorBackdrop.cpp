#include "editor/view/EditorBackdrop.h"

#include "engine/graphics/Material.h"
#include "services/ResourceLocator.h"

#include <algorithm>

using Common::Vector2;

namespace ShipEditor {

namespace {

// In screen units. Every layer is larger than the screen by more than it can move.
constexpr float NebulaSize = 2000;
constexpr float StarTileSize = 1024;
constexpr float MaxShift = 150;
constexpr float ShiftPerWorldUnit = 4;

constexpr Common::Color NebulaTint{0.55f, 0.6f, 0.72f};
constexpr Common::Color StarTint{0.5f, 0.52f, 0.58f};

void DrawStars(Engine::Canvas& canvas, const Engine::Sprite& stars, Vector2 shift) {
    if (!stars) return;
    for (const Vector2 tile : {Vector2{-1, -1}, Vector2{1, -1}, Vector2{-1, 1}, Vector2{1, 1}})
        canvas.Draw(stars, {.Position = shift + tile * (StarTileSize / 2), .Size = StarTileSize},
                    {.Tint = StarTint, .Z = 1, .Material = &Engine::Material::Light()});
}

} // namespace

EditorBackdrop::EditorBackdrop(Services::ResourceLocator& resources, bool isHighQuality)
    : _nebula(resources.GetSprite("Textures/Backgrounds/nebula_1")),
      _stars(resources.GetSprite("Textures/Backgrounds/stars")),
      _farStars(isHighQuality ? resources.GetSprite("Textures/Backgrounds/stars_far") : Engine::Sprite()) {}

void EditorBackdrop::Draw(Engine::Canvas& canvas, Vector2 cameraPosition) const {
    const auto follow = [](float position) { return std::clamp(-position * ShiftPerWorldUnit, -MaxShift, MaxShift); };
    const Vector2 shift{follow(cameraPosition.X), follow(cameraPosition.Y)};

    canvas.Use({.HalfHeight = canvas.ScreenSize().Y / 2});
    canvas.Draw(_nebula, {.Position = shift * 0.3f, .Size = NebulaSize}, {NebulaTint});
    DrawStars(canvas, _farStars, shift * 0.6f);
    DrawStars(canvas, _stars, shift);
}

} // namespace ShipEditor
