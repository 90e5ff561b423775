#pragma once

#include "engine/controls/Control.h"

#include <functional>

namespace Engine {

class Text;

// A line that the player writes. It reports what the player does and not what code sets.
class TextField : public Control {
public:
    TextField();
    TextField(Form& form, std::string_view name);

    std::function<void(const std::string& text)> OnChanged;
    std::function<void(const std::string& text)> OnEndEdit; // enter, escape, or a touch elsewhere

    const std::string& Get() const { return _text; }
    void Set(std::string_view text);
    void SetMaxLength(std::size_t letters) { _maxLength = letters; }
    void SetInteractable(bool interactable) override;

    void TakeLook(const Vocabulary& vocabulary) override;
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    void Disabled() override;
    void Tick(float elapsedTime) override;
    void Paint(std::vector<Shape>& picture) override;
    bool Clips() const override { return true; }
    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool PointerDown(PointerEvent&) override { return true; }
    void PointerClick(PointerEvent& event) override;
    void FocusChanged(bool focused) override;

private:
    void Prepare();
    void TakeTyped();
    void Insert(std::string_view text);
    void Edit(std::string_view key);
    void Erase(std::size_t from, std::size_t to);
    std::size_t Previous(std::size_t place) const;
    std::size_t Next(std::size_t place) const;
    void Changed();
    void ShowText();
    void ShowPlace();
    float WidthTo(std::size_t place) const;

    std::string _text;
    std::size_t _maxLength = 100;
    std::size_t _caret = 0; // in bytes
    float _blink = 0;
    bool _focused = false;
    Text* _shown = nullptr;
    Text* _hint = nullptr;
    Common::Color _color = Common::Color::FromRgb(0x50C0FF);
};

} // namespace Engine
