#pragma once

#include "common/Trace.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/layout/Form.h"
#include "services/online/RateGameService.h"

namespace Screens {

// Asks a player who has come some way to rate the game, until they have followed it once.
class RatePrompt : public Engine::Form {
public:
    RatePrompt(Engine::Form& form, std::string_view name, Engine::Context& context)
        : Form(form, name),
          _store(context),
          _settings(context) {
        _rate.OnClick = [this] { Rate(); };
    }

    void Refresh(int starLevel) {
        SetActive(starLevel >= MinStarLevel && _store.CanRateGame() && !_settings.RateButtonClicked.Get());
    }

private:
    static constexpr int MinStarLevel = 10;

    void Rate() {
        _store.RateGame();
        Common::Trace::Log("RateButtonClicked");
        SetActive(false);
        _settings.RateButtonClicked = true;
    }

    const Services::RateGameService& _store;
    Services::GameSettings& _settings;
    Engine::Button _rate{*this, "Rate"};
};

} // namespace Screens
