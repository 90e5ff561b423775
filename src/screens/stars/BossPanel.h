#pragma once

#include "screens/fleet/ShipEntry.h"
#include "screens/stars/FightPanel.h"

namespace Screens {

// Offers the fight with a flagship, and shows it.
class BossPanel : public FightPanel<Galaxy::Boss> {
public:
    using FightPanel::FightPanel;

private:
    struct Portrait : ShipEntry {
        using ShipEntry::ShipEntry;
        void Show(const Constructor::CommonShip& ship) { ShowPicture(_picture, ship); }

    private:
        Engine::Picture _picture{*this, "Picture"};
    };

    void Refresh() override {
        FightPanel::Refresh();
        const auto fleet = Here<Galaxy::Boss>().CreateFleet();
        _flagship.SetActive(!fleet.Ships.empty());
        if (!fleet.Ships.empty()) _flagship.Show(*fleet.Ships.front());
    }

    Portrait _flagship{*this, "Flagship"};
};

} // namespace Screens
