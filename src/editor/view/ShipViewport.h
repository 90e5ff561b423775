#pragma once

#include "common/Signal.h"
#include "editor/view/EditorBackdrop.h"
#include "editor/view/EditorCamera.h"
#include "editor/view/EditorShip.h"
#include "engine/controls/gestures/GestureArea.h"

namespace Engine {
class Context;
}

namespace ShipEditor {

class ShipEditorModel;

// Shows the edited ship behind the editor's panels, and lets the player pan and zoom it. Clicking and picking up are
// left to its owner. All points here are in screen units.
class ShipViewport : public Engine::GestureArea {
public:
    ShipViewport(Engine::Form& form, std::string_view name, Engine::Context& context);

    // The ship is fitted into this control, and fitted again when that changes its size. An overview cannot be zoomed
    // out any further.
    void SetRoom(const Engine::Control& room, bool isOverview);

    ComponentHandle ComponentAt(Common::Vector2 point) const;
    // The cell at the point, or where a component would be installed whose middle is there.
    Cell CellAt(Common::Vector2 point, ShipElementType element,
                const GameDatabase::Component* component = nullptr) const;
    void ShowPlacement(Common::Vector2 point, const GameDatabase::Component* component); // none hides it
    void Highlight(const ComponentHandle& component); // the one whose card is open, or none

    Common::Vector2 CenterOf(ShipElementType element, Cell cell) const;
    // The size and the rotation of a cell on the screen.
    Engine::Placement CellOnScreen() const;

protected:
    void LateTick(float elapsedTime) override;
    void DrawPicture(Engine::Canvas& canvas, const Engine::Placement&, const Engine::Look&) override;

private:
    void ShowShip();
    void ShowSatellite(SatelliteLocation location);
    void Pan(Common::Vector2 offset);
    void Zoom(float halfHeight);
    void ZoomToShip();
    float BestZoom() const;
    Common::Vector2 ToWorld(Common::Vector2 point) const;

    const ShipEditorModel& _editor;
    Services::ResourceLocator& _resources;
    EditorBackdrop _backdrop;
    EditorShip _ship;
    EditorCamera _camera;

    const Engine::Control* _room = this;
    bool _isOverview = false;
    Common::Rect _fittedRoom; // empty before the first frame
    Common::Rect _fittedShip;
    Common::Subscriptions _subscriptions;
};

} // namespace ShipEditor
