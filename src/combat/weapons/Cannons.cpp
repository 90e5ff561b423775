/*
 * Decides on each physics step whether a weapon fires, with one subclass of Weapon for each firing
 * rule. A step weighs the key, the platform's readiness and the ship's energy, and then creates
 * bullets through the base class. Setting _timeFromLastUse to 0 starts the weapon's own cooldown,
 * whereas Platform().OnShot() blocks the mount. The triggers report the changes of state, so a
 * path that starts something lasting must later reach OnDeactivate.
 */
#include "combat/weapons/Cannons.h"

#include "combat/bullets/Bullet.h"
#include "combat/ships/ResourcePool.h"
#include "database/records/Equipment.h"

#include <stdexcept>
#include <utility>

using GameDatabase::WeaponClass;
using GameDatabase::WeaponStats;

namespace Combat {
namespace {

// Fires single shots.
class CommonCannon final : public Weapon {
public:
    using Weapon::Weapon;

    bool CanBeActivated() const override {
        return Weapon::CanBeActivated() && Platform().IsReady() && Energy() >= Stats().EnergyCost;
    }

private:
    void OnUpdatePhysics(float) override {
        // TryTake stands last because it spends the energy: the tests before it must already have
        // passed.
        if (!Active || !CanBeActivated() || !Platform().EnergyPoints().TryTake(Stats().EnergyCost)) return;
        Shoot();
        _timeFromLastUse = 0;
        Triggers().Invoke(ConditionType::OnActivate);
    }
};

// Empties its magazine as fast as the platform allows. Its fire rate is that of the reloads.
class MachineGun final : public Weapon {
public:
    MachineGun(WeaponPlatform& platform, const WeaponStats& stats, std::shared_ptr<BulletSource> source, int keyBinding)
        : Weapon(platform, stats, std::move(source), keyBinding),
          _magazine(stats.Magazine) {}

    // The platform's pause between two shots is left out here, so the weapon still counts as
    // usable in the middle of a magazine.
    bool CanBeActivated() const override { return Weapon::CanBeActivated() && Energy() > Stats().EnergyCost; }

private:
    void OnUpdatePhysics(float) override {
        // The step after the last shot only starts the reload. With a magazine of 3, three steps
        // fire and a later one resets the count. Releasing the key keeps the count, so a
        // half-empty magazine is continued and not refilled.
        if (_shots >= _magazine) {
            _shots = 0;
            _timeFromLastUse = 0;
            return;
        }
        if (!Active || !CanBeActivated() || !Platform().IsReady()) return;
        if (!Platform().EnergyPoints().TryTake(Stats().EnergyCost)) return;
        Shoot();
        ++_shots;
        Triggers().Invoke(ConditionType::OnActivate);
    }

    const int _magazine;
    int _shots = 0;
};

// Fires its whole magazine at once.
class MultishotCannon final : public Weapon {
public:
    MultishotCannon(WeaponPlatform& platform, const WeaponStats& stats, std::shared_ptr<BulletSource> source,
                    int keyBinding)
        : Weapon(platform, stats, std::move(source), keyBinding),
          _magazine(stats.Magazine) {}

    bool CanBeActivated() const override {
        // The energy must cover the whole volley: 5 bullets at a cost of 4 need 20.
        return Weapon::CanBeActivated() && Platform().IsReady() && Energy() >= VolleyCost();
    }

private:
    float VolleyCost() const { return Stats().EnergyCost * static_cast<float>(_magazine); }

    void OnUpdatePhysics(float) override {
        if (!Active || !CanBeActivated() || !Platform().EnergyPoints().TryTake(VolleyCost())) return;
        // One Aim and one OnShot serve the whole volley. Calling Shoot for each bullet would
        // repeat both.
        Aim();
        for (int i = 0; i < _magazine; ++i)
            if (!CreateBullet()) break;
        Platform().OnShot();
        _timeFromLastUse = 0;
        Triggers().Invoke(ConditionType::OnActivate);
    }

    const int _magazine;
};

// Its bullet flies for as long as the key is held, and detonates when it is released. The cooldown starts then.
class ManageableCannon final : public Weapon {
public:
    using Weapon::Weapon;

    Bullet* ActiveBullet() const override { return IsActive(_bullet) ? _bullet.get() : nullptr; }
    bool CanBeActivated() const override {
        // A flying bullet is already paid for, so guiding it needs no more energy.
        return Weapon::CanBeActivated() && Platform().IsReady() && (ActiveBullet() || Energy() >= Stats().EnergyCost);
    }

private:
    void OnUpdatePhysics(float) override {
        // The three branches are the flight, its end and the next launch. Detonate only asks the
        // bullet to end; a step that finds it inactive does the rest, so a bullet that was
        // destroyed or ran out of time is handled in the same way.
        if (ActiveBullet()) {
            if (!Active) _bullet->Detonate();
        } else if (std::exchange(_hasLaunched, false)) {
            Platform().OnShot();
            _timeFromLastUse = 0;
            _bullet = nullptr;
            Triggers().Invoke(ConditionType::OnDeactivate);
        } else if (Active && CanBeActivated() && TryConsumeEnergy(Stats().EnergyCost)) {
            Aim();
            _bullet = CreateBullet();
            // It is set even if CreateBullet returned null. The next step then ends the launch and
            // balances the OnActivate below.
            _hasLaunched = true;
            Triggers().Invoke(ConditionType::OnActivate);
        }
    }

    std::shared_ptr<Bullet> _bullet;
    bool _hasLaunched = false; // also when the bullet could not be made
};

// Keeps a beam alive for as long as the key is held and the energy lasts. After that the beam fades by itself.
class ContinuousCannon final : public Weapon {
public:
    using Weapon::Weapon;

    bool CanBeActivated() const override {
        return Weapon::CanBeActivated() && (IsActive(_beam) || Platform().IsReady());
    }

private:
    void OnUpdatePhysics(float elapsedTime) override {
        // A living beam has its own path, and a new one can start only after the old one is gone.
        if (IsActive(_beam)) return Sustain(elapsedTime);

        if (Active && CanBeActivated() && TryConsumeEnergy(ActivationCost())) {
            Aim();
            _beam = CreateBullet();
            // The lifetime is filled up at the start and again in each step that Sustain pays for,
            // so it begins to run down only when the payments stop.
            if (_beam) _beam->Lifetime().Restore();
            _isOn = true;
            Triggers().Invoke(ConditionType::OnActivate);
        } else if (std::exchange(_isOn, false)) {
            // The beam was destroyed before its release, and the weapon's hum must end all the same.
            Triggers().Invoke(ConditionType::OnDeactivate);
        }
    }

    // Pays by the second: a cost of 10 and a step of 0.02 seconds take 0.2. When the key is
    // released or the energy is short, the beam is left to its remaining lifetime. Pressing the
    // key again before it has faded restores it.
    void Sustain(float elapsedTime) {
        Aim();
        _isOn = Active && TryConsumeEnergy(Stats().EnergyCost * elapsedTime);
        if (_isOn)
            _beam->Lifetime().Restore();
        else
            _timeFromLastUse = 0;
        Triggers().Invoke(_isOn ? ConditionType::OnRemainActive : ConditionType::OnDeactivate);
    }

    std::shared_ptr<Bullet> _beam;
    bool _isOn = false;
};

// Charges while the key is held, and fires when it is released or the energy runs out. Its fire rate is that of full
// charges.
class ChargeableCannon final : public Weapon {
public:
    using Weapon::Weapon;

    Bullet* ActiveBullet() const override { return IsActive(_bullet) ? _bullet.get() : nullptr; }
    // With a rate of 0.5 a full charge takes 2 seconds, so 1 second of charging gives 0.5. Holding
    // the key longer stays at 1.
    float PowerLevel() const override { return std::clamp(_chargeTime / _chargeTotalTime, 0.0f, 1.0f); }
    // The weapon never resets _timeFromLastUse, so the platform's pause is the only one to show.
    float Cooldown() const override { return Platform().Cooldown(); }
    bool CanBeActivated() const override {
        // A running charge may always go on. A new one needs half the cost at hand, and the rest
        // can be gathered while charging.
        return _chargeTime > 0 || (Platform().IsReady() && Energy() >= 0.5f * Stats().EnergyCost);
    }

private:
    static constexpr float ShortestCharge = 0.1f;

    void OnUpdatePhysics(float elapsedTime) override {
        // A _chargeTime above 0 is what marks a charge in progress; there is no separate flag.
        if (_chargeTime > 0) {
            if (!Active || !TryPayForCharge(elapsedTime)) return Release();
            Aim();
            Charge(elapsedTime);
        } else if (Active && CanBeActivated()) {
            Triggers().Invoke(ConditionType::OnActivate);
            Charge(elapsedTime);
        } else if (ActiveBullet() && Info().BulletType() == GameDatabase::AiBulletBehavior::Beam) {
            Aim();
        }
    }

    bool TryPayForCharge(float elapsedTime) {
        // A charge is paid in proportion to time: at a cost of 20 and a total of 2 seconds, a step
        // of 0.1 takes 1. Beyond the total time, holding is free.
        return _chargeTime > _chargeTotalTime || TryConsumeEnergy(Stats().EnergyCost * elapsedTime / _chargeTotalTime);
    }

    void Charge(float elapsedTime) {
        _chargeTime += elapsedTime;
        // The stats must know the charge before the shot, since the bullet's size, damage and
        // range come from them. They keep this value after the release, when PowerLevel() is back
        // at 0.
        Stats().PowerLevel = PowerLevel();
    }

    void Release() {
        // A mere tap fires nothing, but it still ends with OnDeactivate.
        if (_chargeTime > ShortestCharge) {
            _bullet = Shoot();
            Triggers().Invoke(ConditionType::OnDischarge);
        }
        _chargeTime = 0;
        Triggers().Invoke(ConditionType::OnDeactivate);
    }

    const float _chargeTotalTime = 1 / Info().Firerate; // It is infinite for a rate of 0, so the charge stays 0.
    float _chargeTime = 0;
    std::shared_ptr<Bullet> _bullet;
};

} // namespace

// Each cannon shares ownership of the source.
std::unique_ptr<Weapon> CreateCannon(WeaponPlatform& platform, const WeaponStats& stats,
                                     std::shared_ptr<BulletSource> source, int keyBinding) {
    switch (stats.WeaponClass) {
    case WeaponClass::Common: return std::make_unique<CommonCannon>(platform, stats, source, keyBinding);
    case WeaponClass::Manageable: return std::make_unique<ManageableCannon>(platform, stats, source, keyBinding);
    case WeaponClass::Continuous: return std::make_unique<ContinuousCannon>(platform, stats, source, keyBinding);
    case WeaponClass::MashineGun: return std::make_unique<MachineGun>(platform, stats, source, keyBinding);
    case WeaponClass::MultiShot: return std::make_unique<MultishotCannon>(platform, stats, source, keyBinding);
    case WeaponClass::RequiredCharging: return std::make_unique<ChargeableCannon>(platform, stats, source, keyBinding);
    }
    throw std::out_of_range("unknown weapon class");
}

} // namespace Combat
