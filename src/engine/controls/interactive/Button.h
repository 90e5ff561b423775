/*
 * Plays a click, then calls the handler that its owner has set, if any.
 */
#pragma once

#include "engine/controls/interactive/Pressable.h"

#include <functional>

namespace Engine {

class Button : public Pressable {
public:
    using Pressable::Pressable;

    std::function<void()> OnClick;

    void Press() override {
        PlayClick();
        if (OnClick) OnClick();
    }
};

} // namespace Engine
