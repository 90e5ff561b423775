#pragma once

#include "combat/ships/Modifications.h"

namespace Combat {

enum class TargetPriority { None, Low, Normal, High }; // With `None`, turrets and searches don't see the ship.

struct FeaturesData {
    Combat::TargetPriority TargetPriority;
    Common::Color Color;
    float Opacity = 1;
    bool Invulnerable = false;
    // These three keep what a modification has last written.
    float ChanceToAvoidDrone = 0;
    float ChanceToAvoidMissile = 0;
    bool ImmuneToEffects = false;
};

// How a ship appears to others. Devices change it from step to step.
class Features {
public:
    Features(Combat::TargetPriority priority, Common::Color color)
        : _priority(priority),
          _color(color),
          _data{priority, color} {}

    Combat::TargetPriority TargetPriority() const { return _data.TargetPriority; }
    Common::Color Color() const { return _data.Color.WithAlpha(_data.Color.A * _data.Opacity); }
    float Opacity() const { return _data.Opacity; }
    bool Invulnerable() const { return _data.Invulnerable; }
    float ChanceToAvoidDrone() const { return _data.ChanceToAvoidDrone; }
    float ChanceToAvoidMissile() const { return _data.ChanceToAvoidMissile; }
    bool ImmuneToEffects() const { return _data.ImmuneToEffects; }

    void Update(const Modifications& modifications) {
        _data.TargetPriority = _priority;
        _data.Color = _color;
        _data.Opacity = 1;
        _data.Invulnerable = false;
        modifications.Apply(_data);
    }

private:
    Combat::TargetPriority _priority;
    Common::Color _color;
    FeaturesData _data;
};

} // namespace Combat
