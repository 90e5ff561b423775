#pragma once

#include "combat/units/Unit.h"

namespace Combat {

// A unit that a device of its owner switches on and off. It begins switched off.
class AuxiliaryUnit : public Unit {
public:
    AuxiliaryUnit(UnitClass unitClass, Ship& owner, std::shared_ptr<Combat::Body> body,
                  std::unique_ptr<Combat::View> view);

    bool Enabled() const { return _isEnabled; }
    virtual void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }
    virtual void Destroy() { Leave(UnitState::Destroyed); }

private:
    bool _isEnabled = false;
};

} // namespace Combat
