#include "combat/ai/tree/nodes/Actions.h"

#include "combat/ai/AttackHelpers.h"
#include "combat/ai/tree/Context.h"
#include "combat/ai/tree/tactics/AimAndAttack.h"
#include "combat/ai/tree/tactics/Navigation.h"
#include "combat/ai/tree/tactics/ShipQueries.h"
#include "combat/bullets/Bullet.h"
#include "combat/devices/DroneBay.h"
#include "combat/devices/oneshot/CloningDevice.h"
#include "combat/devices/oneshot/DetonatorDevice.h"
#include "combat/devices/SystemQueries.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/WeaponPlatform.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>

namespace Combat::BehaviorTree {

using namespace GameDatabase;
using enum NodeState;

namespace {

constexpr float FullEnergy = 0.99f;
constexpr float HarpoonReleaseDelay = 0.5f;
constexpr float MinClosingSpeed = -0.1f;
constexpr float FrontalShieldArc = 90; // to either side

// A node that acts with these weapons, or a constant failure when there are none.
template <class Act> Node WithWeapons(ShipWeaponList weapons, Act act) {
    if (weapons.IsEmpty()) return Failure;
    return [weapons = std::move(weapons), act](Context& context) mutable { return act(weapons, context); };
}

NodeState ToNodeState(AttackState state) {
    return state == AttackState::Aiming ? Running : SuccessIf(state == AttackState::Attacking);
}

auto ChooseAttack(const Ship& ship, bool notMoving) {
    return Mobility(ship) >= MinMobility && !notMoving ? AttackWithAllWeapons : AttackWhileStandingStill;
}

WeaponCapability CapabilityOf(AiWeaponCategory category) {
    switch (category) {
    case AiWeaponCategory::Repair: return WeaponCapability::RepairAlly;
    case AiWeaponCategory::Damage: return WeaponCapability::DamageEnemy;
    case AiWeaponCategory::CaptureDrone: return WeaponCapability::CaptureDrone;
    case AiWeaponCategory::Recharge: return WeaponCapability::RechargeAlly;
    case AiWeaponCategory::All: break;
    }
    return WeaponCapability::None;
}

// Whether the weapon is firing something that goes where the ship points.
bool NeedsSustainedAim(const WeaponWrapper& weapon) {
    if (weapon.Has(WeaponType::Manageable)) return false;
    if (!weapon.Has(AiBulletBehavior::Beam) && !weapon.Has(AiBulletBehavior::Projectile)) return false;
    return weapon.Has(WeaponType::RequiredCharging) ? weapon.Weapon().ActiveBullet() != nullptr
                                                    : weapon.Weapon().Active;
}

// On the main target, or else on the first other one in reach.
std::optional<Vector2> FindAimPoint(const Weapon& weapon, const Context& context) {
    if (const auto point = AttackHelpers::TryGetTarget(weapon, context.Ship, context.TargetShip.get())) return point;
    for (const auto& target : context.SecondaryTargets())
        if (const auto point = AttackHelpers::TryGetTarget(weapon, context.Ship, target.get())) return point;
    return std::nullopt;
}

bool HasControllableAmmo(const WeaponWrapper& weapon) {
    return (weapon.Has(WeaponType::Manageable) || weapon.Has(WeaponType::Continuous)) &&
           !weapon.Has(AiBulletBehavior::Beam) && !weapon.Has(AiBulletBehavior::AreaOfEffect);
}

bool IsClosingOnAnyTarget(const Body& bullet, const Context& context) {
    const auto isClosingOn = [&](const Context::SharedShip& target) {
        const Vector2 direction = Normalized(target->Body().Position() - bullet.WorldPosition());
        return Dot(bullet.WorldVelocity(), direction) - Dot(target->Body().WorldVelocity(), direction) >=
               MinClosingSpeed;
    };
    return (context.TargetShip && isClosingOn(context.TargetShip)) ||
           std::ranges::any_of(context.SecondaryTargets(), isClosingOn);
}

bool WillTouch(const Body& first, const Body& second, float time) {
    const float distance =
        Distance(first.Position() + first.Velocity() * time, second.Position() + second.Velocity() * time);
    return distance <= (first.Scale() + second.Scale()) / 2;
}

} // namespace

Node Create(const BehaviorTreeNode_SelectWeapon& record, NodeBuilder& builder) {
    // The blackboard points at the list, so it must stay in place when the node moves.
    std::shared_ptr<const ShipWeaponList> weapons;
    if (record.WeaponType != AiWeaponCategory::All) {
        weapons = std::make_shared<ShipWeaponList>(builder.Weapons.With(CapabilityOf(record.WeaponType)));
        if (weapons->IsEmpty()) return Failure;
    }
    return [weapons](Context& context) {
        context.SelectWeapons(weapons.get());
        return !context.SelectedWeapons().IsEmpty();
    };
}

Node Create(const BehaviorTreeNode_AttackMainTarget& record, NodeBuilder& builder) {
    return [attack = ChooseAttack(builder.Ship, record.NotMoving)](Context& context) {
        Ship* target = context.TargetShip.get();
        if (!target) return Failure;

        // Turrets look only for enemies, so an ally that is to be repaired has to be shown to them.
        if (IsAlly(*target, context.Ship))
            for (const auto& weapon : context.SelectedWeapons()) weapon.Platform().SetActiveTarget(target);
        return ToNodeState(attack(context.Ship, target, context.SelectedWeapons(), context.Controls));
    };
}

Node Create(const BehaviorTreeNode_AttackAdditionalTargets& record, NodeBuilder& builder) {
    return [attack = ChooseAttack(builder.Ship, record.NotMoving)](Context& context) {
        AttackState best = AttackState::Failed;
        for (const auto& target : context.SecondaryTargets())
            best = std::max(best, attack(context.Ship, target.get(), context.SelectedWeapons(), context.Controls));
        return ToNodeState(best);
    };
}

Node Create(const BehaviorTreeNode_AttackTurretTargets&, NodeBuilder&) {
    return
        [](Context& context) { return AttackTurretTargets(context.Ship, context.SelectedWeapons(), context.Controls); };
}

Node Create(const BehaviorTreeNode_SustainAim&, NodeBuilder&) {
    return [](Context& context) {
        for (const auto& weapon : context.SelectedWeapons()) {
            const auto point = NeedsSustainedAim(weapon) ? FindAimPoint(weapon.Weapon(), context) : std::nullopt;
            if (!point) continue;
            context.Controls.SetCourse(weapon.Platform().OptimalShipCourse(*point));
            return Running;
        }
        return Failure;
    };
}

// It holds the triggers and reserves the energy that a full charge still needs. An attack node lets them go.
Node Create(const BehaviorTreeNode_ChargeWeapons&, NodeBuilder& builder) {
    return WithWeapons(builder.Weapons.With(WeaponType::RequiredCharging), [](const auto& weapons, Context& context) {
        NodeState state = Failure;
        for (const WeaponWrapper& weapon : weapons) {
            const float power = weapon.Weapon().PowerLevel();
            const float needed = (1 - power) * weapon.Info().EnergyCost();
            if (context.EnergyLevel() < needed && context.EnergyLevelPercentage() < FullEnergy) continue;

            context.Controls.ActivateSystem(weapon.SystemId());
            if (power < 1) {
                context.LockedEnergy += needed;
                state = Running;
            } else if (state == Failure) {
                state = Success;
            }
        }
        return state;
    });
}

// It holds the trigger of a guided shot for as long as the shot comes closer to a target.
Node Create(const BehaviorTreeNode_TrackControllableAmmo&, NodeBuilder& builder) {
    return WithWeapons(builder.Weapons.Where(HasControllableAmmo), [](const auto& weapons, Context& context) {
        NodeState state = Failure;
        for (const WeaponWrapper& weapon : weapons) {
            const Unit* bullet = weapon.Weapon().ActiveBullet();
            if (!weapon.Weapon().Active || !IsActive(bullet) || !IsClosingOnAnyTarget(bullet->Body(), context))
                continue;
            context.Controls.ActivateSystem(weapon.SystemId());
            state = Running;
        }
        return state;
    });
}

// It holds a harpoon that has caught an enemy ship, and for a moment after it has slipped off.
Node Create(const BehaviorTreeNode_HoldHarpoon&, NodeBuilder& builder) {
    auto hold = [timeLeft = 0.0f](const ShipWeaponList& weapons, Context& context) mutable {
        bool isHolding = false;
        for (const auto& weapon : weapons) {
            const Unit* bullet = weapon.Weapon().ActiveBullet();
            if (!bullet) continue;

            const Unit* caught = bullet->Collider() ? bullet->Collider()->ActiveTrigger() : nullptr;
            if (caught && (!caught->Is(UnitClass::Ship) || IsAlly(*caught, context.Ship))) continue;
            timeLeft = caught ? HarpoonReleaseDelay : timeLeft - context.DeltaTime;
            if (timeLeft < 0) continue;

            context.Controls.ActivateSystem(weapon.SystemId());
            isHolding = true;
        }
        return isHolding;
    };
    return WithWeapons(builder.Weapons.With(AiBulletBehavior::Harpoon), hold);
}

Node Create(const BehaviorTreeNode_UseRecoil&, NodeBuilder& builder) {
    return WithWeapons(builder.Weapons.Where(&WeaponWrapper::HasHighRecoil), [](const auto& weapons, Context& context) {
        for (const WeaponWrapper& weapon : weapons) context.Controls.ActivateSystem(weapon.SystemId());
        return Running;
    });
}

Node Create(const BehaviorTreeNode_ActivateDevice& record, NodeBuilder& builder) {
    auto devices = builder.Ship.Systems().FindAll<Device>(
        [&](const Device& device) { return device.DeviceClass() == record.DeviceClass && !device.IsAutomatic(); });
    if (devices.empty()) return Failure;

    return [devices = std::move(devices)](Context& context) {
        bool isActivated = false;
        for (const int index : devices) {
            if (!context.Ship.Systems()[index].CanBeActivated()) continue;
            context.Controls.ActivateSystem(index);
            isActivated = true;
        }
        return isActivated;
    };
}

Node Create(const BehaviorTreeNode_DefendWithFronalShield&, NodeBuilder& builder) {
    const int shield = FindFirstDevice(builder.Ship.Systems(), DeviceClass::PartialShield);
    if (shield < 0) return Failure;

    return [shield](Context& context) {
        if (context.Threats().empty()) return Failure;

        Vector2 direction;
        for (const auto& threat : context.Threats()) direction += Normalized(OffsetTo(context.Ship, *threat));
        const float course = Angle(direction);
        context.Controls.SetCourse(course);
        if (CourseError(context.Ship, course) < FrontalShieldArc) context.Controls.ActivateSystem(shield);
        return Running;
    };
}

Node Create(const BehaviorTreeNode_DetonateShip& record, NodeBuilder& builder) {
    const int detonator = builder.Ship.Systems().FindFirst<DetonatorDevice>();
    const float countdown = detonator < 0 ? 0 : builder.Ship.Systems().As<DetonatorDevice>(detonator)->ActivationTime();

    return [&record, detonator, countdown](Context& context) {
        if (detonator < 0) return Failure;
        const auto& target = context.TargetShip;
        if (record.InAttackRange && !(target && WillTouch(context.Ship.Body(), target->Body(), countdown)))
            return Failure;
        context.Controls.ActivateSystem(detonator);
        return Success;
    };
}

// It runs until every drone and every clone is out, and fails for a ship that has none left.
Node Create(const BehaviorTreeNode_SpawnDrones&, NodeBuilder& builder) {
    const auto& systems = builder.Ship.Systems();
    const auto isManual = [](const System& system) { return !system.IsAutomatic(); };

    return [&systems, bays = systems.FindAll<DroneBay>(isManual),
            cloningDevices = systems.FindAll<CloningDevice>(isManual)](Context& context) {
        int waiting = 0;
        int flying = 0;
        for (const int index : bays) {
            context.Controls.ActivateSystem(index);
            const auto& bay = *systems.As<DroneBay>(index);
            waiting += bay.DronesInHangar();
            flying += bay.ActiveDrones();
        }
        for (const int index : cloningDevices) {
            context.Controls.ActivateSystem(index);
            ++(IsActive(systems.As<CloningDevice>(index)->Clone()) ? flying : waiting);
        }
        return waiting > 0 ? Running : SuccessIf(flying > 0);
    };
}

// Once the energy has fallen below the lower level, it fails until the upper one is reached.
Node Create(const BehaviorTreeNode_RechargeEnergy& record, NodeBuilder&) {
    return [&record](Context& context) {
        const float needed = context.RestoringEnergy ? record.RestoreUntil : record.FailIfLess;
        context.RestoringEnergy = context.EnergyLevelPercentage() < needed;
        return !context.RestoringEnergy;
    };
}

// A drone without an owner is on nobody's side.
Node Create(const BehaviorTreeNode_GoBerserk&, NodeBuilder&) {
    return [](Context& context) { return context.IsDrone() && context.Mothership() && context.SetMothership(nullptr); };
}

Node Create(const BehaviorTreeNode_MakeTargetMothership&, NodeBuilder&) {
    return [](Context& context) {
        Ship* target = context.TargetShip.get();
        return target != context.Mothership() && context.SetMothership(target) && IsActive(target);
    };
}

Node Create(const BehaviorTreeNode_Vanish&, NodeBuilder&) {
    return [](Context& context) {
        context.Ship.Vanish();
        return Success;
    };
}

} // namespace Combat::BehaviorTree
