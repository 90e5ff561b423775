#include "editor/view/DraggedComponent.h"

#include "editor/model/CommandList.h"
#include "editor/model/ShipEditorModel.h"
#include "editor/view/CellPainter.h"
#include "editor/view/ShipViewport.h"
#include "engine/Context.h"
#include "gui/LastDevice.h"
#include "services/ResourceLocator.h"

#include <algorithm>
#include <utility>

using Common::Vector2;

namespace ShipEditor {

namespace {

constexpr float FingerHeight = 90; // as much as a fingertip hides above the point that it touches
constexpr float ShortWay = 30;     // What has hardly moved goes back to its place.
constexpr Common::Color DraggedColor = Common::Color::FromRgb(0x06101C).WithAlpha(0.35f);

} // namespace

DraggedComponent::DraggedComponent(Engine::Form& form, std::string_view name, Engine::Context& context,
                                   ShipViewport& viewport)
    : Control(form, name),
      _editor(context),
      _commands(context),
      _resources(context),
      _device(context),
      _viewport(viewport) {}

bool DraggedComponent::Lift(const DraggedItem& item, Engine::PointerEvent& event) {
    if (_item) return false;
    Hold(item, event.Position);
    event.DragTarget = this;
    return true;
}

bool DraggedComponent::PickUp(Vector2 point) {
    const auto component = _viewport.ComponentAt(point);
    if (_item || !component || component->Settings.Locked) return false;
    if (!_commands.TryExecute(RemoveComponentCommand(_editor, component))) return false;

    Hold({component->Info, component->Settings.KeyBinding, component->Settings.Behaviour}, point);
    return true;
}

void DraggedComponent::MoveTo(Vector2 point) {
    _point = Above(point);
    if (_item) _viewport.ShowPlacement(_point, &_item->Info.Data());
}

void DraggedComponent::Drop(std::optional<Vector2> point) {
    const auto item = std::exchange(_item, std::nullopt);
    if (!item) return;
    _viewport.ShowPlacement({}, nullptr);
    if (!point) return;
    const auto place = Above(*point);
    if (IsCovered(place)) return;

    for (const auto element : AllElements) {
        const Cell cell = _viewport.CellAt(place, element, &item->Info.Data());
        const ComponentSettings settings{item->KeyBinding, item->Behaviour};
        if (_commands.TryExecute(InstallComponentCommand(_editor, element, cell, item->Info, settings))) return;
    }
}

void DraggedComponent::EndDrag(Engine::PointerEvent& event) {
    Drop(event.IsCancelled ? std::nullopt : std::optional(event.Position));
}

Vector2 DraggedComponent::Above(Vector2 pointer) const {
    if (!_device.IsTouch()) return pointer;
    return pointer + Vector2{0, std::clamp((pointer - _liftedAt).Length() - ShortWay, 0.0f, FingerHeight)};
}

void DraggedComponent::DrawPicture(Engine::Canvas& canvas, const Engine::Placement&, const Engine::Look&) {
    if (!_item) return;

    auto centered = _viewport.CellOnScreen();
    centered.Position = _point;
    const auto grid = PlaceWithin(centered, -MiddleOf(_item->Info.Data()));
    canvas.Draw(_plate, grid);
    _icon.Draw(canvas, grid, 0);
}

void DraggedComponent::Hold(const DraggedItem& item, Vector2 point) {
    const auto& component = item.Info.Data();
    _item = item;
    _liftedAt = point;
    _icon = {component, {}, _resources};
    _plate = {};
    CellPainter(_plate, _viewport.CellOnScreen().Size.X).AddPlate(FilledCells(component), DraggedColor, [&](Cell) {
        return GetCellColor(component.CellType);
    });
    MoveTo(point);
}

} // namespace ShipEditor
