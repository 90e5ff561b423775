#include "editor/panels/ShipsPanel.h"

#include "constructor/ship/ShipTools.h"
#include "gui/HullIcon.h"
#include "services/text/Localization.h"

namespace ShipEditor {

ShipsPanel::ShipsPanel(Engine::Form& form, std::string_view name, Engine::Context& context)
    : EditorPanel(form, name, context),
      _ships(_editor.Inventory().Ships()) {
    RefreshOn(_editor.Events().ShipChanged);
}

void ShipsPanel::Refresh() {
    _list.Show(static_cast<int>(_ships.size()), [this](Row& row, int index) {
        row.Show(*_ships[index]);
        row.Button.SetStrong(_ships[index].get() == &_editor.Ship());
        row.Button.OnClick = [this, index] { _editor.SelectShip(_ships[index]); };
    });
}

void ShipsPanel::Row::Show(const Constructor::CommonShip& ship) {
    const auto& hull = ship.Model().OriginalShip();
    Gui::ShowHullIcon(Icon, hull, Resources());
    Icon.SetMaterial(Engine::Material::HueShift());
    Icon.SetTint(ship.ColorScheme.HsvColor());

    Title.Set(Texts().GetString(ship.Name()));
    Details.Set(Constructor::GetClassAndLevel(ship, Texts()));
}

} // namespace ShipEditor
