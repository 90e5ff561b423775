#pragma once

#include "editor/panels/EditorPanel.h"
#include "editor/stats/StatRow.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/interactive/Button.h"

#include <array>

namespace ShipEditor {

// The edited ship's numbers: the four that matter most in one line, or all of them. What keeps the ship from flying is
// shown as a warning.
class ShipStatsPanel : public EditorPanel {
public:
    ShipStatsPanel(Engine::Form& form, std::string_view name, Engine::Context& context);

    void ShowFullStats(bool show);

    int TimesCalculated() const { return _timesCalculated; } // for measuring

private:
    class SummaryItem : public StatRow {
    public:
        using StatRow::StatRow;
        void Show(const StatLine& line);

    private:
        Engine::Picture _icon{*this, "Icon"};
        Engine::Picture _warning{*this, "Warning"};
    };

    void Refresh() override;

    const GameDatabase::Database& _database;
    int _timesCalculated = 0;

    Engine::Row _mini{*this, "Mini"};
    std::array<SummaryItem, 4> _summary{
        {{*this, "HitPoints"}, {*this, "Energy"}, {*this, "Velocity"}, {*this, "TurnRate"}}};
    Engine::Button _expand{*this, "ShowStats"};

    Engine::Row _full{*this, "Full"};
    StatList _hull{*this, "Hull"};
    StatList _power{*this, "Power"};
    StatList _weapons{*this, "Weapons"};
    StatList _drones{*this, "Drones"};
    StatList _resistances{*this, "Resistances"};
    Engine::Button _collapse{*this, "HideStats"};
};

} // namespace ShipEditor
