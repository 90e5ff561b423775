#pragma once

#include "common/Trace.h"
#include "engine/controls/layout/Groups.h"
#include "screens/quests/EnemyFleetPanel.h"
#include "screens/stars/StarPanel.h"
#include "world/battle/fleets/Fleet.h"
#include "world/encounters/fights/Boss.h"
#include "world/encounters/fights/Ruins.h"

#include <string>
#include <type_traits>

namespace Screens {

// Offers the fight with a star's boss or for its ruins, or says that it has been won.
template <class Content> class FightPanel : public StarPanel {
public:
    explicit FightPanel(Engine::Context& context) : StarPanel(context) {
        _start.OnClick = [this] {
            Common::Trace::Log(std::string(IsBoss ? "Boss" : "Ruins") + "PanelViewModel.StartButtonClicked");
            Here<Content>().Attack();
        };
    }

private:
    void Refresh() override;

    static constexpr bool IsBoss = std::is_same_v<Content, Galaxy::Boss>;

    Text _completed{*this, "Completed"};
    Engine::Column _notCompleted{*this, "NotCompleted"};
    EnemyFleetPanel _guards{*this, "Guards"};
    Button _start{*this, "Start"};
};

template <class Content> void FightPanel<Content>::Refresh() {
    const bool isDefeated = Here<Content>().IsDefeated();
    _completed.SetActive(isDefeated);
    _notCompleted.SetActive(!isDefeated);
    if (!isDefeated) _guards.Show(Here<Content>().CreateFleet(), PlayerPower());
}

} // namespace Screens
