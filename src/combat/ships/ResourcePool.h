#pragma once

namespace Combat {

// Points that damage or use drains and time may refill: a ship's armour, shield or energy. It begins full.
class ResourcePool {
public:
    // After each spending it waits for the delay, in seconds, then regains `rechargeRate` points a second.
    static ResourcePool Energy(float max, float rechargeRate, float rechargeDelay);
    static ResourcePool HitPoints(float max); // It holds at least 1 and never recharges.
    static ResourcePool Empty();              // It stands for a pool that the unit doesn't have, and refuses nothing.
    static ResourcePool Unlimited();

    float Value() const { return _max * _fraction; }
    float MaxValue() const { return _max; }
    float Percentage() const { return _fraction; } // 0 to 1
    float RechargeRate() const { return _rechargeRate; }
    bool Exists() const { return _kind != Kind::Empty && _max > 0; }

    bool TryTake(float amount); // all or nothing
    // Takes up to `amount` and says how much there was. Even a hit on an empty pool starts the delay again. What a hit
    // repairs may exceed its damage: such a negative amount refills.
    float Take(float amount);
    void Refill(float amount) { Take(-amount); }
    void Update(float elapsedTime);

private:
    enum class Kind { Limited, Empty, Unlimited };

    ResourcePool(Kind kind, float max) : _kind(kind), _max(max) {}
    float AddFraction(float change); // It answers the change that was possible.
    void StartDelay(float amount);

    Kind _kind;
    float _max;
    float _fraction = 1;
    float _rechargeRate = 0;
    float _rechargeDelay = 0;
    float _delay = 0;
};

} // namespace Combat
