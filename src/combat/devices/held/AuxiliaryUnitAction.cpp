/*
 * Passes the device's switching on to the unit, and the unit's failure back to the device. The
 * unit is made once: after its destruction the pointer stays set, so `Invoke` neither replaces nor
 * enables it.
 */
#include "combat/devices/held/AuxiliaryUnitAction.h"

#include "combat/devices/Device.h"
#include "combat/objects/companions/AuxiliaryUnit.h"

namespace Combat {

AuxiliaryUnitAction::AuxiliaryUnitAction(Device& device, std::shared_ptr<AuxiliaryUnit> unit)
    : AuxiliaryUnitAction(device, CreateUnit()) {
    // The empty `CreateUnit` is never called, because `_unit` is set from here on. The unit must
    // not be null.
    _unit = std::move(unit);
    _unit->SetEnabled(false);
}

AuxiliaryUnitAction::AuxiliaryUnitAction(Device& device, CreateUnit createUnit)
    : Trigger(ConditionType::OnActivate | ConditionType::OnDeactivate),
      _device(device),
      _createUnit(std::move(createUnit)) {}

AuxiliaryUnitAction::~AuxiliaryUnitAction() {
    if (IsActive(_unit)) _unit->Destroy();
}

bool AuxiliaryUnitAction::Invoke(ConditionType condition) {
    const bool isOn = !Contains(condition, ConditionType::OnDeactivate);
    if (isOn && !_unit) _unit = _createUnit();
    if (IsActive(_unit)) _unit->SetEnabled(isOn);
    return isOn;
}

bool AuxiliaryUnitAction::Update(float) {
    if (IsActive(_unit) && _unit->Enabled()) return true;
    _device.Deactivate();
    return false;
}

} // namespace Combat
