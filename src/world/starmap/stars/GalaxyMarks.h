#pragma once

#include "engine/graphics/Mesh.h"
#include "world/starmap/camera/MapView.h"

#include <memory>
#include <vector>

namespace Galaxy {

// What the stars show from afar: small icons and the labels of bases and bookmarks. Hundreds are in view at once and
// none of them moves, so the letters of all labels are joined into a few meshes that stay on the GPU.
class GalaxyMarks {
public:
    void Clear();
    // Positions are in world units, sizes in screen units.
    void AddIcon(const Engine::Sprite& sprite, Common::Vector2 position, float size, Common::Color color);
    void AddLabel(std::shared_ptr<const Engine::TextBlock> text, Common::Vector2 position, Common::Color color);

    // Labels keep their size on the screen, so their meshes are built again whenever the zoom has changed.
    void Prepare(const MapView& view);

    // These draw in screen units.
    void DrawIcons(Engine::Canvas& canvas, const MapView& view, float opacity) const;
    void DrawLabels(Engine::Canvas& canvas, const MapView& view, float opacity) const;

private:
    struct Icon {
        Engine::Sprite Sprite;
        Common::Vector2 Position;
        float Size;
        Common::Color Color;
    };
    struct Label {
        std::shared_ptr<const Engine::TextBlock> Text;
        Common::Vector2 Position;
        Common::Color Color;
    };
    struct Letters {
        Engine::Mesh Mesh;
        Common::Color Color;
    };

    std::vector<Icon> _icons;
    std::vector<Label> _labels;

    std::vector<Letters> _letters;
    Common::Vector2 _origin; // of the meshes, in the world
    Common::Vector2 _scales; // for which they were built: world units and pixels for each screen unit
};

} // namespace Galaxy
