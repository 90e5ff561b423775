#pragma once

#include "engine/controls/interactive/Pressable.h"
#include "engine/graphics/Sprite.h"

#include <functional>

namespace Engine {

// Shows the chosen one of several options, and all of them in a list when it is pressed.
class DropDown : public Pressable {
public:
    struct Option {
        std::string Text;
        Sprite Picture;
    };

    using Pressable::Pressable;
    ~DropDown() override;

    std::function<void(int index)> OnChanged; // also when code changes it

    void SetOptions(std::vector<Option> options); // the first one is chosen where the old choice is gone
    int Value() const { return _value; }          // -1: there are no options
    void Set(int index);
    void SetSilently(int index);
    bool IsOpen() const { return _choices != nullptr; }

    bool IsChosen() const override { return IsOpen(); }
    void Press() override;

protected:
    void Disabled() override;
    void Paint(std::vector<Shape>& picture) override;

private:
    class Choices;
    void Close();
    void ShowChoice();

    std::vector<Option> _options;
    int _value = -1;
    Choices* _choices = nullptr;
};

} // namespace Engine
