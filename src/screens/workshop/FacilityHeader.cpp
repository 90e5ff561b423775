#include "screens/workshop/FacilityHeader.h"

#include "gui/FactionCrest.h"
#include "gui/windows/Window.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "session/Signals.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/MotherShip.h"
#include "world/player/workshop/Workshop.h"

#include <algorithm>

namespace Screens {

namespace {

constexpr int LowestLevelAtAStar = 5;

} // namespace

FacilityHeader::FacilityHeader(Form& form, std::string_view name, Engine::Context& context)
    : Widget(form, name),
      _motherShip(context),
      _workshop(context) {
    const auto update = [this](auto...) {
        if (IsShown()) UpdateResources();
    };
    _subscriptions += context.Get<Session::MoneyValueChangedSignal>().Subscribe(update);
    _subscriptions += context.Get<Session::StarsValueChangedSignal>().Subscribe(update);
    _subscriptions += context.Get<Services::Messenger>().AddListener<Services::EventType::TechPointsChanged>(update);
}

void FacilityHeader::Open(const Gui::WindowArgs& args) {
    if (args.Count() > 1) {
        _facility = {args.Get<const GameDatabase::Faction*>(0), args.Get<int>(1)};
    } else {
        const auto star = _motherShip.CurrentStar();
        _facility = {&star.Region().Faction(), std::max(star.Level(), LowestLevelAtAStar)};
    }

    const auto& faction = *_facility.Faction;
    _factionIcon.Set(Resources().GetSprite(Gui::FactionCrest(faction)));
    _factionText.Set(Texts().GetString(faction.Name));
    _level.Set(Texts().GetString("$WorkshopLevel", _facility.Level));
    _factionIcon.SetTint(faction.Color);
    _factionText.SetTint(faction.Color);
    ShowPointsOf(faction);
}

void FacilityHeader::ShowPointsOf(const GameDatabase::Faction& faction) {
    _researcher = &faction;
    _techsIcon.SetTint(faction.Color);
    _techs.SetTint(faction.Color);
    UpdateResources();
}

void FacilityHeader::UpdateResources() {
    const auto funds = _workshop.Funds(*_researcher);
    _credits.Set(funds.Credits.ToString());
    _stars.Set(funds.Stars.ToString());
    _techs.Set(Common::Money(funds.Techs).ToString());
}

} // namespace Screens
