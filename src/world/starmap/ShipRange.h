#pragma once

#include "engine/Context.h"
#include "world/starmap/Ring.h"

#include <memory>
#include <optional>

namespace Player {
class MotherShip;
}
namespace Services {
class Localization;
class ResourceLocator;
class SoundPlayer;
} // namespace Services

namespace Galaxy {

struct MapView;
class StarMap;

// The circle of the mother ship's range. It flashes when the player picks a star that is out of reach, and the star
// says how many flights away it is.
class ShipRange : public Engine::Service {
public:
    explicit ShipRange(Engine::Context& context);

    void Refuse(int starId);
    void Hide() { _lifetime = 0; }
    float Opacity() const;

    // The galaxy view always shows the circle, but faintly.
    void Update(float elapsedTime, bool isGalaxyShown);
    void Paint(Engine::Canvas& canvas) const;
    void PaintReason(Engine::Canvas& canvas, const MapView& view) const; // in screen units

private:
    void MeasureRange();

    const Player::MotherShip& _motherShip;
    const StarMap& _starMap;
    const Services::Localization& _texts;
    Services::ResourceLocator& _resources;
    Services::SoundPlayer& _sounds;

    std::optional<Ring> _ring;
    float _lifetime = 0; // the share of the flash that is left
    float _steadiness = 0;
    float _range = 0; // of the ring, in world units
    Common::Vector2 _refusedStar;
    std::shared_ptr<const Engine::TextBlock> _reason;
};

} // namespace Galaxy
