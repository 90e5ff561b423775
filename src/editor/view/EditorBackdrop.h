#pragma once

#include "engine/graphics/Canvas.h"

namespace Services {
class ResourceLocator;
}

namespace ShipEditor {

// The nebula and the stars behind the edited ship. They move a little with the camera.
class EditorBackdrop {
public:
    EditorBackdrop(Services::ResourceLocator& resources, bool isHighQuality);

    void Draw(Engine::Canvas& canvas, Common::Vector2 cameraPosition) const;

private:
    Engine::Sprite _nebula;
    Engine::Sprite _stars;
    Engine::Sprite _farStars; // only at high quality
};

} // namespace ShipEditor
