#pragma once

#include "engine/controls/scrolling/ListScrollRect.h"
#include "gui/widgets/PricePanel.h"
#include "gui/windows/Screen.h"
#include "screens/fleet/ShipListItem.h"
#include "screens/starmap/PlanetInfo.h"
#include "world/galaxy/Planet.h"

#include <memory>
#include <optional>
#include <vector>

namespace Game {
struct StartExplorationSignal;
}
namespace Player {
class MotherShip;
class PlayerFleet;
class PlayerResources;
} // namespace Player

namespace Services {
class Localization;
class ResourceLocator;
} // namespace Services

namespace Screens {

// A planet of the present system, the frigates that could land on it, and what that costs. Its argument is the planet's
// index; without one it keeps the planet that it showed last.
class PlanetPanel : public Gui::Screen {
public:
    explicit PlanetPanel(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    void ShowPlanet();
    void ListFrigates();
    void Refresh();
    void StartExploration();

    const Galaxy::Planet::Factory& _planets;
    const Game::RandomGenerator& _random;
    const Player::MotherShip& _motherShip;
    const Services::Localization& _localization;
    Services::ResourceLocator& _pictures;
    const Player::PlayerResources& _resources;
    const GameDatabase::Database& _database;
    Player::PlayerFleet& _fleet;
    Game::StartExplorationSignal& _startExploration;

    std::optional<Galaxy::Planet> _planet;
    std::vector<std::shared_ptr<Constructor::CommonShip>> _frigates;

    PlanetInfo _info{*this, "PlanetInfo"};
    Picture _factionIcon{*this, "FactionIcon"};
    Text _faction{*this, "FactionText"};
    Text _level{*this, "LevelText"};
    Text _explored{*this, "ExploredText"};
    Text _notExplored{*this, "NotExploredText"};
    Engine::LongList<ShipListItem> _shipList{*this, "Frigates"};
    Text _noFrigates{*this, "NoFrigates"};
    Text _chooseShip{*this, "ChooseShip"};
    Text _noEngine{*this, "NoEngine"};
    Text _fuel{*this, "RequiredFuel"};
    Text _notEnoughFuel{*this, "NotEnoughFuel"};
    Text _notEnoughStars{*this, "NotEnoughStars"};
    Text _landedBefore{*this, "LandedBefore"};
    Text _enemies{*this, "Enemies"};
    Gui::PricePanel _price{*this, "LandingPrice"};
    Engine::Column _landing{*this, "Landing"};
    Button _explore{*this, "Explore"};
};

} // namespace Screens
