#include "engine/audio/Limiter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine {
namespace {

constexpr float Recovery = 0.004f; // for each block, so that half the volume comes back in 0.2 seconds

} // namespace

Sides Limiter::Next(Sides sample) {
    const int placeInBlock = _place % Block + 1;
    const float volume = std::lerp(_from, _to, static_cast<float>(placeInBlock) / Block);
    const auto due = std::exchange(_waiting[static_cast<std::size_t>(_place)], sample);
    _peak = std::max({_peak, std::abs(sample.Left), std::abs(sample.Right)});
    _place = (_place + 1) % Delay;
    if (placeInBlock == Block) EndBlock();
    return {due.Left * volume, due.Right * volume};
}

void Limiter::EndBlock() {
    const float bearable = _peak > Ceiling ? Ceiling / _peak : 1;
    _from = _to;
    _to = std::min({_bearable, bearable, _from + Recovery});
    _bearable = bearable;
    _peak = 0;
}

} // namespace Engine
