#include "editor/panels/SatellitesPanel.h"

#include "common/values/Money.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

namespace ShipEditor {

SatellitesPanel::SatellitesPanel(Engine::Form& form, std::string_view name, Engine::Context& context)
    : EditorPanel(form, name, context) {
    _remove.OnClick = [this] { _editor.RemoveSatellite(Location); };
    RefreshOn(_editor.Events().ShipChanged, _editor.Events().SatelliteChanged);
}

void SatellitesPanel::Refresh() {
    _title.Set(Texts().GetString(Location == SatelliteLocation::Left ? "$GroupLeftSatellite" : "$GroupRightSatellite"));
    _remove.SetActive(_editor.HasSatellite(Location));

    const auto& stock = _editor.Inventory();
    const auto& checker = _editor.CompatibilityChecker();
    const auto showBuild = [&](Row& row, const std::shared_ptr<Constructor::CommonSatellite>& build) {
        row.Show(build->Information(), Texts().Localize(build->Name()), checker.IsCompatible(build->Information()));
        row.Quantity.Set("");
        row.Button.OnClick = [this, build] { _editor.InstallSatellite(Location, build); };
    };
    const auto showHull = [&](Row& row, const GameDatabase::Satellite* hull) {
        row.Show(*hull, Texts().GetString(hull->Name), checker.IsCompatible(*hull));
        row.Quantity.Set("×" + Common::Money(stock.GetQuantity(*hull)).ToString());
        row.Button.OnClick = [this, hull] { _editor.TryInstallSatellite(Location, hull); };
    };

    const auto builds = stock.SatelliteBuilds();
    const int count = builds.empty() ? _list.Show(stock.Satellites(), showHull) : _list.Show(builds, showBuild);
    _noItems.SetActive(count == 0);
}

void SatellitesPanel::Row::Show(const GameDatabase::Satellite& satellite, const std::string& name,
                                bool canBeInstalled) {
    Icon.Set(Resources().GetSprite(satellite.ModelImage));
    Icon.SetTint(canBeInstalled ? Common::Color() : Common::Color{0.5f, 0.5f, 0.5f});
    Title.Set(name);
    Button.SetInteractable(canBeInstalled);
    if (!canBeInstalled) return Details.Set(Texts().GetString("$EditorSatelliteTooLarge"));

    auto weapons = satellite.Barrels.empty() ? "-" : satellite.Barrels[0].WeaponClass;
    if (weapons.empty()) weapons = Texts().GetString("$GroupAll");
    Details.Set(Texts().GetString("$CellsTaken", satellite.Layout.CellCount()) + " · " +
                Texts().GetString("$GroupWeapon") + ": " + weapons);
}

} // namespace ShipEditor
