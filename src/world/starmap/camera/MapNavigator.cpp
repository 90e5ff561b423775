#include "world/starmap/camera/MapNavigator.h"

#include <algorithm>

namespace Galaxy {
namespace {

constexpr float MovementSpeed = 5;    // the share of the remaining way, each second
constexpr float MinDistance = 0.005f; // about a pixel in a star system

} // namespace

void MapNavigator::OnMove(Common::Vector2 offset) {
    Wait();
    _center -= offset;
}

void MapNavigator::Update(float elapsedTime) {
    if (_cooldown > 0) {
        _cooldown -= elapsedTime;
        return;
    }
    const auto way = _focus - _center;
    if (way.Length() >= MinDistance) _center += way * std::clamp(MovementSpeed * elapsedTime, 0.0f, 1.0f);
}

} // namespace Galaxy
