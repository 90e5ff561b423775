#pragma once

#include "editor/view/ComponentIcon.h"
#include "engine/controls/Control.h"

#include <functional>
#include <optional>

namespace Engine {
class Context;
}

namespace Gui {
class LastDevice;
}

namespace ShipEditor {

class CommandList;
class ShipEditorModel;
class ShipViewport;

// A component of the stock with the settings that it is to be installed with.
struct DraggedItem {
    Constructor::ComponentInfo Info;
    int KeyBinding = 0;
    int Behaviour = 0;
};

// The component that the player drags. It stays in the stock until it is dropped on cells that take it. Under a finger
// it would be hidden with its cells, so it rises above the fingertip.
class DraggedComponent : public Engine::Control {
public:
    DraggedComponent(Engine::Form& form, std::string_view name, Engine::Context& context, ShipViewport& viewport);

    // Is a panel in the way? Nothing is installed behind one.
    std::function<bool(Common::Vector2 point)> IsCovered;

    // Takes the rest of the drag away from the control where it began. There is only one component at a time.
    bool Lift(const DraggedItem& item, Engine::PointerEvent& event);

    // The steps of a drag that begins on the ship. Picking up is a step of its own on the undo list.
    bool PickUp(Common::Vector2 point);
    void MoveTo(Common::Vector2 point);
    void Drop(std::optional<Common::Vector2> point); // without a point it is cancelled

protected:
    void Disabled() override { Drop(std::nullopt); }
    void Drag(Engine::PointerEvent& event) override { MoveTo(event.Position); }
    void EndDrag(Engine::PointerEvent& event) override;
    void DrawPicture(Engine::Canvas& canvas, const Engine::Placement&, const Engine::Look&) override;

private:
    Common::Vector2 Above(Common::Vector2 pointer) const;
    void Hold(const DraggedItem& item, Common::Vector2 point);

    ShipEditorModel& _editor;
    CommandList& _commands;
    Services::ResourceLocator& _resources;
    const Gui::LastDevice& _device;
    ShipViewport& _viewport;

    std::optional<DraggedItem> _item;
    Common::Vector2 _liftedAt;
    Common::Vector2 _point;
    ComponentIcon _icon;
    Engine::Shape _plate;
};

} // namespace ShipEditor
