/*
 * Hits add up in a channel for each kind of damage, and a regular Update shows and empties the
 * channels that have gone quiet.
 */
#include "combat/ships/DamageIndicator.h"

#include "combat/collision/Impact.h"

#include <utility>

namespace Combat {

std::array<DamageIndicator::Channel, 5> DamageIndicator::Channels() {
    return {{
        {&Impact::KineticDamage, {0.5f, 1, 0.5f}},
        {&Impact::HeatDamage, {1, 1, 0}},
        {&Impact::EnergyDamage, {0, 1, 1}},
        {&Impact::CorrosiveDamage, {1, 0.5f, 1}},
        {&Impact::ShieldDamage, {0.5f, 0.5f, 0.5f}},
    }};
}

void DamageIndicator::ApplyDamage(const Impact& impact) {
    for (auto& channel : _channels) {
        if (!(impact.*channel.Damage > 0)) continue;
        channel.Amount += impact.*channel.Damage;
        channel.HasChanged = true;
    }
}

void DamageIndicator::Update(float elapsedTime) {
    constexpr float Interval = 0.2f;
    _timeSinceShown += elapsedTime;
    const bool isDue = _timeSinceShown > Interval;
    if (isDue) _timeSinceShown = 0;
    // The flag is cleared on every update, due or not. A channel is therefore shown at a due
    // update only if nothing has hit it since the update before.
    for (auto& channel : _channels)
        if (!std::exchange(channel.HasChanged, false) && isDue) ShowAmount(channel);
}

void DamageIndicator::ShowRest() {
    for (auto& channel : _channels) ShowAmount(channel);
}

void DamageIndicator::ShowAmount(Channel& channel) {
    // An amount up to 1 is kept, not shown: 0.6 stays, and another 0.6 makes it 1.2, which is
    // shown.
    if (channel.Amount > 1) _show(std::exchange(channel.Amount, 0.0f), channel.Color.WithAlpha(_opacity));
}

} // namespace Combat
