#include "world/quests/QuestServices.h"

#include "world/quests/enemies/QuestCombatModelFactory.h"
#include "world/quests/loot/LootItemFactory.h"
#include "world/quests/offers/HolidayQuests.h"
#include "world/quests/QuestManager.h"
#include "world/quests/QuestSounds.h"
#include "world/quests/QuestWorld.h"

namespace Quests {

void AddQuests(Engine::Context& context) {
    context.Add<QuestActionRequiredSignal>();
    context.Add<QuestListChangedSignal>();

    context.Add<LootItemFactory>();
    context.Add<QuestCombatModelFactory>();
    context.Add<QuestWorld>();
    context.Add<QuestManager>();
    context.Add<QuestSounds>();
    // After the manager, which would take their quests for saved ones and load them again.
    context.Add<HolidayQuests>();
}

} // namespace Quests
