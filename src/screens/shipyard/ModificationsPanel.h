#pragma once

#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/widgets/PricePanel.h"
#include "screens/shipyard/RequirementLine.h"
#include "screens/shipyard/ShipyardPage.h"
#include "screens/workshop/CraftPricePanel.h"

#include <optional>

namespace Screens {

// The shipyard's page that installs a modification in one of a ship's slots, or unlocks the next slot.
class ModificationsPanel : public ShipyardPage {
public:
    ModificationsPanel(Form& form, std::string_view name, Engine::Context& context);

private:
    class ModRow : public Gui::Widget {
    public:
        void Show(const std::optional<Constructor::ShipModification>& modification); // none for a locked slot

    private:
        Engine::Picture _icon{*this, "Icon"};
        Engine::Text _description{*this, "Description"};
    };

    struct ModOffer : ModRow {
        Engine::Button Install{*this, "Install"};
        Gui::PricePanel Price{*this, "Price"};
    };

    void Begin() override;
    void Refresh() override;

    void ShowSlots();
    void ShowOffers();
    void ShowUnlockTerms();
    void AskToInstall(Constructor::ModificationType type);

    Engine::Picture _shipImage{*this, "ShipImage"};
    Engine::ToggleGroup _slotGroup{*this, "SlotGroup"};
    Engine::List<ModRow> _slots{*this, "Slots"};

    Engine::ScrollView _installPanel{*this, "InstallPanel"};
    Engine::List<ModOffer> _offers{*this, "ModsList"};

    Engine::Column _unlockPanel{*this, "UnlockPanel"};
    Engine::Text _levelCost{*this, "WarningText"};
    Engine::Row _levelChange{*this, "LevelChange"};
    Engine::Text _levelBefore{*this, "LevelBefore"};
    Engine::Text _levelAfter{*this, "LevelAfter"};
    Engine::Text _requirements{*this, "RequirementsText"};
    RequiredLevels _levels{*this, "SlotLevels"};
    CraftPricePanel _unlockPrice{*this, "UnlockPrice"};
    Engine::Button _unlock{*this, "UnlockSlot"};
};

} // namespace Screens
