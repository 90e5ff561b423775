#pragma once

#include "common/values/ResourceIds.h"
#include "database/Enums.h"
#include "world/encounters/QuestEvent.h"
#include "world/quests/enemies/QuestEnemyData.h"
#include "world/quests/loot/Loot.h"
#include "world/quests/requirements/Requirement.h"

#include <string>
#include <vector>

namespace Quests {

enum class Severity { Danger, Warning, Info };
enum class Defenders { None, Occupants, StarBase };

// One answer that a dialog offers.
struct UserAction {
    QuestEvent Event;
    std::string Text; // a key
    Requirement Requirements;
    Quests::Severity Severity = Quests::Severity::Info;
    Common::SpriteId Icon = {}; // of what it leads to

    void Invoke(QuestEventSignal& events) const { events.Fire(Event); }
};

// What a quest says to the player, and what the player may answer. It is the one argument of the event dialog.
struct UserInteraction {
    std::string Message;       // a key, or a text with keys
    std::string CharacterName; // empty when nobody speaks
    Common::SpriteId CharacterAvatar;
    GameDatabase::RequiredViewMode RequiredView = GameDatabase::RequiredViewMode::Any;
    std::vector<UserAction> Actions;
    Quests::Loot Loot;
    QuestEnemyData EnemyData;
    Quests::Defenders Defenders = Defenders::None; // of the star, whom the player may fight if there is no other enemy

    // The window that shows it. The small one leaves the star system in sight.
    const char* WindowName() const {
        return RequiredView == GameDatabase::RequiredViewMode::StarSystem ? "MiniEventDialog" : "EventDialog";
    }
};

} // namespace Quests
