#pragma once

#include "engine/controls/Control.h"

namespace Gui {

// Darkens what lies behind a window and keeps fingers from it.
class Veil : public Engine::Control {
protected:
    void Paint(std::vector<Engine::Shape>& picture) override {
        picture.emplace_back().Add(Area(), Common::Color{0.01f, 0.02f, 0.04f, 0.6f});
    }
    bool Hits(Common::Vector2) const override { return true; }
    bool PointerDown(Engine::PointerEvent&) override { return true; }
};

} // namespace Gui
