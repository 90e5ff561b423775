#pragma once

#include "engine/controls/interactive/TextField.h"
#include "engine/controls/scrolling/List.h"
#include "gui/windows/Screen.h"
#include "screens/starmap/PlanetItem.h"
#include "screens/starmap/StarSystemObjectItem.h"
#include "world/galaxy/Planet.h"

namespace Galaxy {
class StarSystem;
}
namespace Player {
class MotherShip;
}
namespace Services {
class Messenger;
class ResourceLocator;
} // namespace Services

namespace Screens {

// The star at which the mother ship lies: its name, its faction, its objects and planets, and the player's bookmark.
class InformationPanel : public Gui::Screen {
public:
    explicit InformationPanel(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs&) override { Refresh(); }
    void Activated(bool isActive) override;
    void Tick(float elapsedTime) override;

private:
    void Refresh();
    void OnBookmarkChanged(const std::string& text);
    bool MayApproach() const;

    const Player::MotherShip& _motherShip;
    const Galaxy::Encounters& _encounters;
    const Galaxy::StarSystem& _system;
    const Galaxy::Planet::Factory& _planetFactory;
    const Game::RandomGenerator& _random;
    const Services::Localization& _localization;
    Services::ResourceLocator& _resources;
    Services::Messenger& _messenger;

    int _starId = 0;
    bool _isWritingBookmark = false;
    Common::Subscription _starChanged;

    Text _name{*this, "StarName"};
    Text _level{*this, "StarLevel"};
    Engine::Row _faction{*this, "Faction"};
    Picture _factionCrest{*this, "FactionCrest"};
    Text _factionName{*this, "FactionName"};
    Engine::TextField _bookmark{*this, "Bookmark"};
    Engine::List<StarSystemObjectItem> _objects{*this, "Objects"};
    Engine::List<PlanetItem> _planets{*this, "Planets"};
};

} // namespace Screens
