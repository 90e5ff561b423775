#include "screens/workshop/CraftPanel.h"

#include "gui/UiTheme.h"
#include "world/player/workshop/Workshop.h"

namespace Screens {

void CraftPanel::Show(const Player::Technology* technology, int workshopLevel, const Player::Workshop& workshop) {
    const bool isMade = technology && Player::Workshop::IsMadeIn(Quality, *technology);
    _requiredLevel.SetActive(isMade);
    _notAvailable.SetActive(technology && !isMade);
    _price.SetActive(isMade);
    CreateButton.SetInteractable(isMade && workshop.CanCraft(*technology, Quality, workshopLevel));
    if (!isMade) return;

    const int level = workshop.GetRequiredLevel(technology->GetWorkshopLevel(), Quality);
    _level.Set(std::to_string(level));
    _level.SetTint(Theme().GetColor(level > workshopLevel ? "WarningButton" : "BrightText"));
    const auto& faction = technology->Faction();
    _price.Show(workshop.GetPrice(*technology, Quality), workshop.Funds(faction), faction);
}

} // namespace Screens
