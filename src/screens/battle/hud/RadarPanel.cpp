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

constexpr float MarkRadius = 36;
constexpr float TipLength = 7;
constexpr float LeastScale = 0.25f;

// Along one axis: 0 at the edge of the view, and 1 at the edge of the area.
float Depth(float distance, float halfView, float area) {
    const float room = area / 2 - halfView;
    return room > 0 ? (std::abs(distance) - halfView) / room : 0;
}

} // namespace

RadarPanel::RadarPanel(Form& window, std::string_view name, Engine::Context& scene)
    : Widget(window, name),
      _scene(scene),
      _edge(*this, _scene) {}

void RadarPanel::Add(Combat::Ship& ship) {
    const auto& hull = ship.Specification().Stats.ShipModel();
    const float scale = hull.SizeClass == SizeClass::Starbase ? 1.8f : hull.SizeClass == SizeClass::Titan ? 1.5f : 1;
    const auto threat = ship.Specification().Info.Class;
    const bool isEnemy = !Combat::IsAlly(ship.Side(), Combat::UnitSide::Player);
    _targets.push_back({.Unit = Combat::Share(&ship),
                        .Icon = Resources().GetSprite(hull.ModelImage),
                        .Radius = MarkRadius * scale,
                        .Style = {.Color = Theme().GetColor(isEnemy ? "EnemySide" : "OwnSide"),
                                  .IsEnemy = isEnemy,
                                  .IsDangerous = isEnemy && threat > DifficultyClass::Class2}});
}

void RadarPanel::Initialize(std::span<const std::shared_ptr<Combat::Unit>> units) {
    _targets.clear();
    for (const auto& unit : units)
        if (unit->Class() == Combat::UnitClass::Ship && unit->AsShip()) Add(*unit->AsShip());
}

void RadarPanel::Tick(float) {
    std::erase_if(_targets, [](const Target& target) { return !IsInPlay(target.Unit); });
    if (Height() > 0) _marks.Show(_targets, [this](Mark& mark, const Target& target) { Update(mark, target); });
}

void RadarPanel::Update(Mark& mark, const Target& target) const {
    const auto position = target.Unit->Body().VisualPosition();
    const auto direction = _edge.ToView(position);
    const float reach = Reach(direction);
    mark.SetOpacity(reach > 1 ? 1 : 0);
    if (!(reach > 1)) return;

    const auto& area = _scene.Settings();
    const auto distance = position - _scene.Camera.Position;
    const float halfHeight = _scene.Camera.HalfHeight, halfWidth = halfHeight * Width() / Height();
    const float depth =
        std::max(Depth(distance.X, halfWidth, area.AreaWidth), Depth(distance.Y, halfHeight, area.AreaHeight));
    const float scale = std::max(1 - depth / 2, LeastScale);
    const float radius = scale * target.Radius;
    mark.Show(target, _edge.Place(direction, {radius, radius}), scale);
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
    _icon.SetRotation(target.Unit->Body().VisualRotation() - direction);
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
