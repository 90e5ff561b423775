#include "world/starmap/ShipRange.h"

#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "world/player/MotherShip.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>

namespace Galaxy {
namespace {

constexpr float LifeTime = 2;      // seconds
constexpr float RotationSpeed = 4; // degrees a second
constexpr float Thickness = 0.3f;
constexpr auto RangeColor = Common::Color::FromRgb(0x80FFFF);

} // namespace

ShipRange::ShipRange(Engine::Context& context) : _motherShip(context), _resources(context), _sounds(context) {}

// The range shrinks when the tank runs dry and grows with skills, so each flash measures it again.
void ShipRange::Refresh() {
    _ring.emplace(_resources.GetSprite("Textures/GUI/Map/reach"), _motherShip.FlightRange() * DistanceBetweenStars,
                  Thickness);
    _lifetime = 1;
    _sounds.Play(Common::AudioClipId("refuse"));
}

float ShipRange::Opacity() const {
    return std::sqrt(_lifetime);
}

void ShipRange::Update(float elapsedTime) {
    _lifetime = std::clamp(_lifetime - elapsedTime / LifeTime, 0.0f, 1.0f);
}

void ShipRange::Paint(Engine::Canvas& canvas) const {
    if (_lifetime <= 0) return;
    const float rotation = (1 - _lifetime) * LifeTime * RotationSpeed;
    _ring->Draw(canvas, PositionOnMap(_motherShip.CurrentStar()), 1, rotation, RangeColor.WithAlpha(Opacity()));
}

} // namespace Galaxy
