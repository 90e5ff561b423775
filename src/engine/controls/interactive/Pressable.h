#pragma once

#include "engine/controls/layout/Groups.h"

namespace Engine {

class Picture;
class Text;

// What buttons and toggles share: a sheet of coloured glass with a bright edge, an icon, a caption and whatever else
// the layout puts into it. It lights up under a pointer and answers a press at once.
class Pressable : public Row {
public:
    Pressable();
    Pressable(Form& form, std::string_view name);

    void SetInteractable(bool interactable) override; // pale while it isn't

    void SetText(std::string_view text);
    Text& Caption();
    Picture& Icon();
    bool HasIcon() const { return _icon != nullptr; }
    void SetIconTinted(bool tinted); // off: a flag or a ship keeps its own colours
    // Colours "<Role>Button" and its "Text", "Icon" and "Focus" of the vocabulary: "", "Warning", "Premium".
    void SetRole(std::string_view role, const Vocabulary& vocabulary);
    bool IsWarning() const { return _isWarning; } // by its role
    void SetColor(Common::Color color);           // of the glass and its edge, instead of the role's

    // Highlights the button that the player most likely wants next, as if it were chosen.
    void SetStrong(bool strong);

    virtual bool IsChosen() const { return _strong; }
    virtual void Press() = 0; // It does what a click does.

    void TakeLook(const Vocabulary& vocabulary) override { SetRole("", vocabulary); }
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    Common::Color Color() const { return _color; }
    void Light(); // It updates the colours after a change of state.
    void PlayClick() { Play(_clickSound); }

    void Enabled() override;
    void Disabled() override;
    void Tick(float elapsedTime) override;
    void Arrange(Axis axis) override;
    void Paint(std::vector<Shape>& picture) override;

    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool Hovers() const override { return true; }
    void PointerEnter() override;
    void PointerExit() override;
    bool PointerDown(PointerEvent&) override;
    void PointerUp(PointerEvent&) override;
    void PointerClick(PointerEvent&) override;

private:
    void Prepare();
    float Target() const;

    Text* _caption = nullptr;
    Picture* _icon = nullptr;
    Common::Color _color = Common::Color::FromRgb(0x50C0FF);
    Common::Color _textColor = Common::Color::FromRgb(0x80FFFF);
    Common::Color _iconColor = _textColor;
    Common::Color _focusColor = _color; // of the glass when it is lit
    std::string _pressSound;
    std::string _clickSound = "click";
    bool _strong = false;
    bool _isWarning = false;
    bool _iconTinted = true;
    bool _hovered = false;
    bool _pressed = false;
    float _light = 0; // 0: at rest, 1: chosen or pressed
};

} // namespace Engine
