/*
 * Builds loot in code and instantiates Make for the loot and quest records.
 */
#include "database/records/Quests.h"

#include "database/schema/Make.h"

namespace GameDatabase {

LootModel LootModel::Of(LootContent content) {
    LootModel model = Default<LootModel>();
    // Loot made this way shares the id -1, so the id cannot tell two of them apart.
    model.Id = -1;
    model.Loot = std::move(content);
    return model;
}

template std::shared_ptr<void> Make<LootModel>();
template std::shared_ptr<void> Make<QuestItem>();
template std::shared_ptr<void> Make<QuestModel>();

} // namespace GameDatabase
