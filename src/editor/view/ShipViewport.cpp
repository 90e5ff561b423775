#include "editor/view/ShipViewport.h"

#include "common/math/Geometry.h"
#include "editor/model/ShipEditorModel.h"
#include "engine/Context.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"

#include <algorithm>

using Common::Vector2;
using Common::RotationHelpers::Transform;

namespace ShipEditor {

namespace {

// Half the height of the screen, in cells.
constexpr float ClosestZoom = 3;
constexpr float FarthestZoom = 25;

constexpr float Margin = 0.1f; // around a ship that is fitted, as a share of its size

} // namespace

ShipViewport::ShipViewport(Engine::Form& form, std::string_view name, Engine::Context& context)
    : GestureArea(form, name),
      _editor(context),
      _resources(context),
      _backdrop(_resources, context.Get<Services::GameSettings>().QualityMode > 0) {
    Gestures.SmoothsZoom = false; // The camera glides by itself.
    Gestures.OnPan = [this](Vector2 offset) { Pan(offset); };
    Gestures.OnZoom = [this](float factor) { Zoom(_camera.Target.HalfHeight * factor); };

    const auto& events = _editor.Events();
    _subscriptions += events.ShipChanged.Subscribe([this] { ShowShip(); });
    _subscriptions +=
        events.SatelliteChanged.Subscribe([this](SatelliteLocation location) { ShowSatellite(location); });
    for (const auto* event : {&events.ComponentAdded, &events.ComponentRemoved, &events.ComponentModified})
        _subscriptions +=
            event->Subscribe([this](const ComponentHandle& one) { _ship[one->Location].UpdateComponents(); });
    _subscriptions += events.MultipleComponentsChanged.Subscribe([this] {
        _ship[ShipElementType::Ship].UpdateComponents();
        for (const auto location : BothLocations) ShowSatellite(location); // one of them may be gone
    });

    ShowShip();
    for (const auto location : BothLocations) ShowSatellite(location);
}

void ShipViewport::SetRoom(const Engine::Control& room, bool isOverview) {
    _room = &room;
    _isOverview = isOverview;
}

ComponentHandle ShipViewport::ComponentAt(Vector2 point) const {
    for (const auto element : AllElements)
        if (const auto* layout = _editor.Layout(element))
            if (auto component = layout->ComponentAt(CellAt(point, element))) return component;
    return nullptr;
}

Cell ShipViewport::CellAt(Vector2 point, ShipElementType element, const GameDatabase::Component* component) const {
    return _ship.WorldToCell(ToWorld(point), element, component);
}

void ShipViewport::ShowPlacement(Vector2 point, const GameDatabase::Component* component) {
    _ship.ShowSelection(ToWorld(point), component);
}

void ShipViewport::Highlight(const ComponentHandle& component) {
    for (const auto element : AllElements) _ship[element].Highlight(component);
}

Vector2 ShipViewport::CenterOf(ShipElementType element, Cell cell) const {
    const Vector2 screenSize{Width(), Height()};
    return _camera.View(screenSize).ToScreen(_ship.CellToWorld(cell, element), screenSize);
}

Engine::Placement ShipViewport::CellOnScreen() const {
    const auto& camera = _camera.Current();
    return {.Rotation = _ship.Placement.Rotation - camera.Rotation,
            .Size = _ship.Placement.Size.X * Height() / (2 * camera.HalfHeight)};
}

// The room is known only after the layout of the frame.
void ShipViewport::LateTick(float elapsedTime) {
    const bool isFirstFrame = _fittedRoom.Width == 0;
    if (_room->ScreenArea() != _fittedRoom || _ship.Bounds() != _fittedShip) ZoomToShip();
    isFirstFrame ? _camera.Jump() : _camera.Tick(elapsedTime);
    for (const auto element : AllElements) _ship[element].SetZoom(CellOnScreen().Size.X);
}

void ShipViewport::DrawPicture(Engine::Canvas& canvas, const Engine::Placement&, const Engine::Look&) {
    const auto& camera = _camera.Current();
    _backdrop.Draw(canvas, Transform(camera.Position, -camera.Rotation));
    canvas.Use(_camera.View(canvas.ScreenSize()));
    _ship.Draw(canvas);
    canvas.UseScreen();
}

void ShipViewport::ShowShip() {
    const auto& hull = _editor.Ship().Model();
    const auto data = _editor.Context().Placement(_editor.Ship());
    const auto picture = data.HasImage ? Engine::Sprite() : _resources.GetSprite(hull.OriginalShip().ModelImage);
    _ship[ShipElementType::Ship].Initialize(_editor.Layout(ShipElementType::Ship), picture, _resources);

    const float scale = data.Size > 0 ? data.Size / float(std::max(hull.Layout().Size(), 1)) : 1;
    _ship.Placement = {data.Position, data.Rotation, scale};
    _fittedShip = {};
}

void ShipViewport::ShowSatellite(SatelliteLocation location) {
    const auto* satellite = _editor.Satellite(location);
    const auto picture = satellite ? _resources.GetSprite(satellite->ModelImage) : Engine::Sprite();
    _ship[ToShipElement(location)].Initialize(_editor.Layout(ToShipElement(location)), picture, _resources);
}

// The ship follows the finger, but the focus never leaves it.
void ShipViewport::Pan(Vector2 offset) {
    const auto& placement = _ship.Placement;
    const auto bounds = _ship.Bounds();
    const auto focus = Transform(_camera.Target.Position - placement.Position, -placement.Rotation) / placement.Size.X -
                       offset / CellOnScreen().Size.X;
    const Vector2 kept{std::clamp(focus.X, bounds.X, bounds.Right()), std::clamp(focus.Y, bounds.Y, bounds.Top())};
    _camera.Target.Position = PlaceWithin(placement, kept).Position;
}

void ShipViewport::Zoom(float halfHeight) {
    const float scale = _ship.Placement.Size.X;
    const float farthest = _isOverview ? BestZoom() : FarthestZoom * scale;
    _camera.Target.HalfHeight = std::max(std::min(halfHeight, farthest), ClosestZoom * scale);
}

void ShipViewport::ZoomToShip() {
    _fittedRoom = _room->ScreenArea();
    _fittedShip = _ship.Bounds();
    Gestures.Stop();
    _camera.Target.Position = PlaceWithin(_ship.Placement, _fittedShip.Center()).Position;
    _camera.Target.Rotation = _ship.Placement.Rotation;
    _camera.Target.Focus = _fittedRoom.Center() - ScreenArea().Center();
    Zoom(BestZoom());
}

float ShipViewport::BestZoom() const {
    const float cellsPerScreenUnit = std::max(_fittedShip.Width / std::max(_fittedRoom.Width, 1.f),
                                              _fittedShip.Height / std::max(_fittedRoom.Height, 1.f));
    return cellsPerScreenUnit * _ship.Placement.Size.X * Height() / 2 * (1 + Margin);
}

Vector2 ShipViewport::ToWorld(Vector2 point) const {
    const Vector2 screenSize{Width(), Height()};
    return _camera.View(screenSize).ToWorld(point, screenSize);
}

} // namespace ShipEditor
