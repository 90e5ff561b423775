#pragma once

#include "combat/Forward.h"
#include "engine/controls/Control.h"

#include <optional>

namespace Engine {
class NativeWindow;
}

namespace Screens {

// The area in which a slide of the finger steers the ship, wherever it begins.
class ShipNavigationPanel : public Engine::Control {
public:
    ShipNavigationPanel(Engine::Form& form, std::string_view name, const Engine::NativeWindow& window);

    bool AllowThrust = false; // The length of the slide then sets the throttle.

    void Initialize(Combat::Ship* ship); // Its owner keeps the ship alive.
    bool IsPressed() const { return _pointer.has_value(); }
    void LetGo();

protected:
    void Tick(float elapsedTime) override;
    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool BeginDrag(Engine::PointerEvent& event) override;
    void Drag(Engine::PointerEvent& event) override;
    void EndDrag(Engine::PointerEvent& event) override;

private:
    float LongestSlide() const;
    void SteerAndThrust();

    const Engine::NativeWindow& _window;
    Combat::Ship* _ship = nullptr;
    std::optional<int> _pointer;
    Common::Vector2 _start;
    Common::Vector2 _current;
    float _startDirection = 0;
};

// A ship that is steered by touch accelerates only when it nearly points where it should.
bool IsOnCourse(const Combat::Ship& ship);

} // namespace Screens
