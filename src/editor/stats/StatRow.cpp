#include "editor/stats/StatRow.h"

#include "gui/UiTheme.h"
#include "services/text/Localization.h"

namespace ShipEditor {

void StatRow::Show(const StatLine& line) {
    _label.Set(Texts().GetString(line.Key));
    _value.Set(line.Value);
    _value.SetTint(Theme().GetColor(line.IsFault ? "WarningButton" : "Text"));
}

} // namespace ShipEditor
