#include "screens/fleet/ModsPanel.h"

#include "constructor/ship/ShipModel.h"
#include "services/ResourceLocator.h"

namespace Screens {

void ModsPanel::Show(const Constructor::ShipModel& model) {
    const int count = _mods.Show(model.Modifications, [this](Mod& mod, const auto& modification) {
        mod.Icon.Set(Resources().GetSprite(GetIconId(modification.Type())));
        mod.Icon.SetTint(GetColor(modification.Type()));
    });
    SetActive(count > 0);
}

} // namespace Screens
