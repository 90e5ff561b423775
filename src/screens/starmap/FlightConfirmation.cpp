#include "screens/starmap/FlightConfirmation.h"

#include "gui/Interface.h"
#include "services/text/Localization.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

using Services::EventType;

namespace Screens {

constexpr int NoFocus = -1;

FlightConfirmation::FlightConfirmation(Engine::Context& context)
    : Screen(context),
      _motherShip(context),
      _resources(context),
      _starMap(context),
      _interface(context),
      _localization(context),
      _messenger(context) {}

void FlightConfirmation::Opened(const Gui::WindowArgs& args) {
    const auto star = _starMap.GetStarById(args.Get<int>(0));
    const int fuel = _motherShip.CalculateRequiredFuel(_motherShip.Position(), star.Id());
    const bool isEnough = _resources.Fuel() >= fuel;
    const auto color = _interface.Theme().GetColor(isEnough ? "Text" : "ErrorText");

    _destination.Set(_localization.GetString("$MapFlyTo", star.HasBookmark() ? star.Bookmark() : star.Name()));
    _level.Set(_localization.GetString("$MapStarLevel", star.Level()));
    _fuelLabel.Set(_localization.GetString(isEnough ? "$MapFuelNeeded" : "$MapNotEnoughFuel"));
    _fuel.Set(std::to_string(fuel));
    _fuel.SetTint(color);
    _fuelIcon.SetTint(color);
    _confirm.SetInteractable(isEnough);
    if (IsVisible()) _messenger.Broadcast<EventType::FocusedPositionChanged>(star.Id());
}

// This comes before the answer is reported, and so before a flight takes the focus over.
void FlightConfirmation::Activated(bool) {
    if (!IsVisible()) _messenger.Broadcast<EventType::FocusedPositionChanged>(NoFocus);
}

} // namespace Screens
