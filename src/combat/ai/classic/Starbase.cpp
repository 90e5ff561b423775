#include "combat/ai/classic/Starbase.h"

#include "combat/ai/classic/policies/Conditions.h"
#include "combat/ai/classic/policies/DeviceActions.h"
#include "combat/ai/classic/policies/WeaponActions.h"
#include "combat/devices/DroneBay.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/Weapon.h"

namespace Combat::Classic {

Starbase::Starbase(Ship& ship, bool combatMode) : Controller(ship) {
    const auto recharged = EnergyRecharged(0.1f, 0.5f, _strategy.IsRecharging);
    for (int i = 0; i < ship.Systems().Count(); ++i)
        if (ship.Systems().As<DroneBay>(i))
            _strategy.AddPolicy(combatMode ? recharged : AlwaysTrue(), ActivateDeviceAction(i));
    if (combatMode) AddWeaponPolicies(recharged);
}

void Starbase::AddWeaponPolicies(const Condition& recharged) {
    constexpr AttackOptions AtAllEnemies{.SecondaryTargets = true};

    _strategy.AddPolicy(recharged, CommonWeaponsAttackAction(_ship, AtAllEnemies));
    for (const auto& slot : Helpers::Weapons(_ship)) {
        const auto type = slot.Weapon.Info().WeaponType;
        if (NeedsOwnPolicy(slot.Weapon))
            _strategy.AddPolicy(All({HasEnergy(0.5f), recharged}), CommonWeaponsAttackAction(slot, AtAllEnemies));
        if (type == WeaponType::RequiredCharging) _strategy.AddPolicy(AlwaysTrue(), ChargedWeaponAction(slot));
        if (type == WeaponType::Manageable) _strategy.AddPolicy(AlwaysTrue(), ControlledWeaponAction(slot, true));
    }
}

void Starbase::Update(float deltaTime, const AiOptions&) {
    _targets.Update(deltaTime, _ship, nullptr);
    _strategy.Apply({_ship, nullptr, &_targets, nullptr, _currentTime}, _controls);
    _controls.Apply(_ship);
    _currentTime += deltaTime;
}

} // namespace Combat::Classic
