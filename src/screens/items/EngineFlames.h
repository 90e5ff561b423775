#pragma once

#include "engine/controls/Control.h"
#include "engine/graphics/Sprite.h"

namespace GameDatabase {
struct Ship;
}

namespace Screens {

// The exhaust of a hull that is shown large. It lies behind the hull's picture and has the same place.
class EngineFlames : public Engine::Control {
public:
    using Control::Control;

    // The glow is a soft disc. A mirrored hull looks to the left.
    void Show(const GameDatabase::Ship& hull, const Engine::Sprite& glow, bool isMirrored);

protected:
    void Paint(std::vector<Engine::Shape>& picture) override;

private:
    const GameDatabase::Ship* _hull = nullptr;
    Engine::Sprite _glow;
    bool _isMirrored = false;
};

} // namespace Screens
