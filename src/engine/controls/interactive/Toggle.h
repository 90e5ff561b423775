#pragma once

#include "engine/controls/interactive/Pressable.h"

#include <functional>

namespace Engine {

// Stays pressed until it is pressed again, or until another one of its group is. With a mark it is a line of text with
// a box to tick.
class Toggle : public Pressable {
public:
    using Pressable::Pressable;

    std::function<void(bool isOn)> OnChanged; // also when code changes it

    bool IsOn() const { return _on; }
    bool IsInGroup() const { return Group() != nullptr; }
    void Set(bool on);
    void SetSilently(bool on);
    void SetMark(bool mark);

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

    bool IsChosen() const override { return _on && !_mark; }
    void Press() override { Set(!_on); }

protected:
    void Paint(std::vector<Shape>& picture) override;
    // Half of a double click does not undo what the other half has chosen.
    void PointerClick(PointerEvent& event) override {
        if (!event.IsDouble || !IsChosen()) Pressable::PointerClick(event);
    }

private:
    friend class ToggleGroup;
    class ToggleGroup* Group() const;
    void Change(bool on, bool silently);

    bool _on = false;
    bool _mark = false;
};

// Of the toggles below it, at most one is on. The one that goes off reports before the one that comes on.
class ToggleGroup : public Control {
public:
    using Control::Control;

    std::function<void(int index)> OnChanged; // -1: none is on

    void SetAllowNone(bool allow) { _allowNone = allow; } // pressing the one that is on switches it off
    int Value() const;
    void Set(int index); // of the toggles in their order; -1 for none, also where the player can't
    void SetSilently(int index);

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

private:
    friend class Toggle;
    std::vector<Toggle*> Toggles() const;
    void Change(int index, bool silently);
    void SwitchOffOthers(const Toggle& chosen, bool silently);
    void Report(bool silently);
    bool MayBeNone() const { return _allowNone || _switchingOff; }

    bool _allowNone = false;
    bool _switchingOff = false;
    int _reported = -1;
};

} // namespace Engine
