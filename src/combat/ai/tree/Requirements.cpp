#include "combat/ai/tree/Requirements.h"

#include "combat/ai/tree/tactics/ShipQueries.h"
#include "combat/ai/tree/tactics/ShipWeaponList.h"
#include "combat/devices/DroneBay.h"
#include "combat/devices/oneshot/CloningDevice.h"
#include "combat/ships/Ship.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/records/BehaviorTrees.h"
#include "database/records/Ships.h"

#include <algorithm>

namespace Combat::BehaviorTree {
namespace {

using namespace GameDatabase;

class RequirementChecker {
public:
    RequirementChecker(const Combat::Ship& ship, const ShipWeaponList& weapons, AiDifficultyLevel level)
        : _ship(ship),
          _weapons(weapons),
          _level(level) {}

    bool Holds(const BehaviorNodeRequirement& requirement) const {
        return requirement.Form.Visit([this](const auto& form) { return Test(form); });
    }

private:
    bool Test(const BehaviorNodeRequirement_Empty&) const { return true; }
    bool Test(const BehaviorNodeRequirement_Any& list) const { return HasOutcome(list, true); }
    bool Test(const BehaviorNodeRequirement_All& list) const { return !HasOutcome(list, false); }
    bool Test(const BehaviorNodeRequirement_None& list) const { return !HasOutcome(list, true); }

    bool Test(const BehaviorNodeRequirement_AiLevel& wanted) const { return _level == wanted.DifficultyLevel; }
    bool Test(const BehaviorNodeRequirement_MinAiLevel& wanted) const { return _level >= wanted.DifficultyLevel; }

    bool Test(const BehaviorNodeRequirement_IsDrone&) const { return _ship.Is(UnitClass::Drone); }
    bool Test(const BehaviorNodeRequirement_SizeClass& wanted) const {
        return _ship.Specification().Stats.ShipModel().SizeClass == wanted.SizeClass;
    }
    bool Test(const BehaviorNodeRequirement_HasEngine&) const { return Mobility(_ship) > MinMobility; }
    bool Test(const BehaviorNodeRequirement_HasHighManeuverability& wanted) const {
        return _ship.Engine().Propulsion() > wanted.Value;
    }
    bool Test(const BehaviorNodeRequirement_HasKineticResistance& wanted) const {
        return _ship.Stats().Resistance().Kinetic >= wanted.Value;
    }
    bool Test(const BehaviorNodeRequirement_HasHighRammingDamage& wanted) const {
        return _ship.Stats().RammingDamageMultiplier >= wanted.Value;
    }

    bool Test(const BehaviorNodeRequirement_HasDevice& wanted) const {
        return std::ranges::any_of(_ship.Specification().Devices,
                                   [&](const auto& data) { return data.Device.DeviceClass == wanted.DeviceClass; });
    }
    bool Test(const BehaviorNodeRequirement_HasDrones&) const {
        return _ship.Systems().FindFirst<Combat::DroneBay>() >= 0 || _ship.Systems().FindFirst<CloningDevice>() >= 0;
    }

    bool Test(const BehaviorNodeRequirement_HasAnyWeapon&) const { return !_weapons.IsEmpty(); }
    bool Test(const BehaviorNodeRequirement_CanRepairAllies&) const { return HasWeapon(WeaponCapability::RepairAlly); }
    bool Test(const BehaviorNodeRequirement_CanRechargeAllies&) const {
        return HasWeapon(WeaponCapability::RechargeAlly);
    }
    bool Test(const BehaviorNodeRequirement_HasChargeableWeapon&) const {
        return HasWeapon(WeaponType::RequiredCharging);
    }
    bool Test(const BehaviorNodeRequirement_HasRemotelyControlledWeapon&) const {
        return HasWeapon(WeaponType::Manageable);
    }
    bool Test(const BehaviorNodeRequirement_HasHarpoon&) const { return HasWeapon(AiBulletBehavior::Harpoon); }
    bool Test(const BehaviorNodeRequirement_HasHighRecoilWeapon&) const {
        return std::ranges::any_of(_weapons, &WeaponWrapper::HasHighRecoil);
    }
    bool Test(const BehaviorNodeRequirement_HasLongRangeWeapon& wanted) const {
        return CalculateAttackRange(_ship).Max >= wanted.Range;
    }

    bool HasOutcome(const BehaviorRequirementList& list, bool outcome) const {
        return std::ranges::any_of(list.Requirements, [&](const auto& item) { return Holds(item) == outcome; });
    }
    template <class Trait> bool HasWeapon(Trait trait) const {
        return std::ranges::any_of(_weapons, [&](const WeaponWrapper& weapon) { return weapon.Has(trait); });
    }

    const Combat::Ship& _ship;
    const ShipWeaponList& _weapons;
    AiDifficultyLevel _level;
};

} // namespace

bool Meets(const GameDatabase::BehaviorNodeRequirement& requirement, const Ship& ship, const ShipWeaponList& weapons,
           GameDatabase::AiDifficultyLevel level) {
    return RequirementChecker(ship, weapons, level).Holds(requirement);
}

} // namespace Combat::BehaviorTree
