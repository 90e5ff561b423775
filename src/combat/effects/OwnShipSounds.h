#pragma once

#include "combat/effects/Sounds.h"

namespace Combat {

class ShipStats;

// What the player hears of the own ship: that it is hit, that its shield is gone, and that its armour is low.
class OwnShipSounds : public Engine::Service {
public:
    explicit OwnShipSounds(Engine::Context& scene) : _scene(scene), _sounds(scene) {}

    void Tick(float elapsedTime) override;

private:
    void Compare(const ShipStats& stats);

    const Scene& _scene;
    Sounds& _sounds;
    const Ship* _ship = nullptr;
    float _armor = 0; // This and the shield are what the ship had a frame ago.
    float _shield = 0;
    bool _hasShield = false;
    bool _isArmorLow = false;
};

} // namespace Combat
