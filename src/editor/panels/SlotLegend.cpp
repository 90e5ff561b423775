#include "editor/panels/SlotLegend.h"

#include "database/Database.h"
#include "editor/stats/WeaponSlotNames.h"

namespace ShipEditor {

SlotLegend::SlotLegend(Engine::Form& form, std::string_view name, Engine::Context& context)
    : EditorPanel(form, name, context),
      _database(context) {
    const auto& events = _editor.Events();
    RefreshOn(events.ShipChanged, events.SatelliteChanged);
}

void SlotLegend::Refresh() {
    _text.Set(ExplainWeaponSlots(_database, Texts(), [this](char32_t letter) { return IsOnShip(letter); }));
}

bool SlotLegend::IsOnShip(char32_t letter) const {
    for (const auto element : AllElements) {
        const auto* layout = _editor.Layout(element);
        if (!layout) continue;
        const auto& rect = layout->Rect();
        for (int i = 0; i < rect.Square(); ++i) {
            const auto* barrel = layout->BarrelAt({rect.X(i), rect.Y(i)});
            if (barrel && !barrel->WeaponClass.empty() && barrel->Accepts(letter)) return true;
        }
    }
    return false;
}

} // namespace ShipEditor
