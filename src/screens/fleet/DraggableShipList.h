#pragma once

#include "engine/controls/scrolling/ListScrollRect.h"
#include "screens/fleet/ShipListItem.h"

#include <functional>
#include <memory>
#include <optional>

namespace Screens {

// A list that ships are dragged out of. A drag lifts its ship when it starts on the picture, when it goes sideways, or
// when there is nothing to scroll. Any other drag scrolls.
class DraggableShipList : public Engine::LongList<ShipListItem> {
public:
    using SharedShip = std::shared_ptr<Constructor::CommonShip>;
    using LongList::LongList;

    // Positions are in screen units. A drag that was cancelled ends without one.
    std::function<void(const SharedShip& ship, Common::Vector2 position)> OnShipMoved;
    std::function<void(const SharedShip& ship, std::optional<Common::Vector2> position)> OnShipDropped;

protected:
    bool BeginDrag(Engine::PointerEvent& event) override;
    void Drag(Engine::PointerEvent& event) override;
    void EndDrag(Engine::PointerEvent& event) override;
    void Disabled() override;

private:
    void Drop(std::optional<Common::Vector2> position);

    SharedShip _lifted;
};

} // namespace Screens
