#include "screens/fleet/DraggableShipList.h"

#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"

#include <cmath>
#include <utility>

using Engine::PointerEvent;

namespace Screens {

bool DraggableShipList::BeginDrag(PointerEvent& event) {
    if (_lifted) return false; // A second finger must not move the first one's ship.
    const auto* row = event.Pressed ? dynamic_cast<const ShipListItem*>(event.Pressed->Parent()) : nullptr;
    const auto way = event.Position - event.PressedAt;
    const bool lifts = row && (row->Icon().ScreenArea().Contains(event.PressedAt) ||
                               std::abs(way.X) > std::abs(way.Y) || Range(Engine::Axis::Vertical) <= 0);
    if (!lifts) return LongList::BeginDrag(event);

    _lifted = row->Ship();
    Common::Trace::Log("OnBeginDrag: " + _lifted->Name());
    return true;
}

void DraggableShipList::Drag(PointerEvent& event) {
    _lifted ? OnShipMoved(_lifted, event.Position) : LongList::Drag(event);
}

void DraggableShipList::EndDrag(PointerEvent& event) {
    LongList::EndDrag(event);
    Drop(event.IsCancelled ? std::nullopt : std::optional(event.Position));
}

void DraggableShipList::Disabled() {
    LongList::Disabled();
    Drop(std::nullopt);
}

void DraggableShipList::Drop(std::optional<Common::Vector2> position) {
    if (!_lifted) return;
    Common::Trace::Log("OnEndDrag");
    OnShipDropped(std::exchange(_lifted, nullptr), position);
}

} // namespace Screens
