#pragma once

#include "combat/Forward.h"

#include <array>
#include <functional>

namespace Combat {

// Adds up the damage of each kind and shows it as a number once no more comes, so that a beam gives one number.
class DamageIndicator {
public:
    using Show = std::function<void(float amount, Common::Color color)>;

    DamageIndicator(Show show, float opacity) : _show(std::move(show)), _opacity(opacity) {}

    void ApplyDamage(const Impact& impact);
    void Update(float elapsedTime);
    void ShowRest(); // when its unit ends

private:
    struct Channel {
        float Impact::*Damage;
        Common::Color Color;
        float Amount = 0;
        bool HasChanged = false;
    };
    static std::array<Channel, 5> Channels();

    void ShowAmount(Channel& channel);

    Show _show;
    float _opacity;
    float _timeSinceShown = 0;
    std::array<Channel, 5> _channels = Channels();
};

} // namespace Combat
