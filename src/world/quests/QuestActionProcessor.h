#pragma once

#include "database/records/Forward.h"

namespace Quests {

struct Loot;
struct QuestEnemyData;
struct UserInteraction;

// What a quest can ask of the game. The arguments live only as long as the call.
class QuestActionProcessor {
public:
    virtual ~QuestActionProcessor() = default;

    virtual void ShowUiDialog(const UserInteraction& interaction) = 0;

    // Each of these three has to be answered with `QuestEvent::CombatCompleted`, at once or later.
    virtual void StartCombat(const QuestEnemyData& enemy, const Loot& specialLoot) = 0;
    virtual void AttackStarbase(int starId) = 0;
    virtual void AttackOccupants(int starId) = 0;

    virtual void SuppressOccupants(int starId, bool destroy) = 0;
    virtual void StartTrading(const Loot& merchantItems) = 0;
    virtual void Retreat() = 0;

    // An additive value is added to the present one, any other replaces it.
    virtual void SetCharacterRelations(int characterId, int value, bool additive) = 0;
    virtual void SetFactionRelations(int starId, int value, bool additive) = 0;
    virtual void SetFactionStarbasePower(int starId, int value, bool additive) = 0;

    virtual void StartQuest(const GameDatabase::QuestModel* quest, int seed) = 0; // A mod may name no quest.
    virtual void OpenShipyard(const GameDatabase::Faction& faction, int level) = 0;
    virtual void OpenWorkshop(const GameDatabase::Faction& faction, int level) = 0;
    virtual void CaptureStarBase(int starId, bool capture) = 0;
    virtual void ChangeFaction(int starId, const GameDatabase::Faction& faction) = 0;
};

} // namespace Quests
