#include "world/quests/offers/HolidayQuests.h"

#include "common/math/PcgRandom.h"
#include "world/game/time/HolidayManager.h"
#include "world/quests/QuestManager.h"

namespace Quests {

HolidayQuests::HolidayQuests(Engine::Context& context)
    : GameServiceBase(context),
      _holidays(context),
      _quests(context) {}

void HolidayQuests::OnSessionCreated() {
    Common::PcgRandom random;
    for (const auto* quest : _holidays.RunningQuests()) _quests.OfferQuest(*quest, random.Next());
}

} // namespace Quests
