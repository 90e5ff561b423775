#include "screens/starmap/StatusPanel.h"

#include "common/values/Money.h"
#include "world/game/time/HolidayManager.h"
#include "world/player/PlayerResources.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/SignalsTranslator.h"

using Services::EventType;

namespace Screens {

StatusPanel::StatusPanel(Engine::Form& form, std::string_view name, Engine::Context& context)
    : Form(form, name),
      _resources(context),
      _skills(context),
      _holidays(context) {
    auto& messenger = context.Get<Services::Messenger>();
    const auto refresh = [this](auto&&...) { Refresh(); };
    _subscriptions += messenger.AddListener<EventType::MoneyValueChanged>(refresh);
    _subscriptions += messenger.AddListener<EventType::StarsValueChanged>(refresh);
    _subscriptions += messenger.AddListener<EventType::FuelValueChanged>(refresh);
    _subscriptions += messenger.AddListener<EventType::SpecialResourcesChanged>(refresh);
}

void StatusPanel::Refresh() {
    _credits.Set(_resources.Money().ToString());
    _stars.Set(_resources.Stars().ToString());

    const int fuel = _resources.Fuel();
    _fuel.Set(Common::Money(fuel).ToString() + " / " + Common::Money(_skills.MainFuelCapacity()).ToString());
    _fuel.SetActive(fuel > 0);
    _outOfFuel.SetActive(fuel <= 0);

    _snowflakes.Set(Common::Money(_resources.Snowflakes()).ToString());
    _snowflakesPanel.SetActive(_holidays.IsChristmas());
}

} // namespace Screens
