#include "screens/starmap/InformationPanel.h"

#include "database/records/Factions.h"
#include "gui/FactionCrest.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/encounters/ActiveObjects.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/galaxy/regions/Region.h"
#include "world/game/RandomGenerator.h"
#include "world/player/MotherShip.h"
#include "world/starmap/MapSignals.h"
#include "world/starmap/system/StarSystem.h"

using Galaxy::StarObjectType;
using Services::EventType;

namespace Screens {

InformationPanel::InformationPanel(Engine::Context& context)
    : Screen(context),
      _motherShip(context),
      _encounters(context),
      _system(context),
      _planetFactory(context),
      _random(context),
      _localization(context),
      _resources(context),
      _messenger(context) {
    _bookmark.OnChanged = [this](const std::string& text) { OnBookmarkChanged(text); };
    _starChanged = _messenger.AddListener<EventType::StarContentChanged>([this](int starId) {
        if (IsVisible() && starId == _starId && !_isWritingBookmark) Refresh();
    });
}

// What the pointer is over in the star system lights up here, too.
void InformationPanel::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    const auto& pointed = _system.Pointed();
    for (int index = 0; auto* row : _planets.Rows()) row->Button.SetStrong(pointed && pointed->Planet == index++);
    for (auto* row : _objects.Rows()) row->Button.SetStrong(pointed && pointed->Object == row->Type());
}

// A quest's dialog over the panel may have changed the star's base.
void InformationPanel::Activated(bool isActive) {
    if (isActive) Refresh();
}

void InformationPanel::Refresh() {
    const auto star = _motherShip.CurrentStar();
    _starId = star.Id();
    _name.Set(star.Name());
    _level.Set(_localization.GetString("$MapStarLevel", star.Level()));
    _bookmark.Set(star.Bookmark());

    const auto& faction = star.Region().Faction();
    const bool hasFaction = &faction != &GameDatabase::Faction::Empty() && !star.Region().IsCaptured();
    _faction.SetActive(hasFaction);
    if (hasFaction) {
        _factionCrest.Set(_resources.GetSprite(Gui::FactionCrest(faction)));
        _factionCrest.SetTint(faction.Color);
        _factionName.Set(_localization.GetString(faction.Name));
        _factionName.SetTint(faction.Color);
    }

    _planets.Show(_planetFactory.CreatePlanets(_starId), [&](PlanetItem& row, const Galaxy::Planet& planet) {
        row.Info.UpdatePlanet(planet, _random);
        row.Button.SetActive(planet.Type != Galaxy::PlanetType::Asteroids);
        row.Button.OnClick = [this, index = planet.Index] {
            if (MayApproach()) _messenger.Broadcast<EventType::ArrivedToPlanet>(index);
        };
    });

    auto objects = star.Objects().ToList();
    std::erase_if(objects, [&](StarObjectType type) { return !Galaxy::IsActive(type, _starId, _encounters); });
    _objects.SetActive(!objects.empty());
    _objects.Show(objects, [&](StarSystemObjectItem& row, StarObjectType type) {
        row.Show(star, type, _encounters);
        row.Button.OnClick = [this, type] {
            if (MayApproach()) _messenger.Broadcast<EventType::ArrivedToObject>(type);
        };
    });
}

// A bookmark changes the star, but filling the field again for that would move the caret.
void InformationPanel::OnBookmarkChanged(const std::string& text) {
    _isWritingBookmark = true;
    _motherShip.CurrentStar().SetBookmark(text);
    _isWritingBookmark = false;
}

bool InformationPanel::MayApproach() const {
    return _starId == _motherShip.Position() && !Galaxy::Occupants(_starId, _encounters).IsAggressive();
}

} // namespace Screens
