#pragma once

#include "common/values/Price.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/PricePanel.h"

#include <optional>

namespace Player {
class PlayerResources;
class PlayerSkills;
} // namespace Player

namespace Screens {

// The player's fuel, stars and credits, as they stand in the header of a window. Its layout is "Shared/Wallet". It
// keeps itself up to date.
class Wallet : public Gui::Widget {
public:
    using Widget::Widget;

    void TakeLook(const Engine::Vocabulary& vocabulary) override;

    // Adds the balance of tokens or snowflakes, for a store that takes them. Any other currency takes it away.
    void ShowSpecialCurrency(Common::Currency currency);

protected:
    void Enabled() override { Refresh(); }
    void Tick(float) override { Refresh(); }

private:
    struct Amounts {
        int Fuel = 0;
        int FuelCapacity = 0;
        Common::Price Stars, Credits, Special;

        bool operator==(const Amounts&) const = default;
    };

    void Refresh();

    const Player::PlayerResources* _resources = nullptr;
    const Player::PlayerSkills* _skills = nullptr;
    std::optional<Common::Currency> _specialCurrency;
    std::optional<Amounts> _shown;
    Gui::PricePanel _special{*this, "Special"};
    Engine::Text _fuel{*this, "Fuel"};
    Gui::PricePanel _stars{*this, "Stars"};
    Gui::PricePanel _credits{*this, "Credits"};
};

} // namespace Screens
