#pragma once

#include "engine/Context.h"
#include "world/starmap/Ring.h"

#include <optional>

namespace Player {
class MotherShip;
}
namespace Services {
class ResourceLocator;
class SoundPlayer;
} // namespace Services

namespace Galaxy {

// The circle of the mother ship's range. It flashes when the player picks a star that is out of reach.
class ShipRange : public Engine::Service {
public:
    explicit ShipRange(Engine::Context& context);

    void Refresh();
    void Hide() { _lifetime = 0; }
    float Opacity() const;

    void Update(float elapsedTime);
    void Paint(Engine::Canvas& canvas) const;

private:
    const Player::MotherShip& _motherShip;
    Services::ResourceLocator& _resources;
    Services::SoundPlayer& _sounds;

    std::optional<Ring> _ring;
    float _lifetime = 0; // the share of the flash that is left
};

} // namespace Galaxy
