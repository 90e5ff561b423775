#pragma once

#include "engine/controls/Control.h"

#include <string_view>

// The first control of this name that is on the screen, or null.
inline Engine::Control* FindShown(Engine::Control& control, std::string_view name) {
    if (!control.IsShown()) return nullptr;
    if (control.Name() == name) return &control;
    for (auto* child : control.Children())
        if (auto* found = FindShown(*child, name)) return found;
    return nullptr;
}
