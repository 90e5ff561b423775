#include "screens/stars/FactionPanel.h"

#include "common/Trace.h"
#include "database/records/Factions.h"
#include "services/text/Localization.h"
#include "world/encounters/StarBase.h"
#include "world/galaxy/regions/Region.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/quests/QuestManager.h"
#include "world/states/CampaignSignals.h"

#include <algorithm>
#include <iterator>
#include <string>

namespace Screens {
FactionPanel::FactionPanel(Engine::Context& context)
    : StarPanel(context),
      _localization(context),
      _inventories(context),
      _quests(context),
      _questEvents(context),
      _openShop(context) {
    _mission.OnClick = [this] { TakeMission(); };
    _shop.OnClick = [this] { OpenStore(); };
    _capture.OnClick = [this] {
        Common::Trace::Log("FactionPanelViewModel.CaptureBase");
        Here<Galaxy::StarBase>().Attack();
    };
    // A mission that is declined ends only after its dialog has closed.
    _questsChanged = context.Get<Quests::QuestListChangedSignal>().Subscribe([this] {
        if (IsVisible()) Refresh();
    });
}

void FactionPanel::Refresh() {
    const auto& region = CurrentStar().Region();
    const auto& faction = region.Faction();
    _factionName.Set(_localization.GetString(faction.Name));
    _factionName.SetTint(faction.Color);

    const int reputation = region.PlayerReputation();
    _reputation.Set((reputation > 0 ? "+" : "") + std::to_string(reputation));
    _power.Set(std::to_string(region.BaseDefensePower()) + "%");

    const bool isCaptured = region.IsCaptured();
    _factionName.SetActive(!isCaptured);
    _reputationPanel.SetActive(!isCaptured && !faction.NoMissions);
    _powerPanel.SetActive(!isCaptured);
    _captureDescription.SetActive(!isCaptured && region.Size() > 0); // Without territory, no fleets are left to beat.
    _capture.SetActive(!isCaptured);
    _mission.SetActive(!isCaptured && MissionsAvailable());
    const int services = region.OpenServices();
    _shop.SetActive(services > 0);
    _craft.SetActive(services > 1);
    _shipyard.SetActive(services > 2);

    const auto nextService = faction.NoMissions ? "" : DescribeNextService(services);
    _nextService.Set(nextService);
    _nextService.SetActive(!nextService.empty());
    _owned.SetActive(isCaptured);
}

std::string FactionPanel::DescribeNextService(int openServices) const {
    constexpr const char* Texts[] = {"$BaseMarketOpens", "$BaseWorkshopOpens", "$BaseShipyardOpens"};
    if (openServices == std::ssize(Texts)) return "";
    return _localization.GetString(Texts[openServices], Galaxy::Region::ReputationForServices[openServices]);
}

// A quest's dialog over the panel may have changed all of it.
void FactionPanel::Activated(bool isActive) {
    if (isActive) Refresh();
}

bool FactionPanel::MissionsAvailable() const {
    const auto star = CurrentStar();
    if (star.Region().Faction().NoMissions) return false;
    return std::ranges::none_of(_quests.Quests(),
                                [&](const auto& quest) { return quest->IsFactionMission(star.Id()); });
}

void FactionPanel::TakeMission() {
    _mission.SetActive(false);
    _questEvents.Fire({Quests::QuestEventType::FactionMissionAccepted, CurrentStar().Region().HomeStar()});
}

void FactionPanel::OpenStore() {
    _openShop.Fire(_inventories.CreateFactionInventory(CurrentStar().Region()), _inventories.CreatePlayerInventory());
}

} // namespace Screens
