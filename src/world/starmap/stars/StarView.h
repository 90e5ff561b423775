#pragma once

#include "engine/graphics/Canvas.h"
#include "world/starmap/stars/StarMarks.h"

#include <memory>
#include <vector>

namespace Engine {
class Context;
}
namespace Quests {
class QuestManager;
}
namespace Services {
class ResourceLocator;
}

namespace Galaxy {

class GalaxyMarks;
class RegionMap;
class StarLook;
struct MapView;

// The colour of a star's light. It is the same in every game. Its alpha is 1.5.
Common::Color GetStarColor(int starId);

// One star as the map draws it: its light, its region's border, its marks and its name.
class StarView {
public:
    // What all star views share.
    struct Surroundings {
        explicit Surroundings(Engine::Context& context);
        void LoadPictures();

        const GalaxyFilter& Filter;
        StarData& Stars;
        const RegionMap& Regions;
        const Galaxy::Encounters& Encounters;
        const Quests::QuestManager& QuestManager;
        const Services::Localization& Texts;
        Services::ResourceLocator& Resources;
        Engine::Sprite Glow, Rays, Wave, Border, Objective, Bookmark;
    };

    StarView(Star star, const Surroundings& surroundings);

    Common::Vector2 Position() const { return _position; }
    const StarMarks& Marks() const { return _marks; }

    float Opacity = 1;
    std::optional<bool> IsInReach; // Stars that the mother ship can't fly to are dimmer.

    // The first draws in world units, the second in screen units. `time` is in seconds.
    void DrawLight(Engine::Canvas& canvas, const StarLook& look, double time) const;
    void DrawMarks(Engine::Canvas& canvas, const MapView& view, const StarLook& look, double time,
                   Common::Vector2 ship) const;
    void AddGalaxyMarks(GalaxyMarks& marks) const;

private:
    void DrawShine(Engine::Canvas& canvas, float opacity, double time) const;
    void DrawIcons(Engine::Canvas& canvas, Common::Vector2 center, float scale, float opacity) const;
    float NameDistance(const MapView& view, float scale, Common::Vector2 ship) const; // in screen units
    void DrawQuestSignal(Engine::Canvas& canvas, Common::Vector2 center, float opacity, double time) const;

    const Surroundings* _shared;
    int _id;
    StarMarks _marks;
    Common::Vector2 _position;
    Common::Color _color;
    Common::Color _dotColor;
    float _dotSize;
    float _scale;
    float _blinkSpeed;
    float _rotation;
    Engine::Shape _border;
    std::vector<Engine::Sprite> _icons;
    Engine::Sprite _galaxyIcon;
    std::shared_ptr<const Engine::TextBlock> _name;
    std::shared_ptr<const Engine::TextBlock> _info;
};

} // namespace Galaxy
