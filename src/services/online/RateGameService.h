#pragma once

#include "engine/Context.h"
#include "engine/platform/Platform.h"
#include "services/GameSettings.h"

namespace Services {

// Takes the player to the game's page in the store. The address is a setting, such as "market://details?id=…" on
// Android or "itms-apps://…" on iOS. Without one the game can't be rated.
class RateGameService : public Engine::Service {
public:
    explicit RateGameService(Engine::Context& context) : _settings(context) {}

    bool CanRateGame() const { return !_settings.StorePage.Get().empty(); }
    void RateGame() const {
        if (CanRateGame()) Engine::OpenUrl(_settings.StorePage);
    }

private:
    const GameSettings& _settings;
};

} // namespace Services
