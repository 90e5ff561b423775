#pragma once

#include "engine/controls/display/Picture.h"

namespace Gui {

// A backdrop that slowly sways, swells and brightens. It is enlarged so that it always covers its own rectangle.
class BreathingBackground : public Engine::Picture {
public:
    using Picture::Picture;

    // The layout may set "sway" (in degrees), "swell" (as a share of the size) and "burst" (of the brightness).
    bool Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) override;

protected:
    void LateTick(float elapsedTime) override;

private:
    float CoveringScale() const;

    float _rotationMax = 5;
    float _scaleMax = 0.1f;
    float _colorBurst = 0.5f;
};

} // namespace Gui
