#pragma once

#include "engine/controls/layout/Groups.h"
#include "screens/stars/StarPanel.h"

#include <string>

namespace Game {
struct OpenShopSignal;
}
namespace Player {
class InventoryFactory;
}
namespace Quests {
struct QuestEventSignal;
class QuestManager;
} // namespace Quests
namespace Services {
class Localization;
}

namespace Screens {

// A star base: who holds it, how strong it is, and the services that the player's reputation has earned.
class FactionPanel : public StarPanel {
public:
    explicit FactionPanel(Engine::Context& context);

private:
    void Refresh() override;
    void Activated(bool isActive) override;
    std::string DescribeNextService(int openServices) const; // It is empty once all of them are open.
    bool MissionsAvailable() const;
    void TakeMission();
    void OpenStore();

    const Services::Localization& _localization;
    const Player::InventoryFactory& _inventories;
    const Quests::QuestManager& _quests;
    Quests::QuestEventSignal& _questEvents;
    Game::OpenShopSignal& _openShop;
    Common::Subscription _questsChanged;

    Text _factionName{*this, "FactionName"};
    Engine::Row _reputationPanel{*this, "ReputationPanel"};
    Text _reputation{*this, "Reputation"};
    Engine::Row _powerPanel{*this, "PowerPanel"};
    Text _power{*this, "Power"};
    Text _captureDescription{*this, "CaptureDescription"};
    Text _nextService{*this, "NextService"};
    Text _owned{*this, "Owned"};
    Button _capture{*this, "Capture"};
    Button _mission{*this, "Mission"};
    Button _shop{*this, "Shop"};
    Button _craft{*this, "Craft"};
    Button _shipyard{*this, "Shipyard"};
};

} // namespace Screens
