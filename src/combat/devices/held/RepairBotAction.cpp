/*
 * Keeps a bot for the device and replaces it when it is gone. `Invoke` must come before `Update`,
 * because it makes the first bot. An inactive bot is replaced at once if the device is on, while a
 * destroyed one is replaced when the respawn time has run out.
 */
#include "combat/devices/held/RepairBotAction.h"

#include "combat/devices/Device.h"
#include "combat/objects/companions/AuxiliaryUnit.h"

namespace Combat {

RepairBotAction::RepairBotAction(Device& device, float respawnTime, AuxiliaryUnitAction::CreateUnit createBot)
    : Trigger(ConditionType::OnActivate | ConditionType::OnDeactivate),
      _device(device),
      _respawnTime(respawnTime),
      _createBot(std::move(createBot)) {}

RepairBotAction::~RepairBotAction() {
    if (_bot) _bot->Vanish();
}

bool RepairBotAction::Invoke(ConditionType condition) {
    _isActive = !Contains(condition, ConditionType::OnDeactivate);
    if (!_bot) CreateBot();
    _bot->SetEnabled(_isActive);
    return _isActive;
}

bool RepairBotAction::Update(float elapsedTime) {
    if (_bot->State() == UnitState::Inactive) {
        if (!_isActive) return false;
        CreateBot();
    } else if (_bot->State() == UnitState::Destroyed) {
        _device.Enabled = false;
        // The countdown doesn't look at `_isActive`, and a bot made while that is false starts
        // disabled.
        _timeToRespawn -= elapsedTime;
        if (_timeToRespawn <= 0) CreateBot();
    }
    return true;
}

void RepairBotAction::CreateBot() {
    _bot = _createBot();
    _bot->SetEnabled(_isActive);
    _device.Enabled = true;
    _timeToRespawn = _respawnTime;
}

} // namespace Combat
