#pragma once

#include "engine/controls/gestures/DragAndDrop.h"
#include "gui/touch/ControlLayout.h"
#include "gui/touch/RoundControl.h"

namespace Screens {

// Stands for one on-screen control while the player arranges them.
class MovableControl : public Engine::DragAndDrop {
public:
    MovableControl(Engine::Form& form, std::string_view name) : DragAndDrop(form, name) { _face.SetPointers(false); }

    bool DoubleTaps = true;

    // Action buttons can't be hidden. They have the choice of double taps instead.
    bool CanBeDisabled() const { return !Name().starts_with("Action"); }
    const Engine::Sprite& Icon() const { return _face.Icon().Get(); }
    void SetIcon(const Engine::Sprite& icon) { _face.Icon().Set(icon); }
    void SetFocused(bool isFocused) { _face.SetShine(isFocused ? Shine::Pressed : Shine::Normal); }

    Gui::ControlPlace Setting() const { return {Name(), GetAnchor().Offset, _size, DoubleTaps || CanBeDisabled()}; }
    void Set(const Gui::ControlPlace& place) {
        _size = place.Size;
        DoubleTaps = place.DoubleTaps;
        Gui::PlaceControl(*this, place);
    }

    void TakeLook(const Engine::Vocabulary& vocabulary) override { _face.TakeLook(vocabulary); }
    bool Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) override {
        if (attribute == "picture") return _face.Apply(attribute, value, vocabulary);
        if (attribute != "label") return DragAndDrop::Apply(attribute, value, vocabulary);
        _face.SetKeyName(value);
        return true;
    }

protected:
    bool Hits(Common::Vector2 point) const override { return point.Length() < Width() / 2; }

private:
    using Shine = Gui::RoundControl::Shine;

    Gui::RoundControl& _face = Add<Gui::RoundControl>();
    float _size = 0;
};

} // namespace Screens
