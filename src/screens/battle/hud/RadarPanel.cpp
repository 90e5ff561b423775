#include "screens/battle/hud/RadarPanel.h"

#include "combat/motion/Angles.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/stats/ShipSpecification.h"
#include "gui/touch/Circles.h"
#include "gui/UiTheme.h"
#include "screens/battle/hud/InPlay.h"
#include "services/ResourceLocator.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;
using GameDatabase::DifficultyClass;
using GameDatabase::SizeClass;

namespace Screens {
namespace {

constexpr float MarkRadius = 24;
constexpr float BeaconRadius = 36; // Most beacons are far away, and so at their smallest scale.
constexpr float SmallestScale = 0.25f;

constexpr float TipLength = 7;

// Along one axis: 0 at the edge of the view, and 1 at the edge of the area.
float Depth(float distance, float halfView, float area) {
    const float room = area / 2 - halfView;
    return room > 0 ? (std::abs(distance) - halfView) / room : 0;
}

} // namespace

RadarPanel::RadarPanel(Form& window, std::string_view name, Engine::Context& scene)
    : Widget(window, name),
      _scene(scene) {}

void RadarPanel::Add(Combat::Ship& ship) {
    const auto& hull = ship.Specification().Stats.ShipModel();
    const float scale = hull.SizeClass == SizeClass::Starbase ? 1.8f : hull.SizeClass == SizeClass::Titan ? 1.5f : 1;
    const auto threat = ship.Specification().Info.Class;
    const bool isEnemy = !Combat::IsAlly(ship.Side(), Combat::UnitSide::Player);
    _targets.push_back({.Unit = Combat::Share(&ship),
                        .Icon = Resources().GetSprite(hull.ModelImage),
                        .Radius = MarkRadius * scale,
                        .IsBeacon = false,
                        .Style = {.Color = Theme().GetColor(isEnemy ? "EnemySide" : "OwnSide"),
                                  .IsEnemy = isEnemy,
                                  .IsDangerous = isEnemy && threat > DifficultyClass::Class2}});
}

void RadarPanel::Initialize(std::span<const std::shared_ptr<Combat::Unit>> units) {
    std::erase_if(_targets, [](const Target& target) { return !target.IsBeacon; });
    for (const auto& unit : units)
        if (unit->Class() == Combat::UnitClass::Ship && unit->AsShip()) Add(*unit->AsShip());
}

void RadarPanel::AddBeacon(Combat::Unit& unit) {
    _targets.push_back({.Unit = Combat::Share(&unit),
                        .Icon = Resources().GetSprite({"objective", Common::SpriteId::Type::GuiIcon}),
                        .Radius = BeaconRadius,
                        .IsBeacon = true,
                        .Style = {.Color = Theme().GetColor("Icon")}});
}

void RadarPanel::RemoveBeacon(const Combat::Unit& unit) {
    std::erase_if(_targets, [&](const Target& target) { return target.IsBeacon && target.Unit.get() == &unit; });
}

void RadarPanel::Tick(float) {
    std::erase_if(_targets, [](const Target& target) { return !IsInPlay(target.Unit); });
    if (Height() > 0) _marks.Show(_targets, [this](Mark& mark, const Target& target) { Update(mark, target); });
}

void RadarPanel::Update(Mark& mark, const Target& target) const {
    const Vector2 distance = target.Unit->Body().VisualPosition() - _scene.Camera.Position;
    const Vector2 halfView = Vector2{Width() / Height(), 1} * _scene.Camera.HalfHeight;
    const Vector2 direction = {distance.X / halfView.X, distance.Y / halfView.Y};
    const float reach = std::max(std::abs(direction.X), std::abs(direction.Y));
    mark.SetOpacity(reach > 1 ? 1 : 0);
    if (!(reach > 1)) return;

    const auto& area = _scene.Settings();
    const float depth =
        std::max(Depth(distance.X, halfView.X, area.AreaWidth), Depth(distance.Y, halfView.Y, area.AreaHeight));
    const float scale = std::max(1 - (target.IsBeacon ? depth : depth / 2), SmallestScale);
    const float radius = scale * target.Radius;
    const Vector2 onEdge = direction / reach;
    const Vector2 position = {onEdge.X * (Width() / 2 - radius), onEdge.Y * (Height() / 2 - radius)};
    mark.Show(target, BesideObstacles(position, radius), scale);
}

Vector2 RadarPanel::BesideObstacles(Vector2 position, float radius) const {
    for (const auto* obstacle : _obstacles) {
        if (!obstacle->IsShown()) continue;
        const auto area = obstacle->ScreenArea();
        const Vector2 center = area.Center() - Vector2{Width(), Height()} / 2;
        const float height = area.Height / 2 + radius;
        const bool isUnder =
            std::abs(position.X - center.X) < area.Width / 2 + radius && std::abs(position.Y - center.Y) < height;
        if (isUnder) position.Y = center.Y + (center.Y > 0 ? -height : height);
    }
    return position;
}

// The position counts from the middle of the screen.
void RadarPanel::Mark::Show(const Target& target, Vector2 position, float scale) {
    SetWidth(2 * target.Radius);
    SetHeight(2 * target.Radius);
    SetShift(position);
    SetScale(scale);
    if (Changes(_style, target.Style)) NeedPaint();
    if (_icon.Get().Texture != target.Icon.Texture) _icon.Set(target.Icon);

    // The whole mark turns, so that an enemy's tip points at the ship.
    const float direction = Combat::Angle(position);
    SetRotation(direction);
    _icon.SetRotation((target.IsBeacon ? 0 : target.Unit->Body().VisualRotation()) - direction);
}

void RadarPanel::Mark::Paint(std::vector<Engine::Shape>& picture) {
    const auto& color = _style.Color;
    const float edge = Width() / 2 - 2;
    const float radius = _style.IsEnemy ? edge - TipLength : edge;
    auto& shape = picture.emplace_back();
    Gui::AddDisc(shape, {}, radius, color.WithAlpha(0.1f), color.WithAlpha(0.45f));
    Gui::AddRing(shape, {}, radius, 2, color);
    if (_style.IsDangerous) Gui::AddRing(shape, {}, radius - 4, 2, color);
    if (!_style.IsEnemy) return;
    const Engine::Vertex tip{{edge, 0}, {}, color};
    shape.Add({{radius, TipLength}, {}, color}, tip, tip, {{radius, -TipLength}, {}, color});
}

} // namespace Screens
