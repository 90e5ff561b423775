#include "screens/exploration/PlanetPanel.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipValidator.h"
#include "database/Database.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "gui/FactionCrest.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/game/RandomGenerator.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/states/CampaignSignals.h"

#include <algorithm>
#include <string>

using Galaxy::Planet;

namespace Screens {

PlanetPanel::PlanetPanel(Engine::Context& context)
    : Screen(context),
      _planets(context),
      _random(context),
      _motherShip(context),
      _localization(context),
      _pictures(context),
      _resources(context),
      _database(context),
      _fleet(context),
      _startExploration(context) {
    _explore.OnClick = [this] { StartExploration(); };
}

// Fleet and fuel may have changed while another window covered this one.
void PlanetPanel::Opened(const Gui::WindowArgs& args) {
    if (const auto* index = args.TryGet<int>(0)) _planet = _planets.Create(_motherShip.Position(), *index);
    if (!_planet) return;

    ShowPlanet();
    ListFrigates();
    Refresh();
    const auto chosen = std::ranges::find(_frigates, _fleet.ExplorationShip());
    if (chosen != _frigates.end()) _shipList.ScrollToListItem(static_cast<int>(chosen - _frigates.begin()));
}

void PlanetPanel::ShowPlanet() {
    _info.UpdatePlanet(*_planet, _random);
    _faction.Set(_localization.GetString(_planet->Faction->Name));
    _faction.SetTint(_planet->Faction->Color);
    _factionIcon.Set(_pictures.GetSprite(Gui::FactionCrest(*_planet->Faction)));
    _factionIcon.SetTint(_planet->Faction->Color);
    _level.Set(std::to_string(_planet->Level));

    const int explored = _planet->ObjectivesExplored();
    _explored.Set(_localization.GetString("$ExplorationProgress", explored * 100 / _planet->TotalObjectives));
    _explored.SetActive(explored > 0);
    _notExplored.SetActive(explored == 0);
}

void PlanetPanel::ListFrigates() {
    _frigates.clear();
    for (const auto& ship : _fleet.Ships)
        if (ship->Model().SizeClass() == GameDatabase::SizeClass::Frigate) _frigates.push_back(ship);
    std::ranges::stable_sort(_frigates, {}, [](const auto& ship) { return ship->Id().Value; });
    _noFrigates.SetActive(_frigates.empty());
    _shipList.SetActive(!_frigates.empty());
    ShipListItem::Fit(_shipList, _frigates.size());
}

void PlanetPanel::Refresh() {
    _shipList.Show(static_cast<int>(_frigates.size()), [this](ShipListItem& row, int index) {
        row.Show(_frigates.at(index));
        row.Select.SetSilently(row.Ship() == _fleet.ExplorationShip());
        if (row.Select.OnChanged) return;
        row.Select.OnChanged = [this, &row](bool) {
            _fleet.SetExplorationShip(row.Ship());
            Refresh();
        };
    });

    const auto price = _planet->LandingPrice();
    const bool canPay = price.Amount == 0 || _resources.IsEnough(price);
    const int fuel = _planet->LandingFuel();
    const bool hasFuel = _resources.Fuel() >= fuel;
    const auto& ship = _fleet.ExplorationShip();
    const bool canFly = ship && Constructor::CanFly(*ship, _database.Settings<GameDatabase::ShipSettings>());
    _fuel.Set(std::to_string(fuel));
    _notEnoughFuel.SetActive(!hasFuel);
    _chooseShip.SetActive(hasFuel && !ship);
    _noEngine.SetActive(hasFuel && ship && !canFly);
    _notEnoughStars.SetActive(hasFuel && canFly && !canPay);
    _price.Show(price, canPay);
    _price.SetActive(price.Amount > 0);
    _landedBefore.SetActive(price.Amount > 0);
    _enemies.SetActive(_planet->Type != Galaxy::PlanetType::Infected); // Larger ships guard a hive.
    _landing.SetActive(!_planet->IsFullyExplored());
    _explore.SetInteractable(canPay && hasFuel && canFly);
}

void PlanetPanel::StartExploration() {
    if (!_planet || !_fleet.ExplorationShip()) return;
    Close(Gui::WindowExitCode::Ok);
    _startExploration.Fire(*_planet);
}

} // namespace Screens
