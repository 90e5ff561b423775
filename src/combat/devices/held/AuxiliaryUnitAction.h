#pragma once

#include "combat/units/Triggers.h"

#include <functional>
#include <memory>

namespace Combat {

class AuxiliaryUnit;
class Device;

// Switches a shield or a point defence with its device, and switches the device off when that unit fails.
class AuxiliaryUnitAction : public Trigger {
public:
    using CreateUnit = std::function<std::shared_ptr<AuxiliaryUnit>()>;

    AuxiliaryUnitAction(Device& device, std::shared_ptr<AuxiliaryUnit> unit);
    AuxiliaryUnitAction(Device& device, CreateUnit createUnit); // The unit is made when it is first needed.
    ~AuxiliaryUnitAction() override;

    bool Invoke(ConditionType condition) override;
    bool Update(float elapsedTime) override;

private:
    Device& _device;
    CreateUnit _createUnit;
    std::shared_ptr<AuxiliaryUnit> _unit;
};

} // namespace Combat
