#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"

#include <vector>

namespace Gui {

struct ControlPlace;

// A disc of glass with an icon, which is held by a finger: the base of the controls that fly a ship. In a
// layout it is a <stack>, with the icon as its `picture`.
class RoundControl : public Engine::Control {
public:
    enum class Shine { Normal, Pressed, Locked, Disabled };

    RoundControl();
    RoundControl(Engine::Form& form, std::string_view name);

    Engine::Picture& Icon() { return _icon; }
    void SetKeyName(std::string_view name) { _keyName.Set(name); } // of the key that does the same; it may be empty
    void SetShine(Shine shine);

    bool IsHeld() const { return !_fingers.empty(); }
    void LetGo(); // The finger no longer counts, as when the game pauses.

    void TakeLook(const Engine::Vocabulary& vocabulary) override;
    bool Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) override;

protected:
    virtual void Pressed() {}
    virtual void Moved(Common::Vector2 /* fromMiddle */) {} // It follows `Pressed` too.
    virtual void Released(bool /* isCancelled */) {}
    // Whether a finger that has left the control still steers it. If not, the next one on it takes over.
    virtual bool FollowsFinger() const { return false; }

    float Radius() const;                      // of what is drawn; a finger may land a little beside it
    virtual float Charge() const { return 1; } // The ring fills up to 1, when the control is ready.
    Common::Color GlassColor() const { return _glassColor; }
    Common::Color IconColor() const { return _iconColor; }

    void Disabled() override; // A control that is hidden forgets its finger and tells nobody.
    void Paint(std::vector<Engine::Shape>& picture) override;
    bool Hits(Common::Vector2 point) const override { return point.Length() < Width() / 2; }
    bool PointerDown(Engine::PointerEvent& event) override;
    void PointerMove(Engine::PointerEvent& event) override { Drag(event); }
    bool BeginDrag(Engine::PointerEvent&) override { return true; }
    void Drag(Engine::PointerEvent& event) override;
    void PointerUp(Engine::PointerEvent& event) override;

private:
    void Prepare();

    Engine::Picture& _icon = Add<Engine::Picture>();
    Engine::Text& _keyName = Add<Engine::Text>();
    Common::Color _glassColor, _iconColor, _lockedColor, _rechargingColor;
    Shine _shine = Shine::Normal;
    std::vector<int> _fingers; // that hold it
};

// Gives a control its size and its position in a parent that fills the screen.
void PlaceControl(Engine::Control& control, const ControlPlace& place);

} // namespace Gui
