#include "editor/panels/ShipStatsPanel.h"

#include "database/Database.h"
#include "editor/stats/ShipStatLines.h"

namespace ShipEditor {

ShipStatsPanel::ShipStatsPanel(Engine::Form& form, std::string_view name, Engine::Context& context)
    : EditorPanel(form, name, context),
      _database(context) {
    _expand.OnClick = [this] { ShowFullStats(true); };
    _collapse.OnClick = [this] { ShowFullStats(false); };

    const auto& events = _editor.Events();
    RefreshOn(events.ComponentAdded, events.ComponentRemoved, events.MultipleComponentsChanged, events.ShipChanged);
}

void ShipStatsPanel::ShowFullStats(bool show) {
    _full.SetActive(show);
    _mini.SetActive(!show);
}

void ShipStatsPanel::Refresh() {
    ++_timesCalculated;
    const ShipStatLines lines(CalculateStats(_editor, _database.Settings<GameDatabase::ShipSettings>()));
    for (std::size_t i = 0; i < _summary.size(); ++i) {
        _summary[i].SetActive(i < lines.Summary.size());
        if (_summary[i].IsActive()) _summary[i].Show(lines.Summary[i]);
    }
    _hull.Show(lines.Hull);
    _power.Show(lines.Power);
    _weapons.Show(lines.Weapons);
    _drones.Show(lines.Drones);
    _resistances.Show(lines.Resistances);
}

void ShipStatsPanel::SummaryItem::Show(const StatLine& line) {
    StatRow::Show(line);
    _icon.SetActive(!line.IsFault);
    _warning.SetActive(line.IsFault);
}

} // namespace ShipEditor
