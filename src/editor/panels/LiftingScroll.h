#pragma once

#include "editor/view/DraggedComponent.h"
#include "engine/controls/scrolling/ScrollView.h"

#include <cmath>
#include <functional>
#include <optional>

namespace ShipEditor {

// A list or a card that scrolls up and down, and gives a component away when it is dragged to the side.
template <class Scroller> class LiftingScroll : public Scroller {
public:
    LiftingScroll(Engine::Form& form, std::string_view name, DraggedComponent& dragged)
        : Scroller(form, name),
          _dragged(dragged) {}

    // The component that a drag would lift, given the control that was pressed, if any.
    std::function<std::optional<DraggedItem>(const Engine::Control* pressed)> ItemAt;

protected:
    bool BeginDrag(Engine::PointerEvent& event) override {
        _item = ItemAt(event.Pressed);
        const auto way = event.Position - event.PressedAt;
        const bool isSideways = std::abs(way.X) > std::abs(way.Y);
        if (!(_item && isSideways) && Scroller::BeginDrag(event)) return true;
        return _item && _dragged.Lift(*_item, event);
    }

    // A drag that began as scrolling still lifts once it has come far enough to the side.
    void Drag(Engine::PointerEvent& event) override {
        const bool isFar = std::abs(event.Position.X - event.PressedAt.X) >= LiftDistance;
        if (!isFar || !_item || !_dragged.Lift(*_item, event)) return Scroller::Drag(event);
        Scroller::EndDrag(event);
        this->SetVelocity(Engine::Axis::Vertical, 0);
    }

private:
    static constexpr float LiftDistance = 0.1f * Engine::Canvas::ScreenWidth;

    DraggedComponent& _dragged;
    std::optional<DraggedItem> _item;
};

} // namespace ShipEditor
