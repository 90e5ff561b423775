#include "world/starmap/ShipRange.h"

#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/starmap/camera/MapView.h"
#include "world/starmap/Fade.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;

namespace Galaxy {
namespace {

constexpr float LifeTime = 4;      // seconds, because there is something to read
constexpr float RotationSpeed = 4; // degrees a second
constexpr float Thickness = 0.3f;
constexpr float SteadyOpacity = 0.9f;
constexpr auto RangeColor = Common::Color::FromRgb(0x80FFFF);

// In screen units.
constexpr float LetterSize = 22;
constexpr float BelowStar = 44;
constexpr float Margin = 20;
constexpr auto ReasonColor = Common::Color::FromRgb(0xFFB080);
constexpr Common::Color Shadow{0, 0, 0};

} // namespace

ShipRange::ShipRange(Engine::Context& context)
    : _motherShip(context),
      _starMap(context),
      _texts(context),
      _resources(context),
      _sounds(context) {}

// The range shrinks when the tank runs dry and grows with skills.
void ShipRange::MeasureRange() {
    const float range = _motherShip.FlightRange() * DistanceBetweenStars;
    if (range == _range) return;
    _range = range;
    _ring.emplace(_resources.GetSprite("Textures/GUI/Map/reach"), range, Thickness);
}

void ShipRange::Refuse(int starId) {
    MeasureRange();
    _lifetime = 1;
    _refusedStar = PositionOnMap(_starMap.GetStarById(starId));
    // Near the ship, only hostile guardians keep a star out of reach. It has to go around.
    const auto flights = std::max<std::size_t>(_motherShip.RouteTo(starId).size(), 2);
    _reason = Engine::LayOut(_texts.GetString("$MapTooFar", flights),
                             {.Size = LetterSize, .Horizontal = Engine::Horizontal::Center});
    _sounds.Play(Common::AudioClipId("refuse"));
}

float ShipRange::Opacity() const {
    return std::sqrt(_lifetime);
}

void ShipRange::Update(float elapsedTime, bool isGalaxyShown) {
    Fade(_steadiness, isGalaxyShown, elapsedTime);
    if (_steadiness > 0) MeasureRange();
    _lifetime = std::clamp(_lifetime - elapsedTime / LifeTime, 0.0f, 1.0f);
}

void ShipRange::Paint(Engine::Canvas& canvas) const {
    const float opacity = std::max(Opacity(), _steadiness * SteadyOpacity);
    if (opacity <= 0) return;
    const float rotation = (1 - _lifetime) * LifeTime * RotationSpeed;
    _ring->Draw(canvas, PositionOnMap(_motherShip.CurrentStar()), 1, rotation, RangeColor.WithAlpha(opacity));
}

void ShipRange::PaintReason(Engine::Canvas& canvas, const MapView& view) const {
    if (_lifetime <= 0) return;
    const auto half = _reason->Size().X / 2 + Margin;
    auto place = view.ToScreen(_refusedStar) - Vector2{0, BelowStar};
    place.X = std::clamp(place.X, half, view.ScreenSize.X - half);
    canvas.Draw(*_reason, {place + Vector2{1, -1}}, {Shadow.WithAlpha(Opacity())});
    canvas.Draw(*_reason, {place}, {ReasonColor.WithAlpha(Opacity())});
}

} // namespace Galaxy
