#pragma once

#include "combat/devices/held/AuxiliaryUnitAction.h"

namespace Combat {

// Sends a repair bot out while its device is on. When the bot is shot down, the device is disabled until there is a new
// one.
class RepairBotAction : public Trigger {
public:
    RepairBotAction(Device& device, float respawnTime, AuxiliaryUnitAction::CreateUnit createBot);
    ~RepairBotAction() override;

    bool Invoke(ConditionType condition) override;
    bool Update(float elapsedTime) override;

private:
    void CreateBot();

    Device& _device;
    const float _respawnTime;
    AuxiliaryUnitAction::CreateUnit _createBot;
    std::shared_ptr<AuxiliaryUnit> _bot;
    float _timeToRespawn = _respawnTime;
    bool _isActive = false;
};

} // namespace Combat
