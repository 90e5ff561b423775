#include "world/states/StarMapState.h"

#include "session/SessionData.h"
#include "world/battle/model/CombatModel.h"
#include "world/encounters/Occupants.h"
#include "world/encounters/StarBase.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/MotherShip.h"
#include "world/quests/enemies/QuestCombatModelFactory.h"
#include "world/quests/loot/Loot.h"
#include "world/quests/QuestManager.h"
#include "world/states/GameStates.h"

#include <algorithm>
#include <limits>

using GameDatabase::Faction;
using Quests::QuestEvent;

namespace Game {
namespace {

int Changed(int current, int value, bool additive) {
    using Limits = std::numeric_limits<int>;
    const std::int64_t sum = std::int64_t(value) + (additive ? current : 0);
    return static_cast<int>(std::clamp<std::int64_t>(sum, Limits::min(), Limits::max()));
}

} // namespace

void StarMapState::ShowUiDialog(const Quests::UserInteraction& interaction) {
    LoadStateAdditive(_states.CreateQuestState(interaction));
}

void StarMapState::StartCombat(const Quests::QuestEnemyData& enemy, const Quests::Loot& specialLoot) {
    StartQuestBattle(_questBattles.CreateCombatModel(enemy, specialLoot));
}

void StarMapState::AttackStarbase(int starId) {
    StartQuestBattle(Galaxy::StarBase(starId, _encounters).CreateCombatModel());
}

void StarMapState::AttackOccupants(int starId) {
    const Galaxy::Occupants occupants(starId, _encounters);
    StartQuestBattle(occupants.IsExists() ? occupants.CreateCombatModel() : nullptr);
}

// Without a model there is nobody left to fight, which counts as a victory. Otherwise the quest would wait for ever.
void StarMapState::StartQuestBattle(std::shared_ptr<CombatModel> model) {
    if (!model) return _questEvents.Fire(QuestEvent::CombatCompleted(true));

    StartBattle(std::move(model), [&events = _questEvents](const CombatModel& result) {
        events.Fire(QuestEvent::CombatCompleted(result.IsVictory()));
    });
}

void StarMapState::SuppressOccupants(int starId, bool destroy) {
    Galaxy::Occupants(starId, _encounters).Suppress(destroy);
}

void StarMapState::StartTrading(const Quests::Loot& merchantItems) {
    OpenShop(_inventories.CreateQuestInventory(merchantItems.Items), _inventories.CreatePlayerInventory());
}

void StarMapState::Retreat() {
    LoadStateAdditive(_states.CreateRetreatState());
}

void StarMapState::SetCharacterRelations(int characterId, int value, bool additive) {
    auto& quests = _session->Quests;
    quests.SetCharacterRelations(characterId, Changed(quests.GetCharacterRelations(characterId), value, additive));
}

void StarMapState::SetFactionRelations(int starId, int value, bool additive) {
    auto& quests = _session->Quests;
    quests.SetFactionRelations(starId, Changed(quests.GetFactionRelations(starId), value, additive));
}

void StarMapState::SetFactionStarbasePower(int starId, int value, bool additive) {
    auto& region = _starMap.GetStarById(starId).Region();
    region.SetBaseDefensePower(Changed(region.BaseDefensePower(), value, additive));
}

void StarMapState::StartQuest(const GameDatabase::QuestModel* quest, int seed) {
    _quests.StartQuest(quest, seed);
}

void StarMapState::OpenShipyard(const Faction& faction, int level) {
    LoadStateAdditive(_states.CreateDialogState("ShipyardWindow", Gui::WindowArgs(&faction, level)));
}

void StarMapState::OpenWorkshop(const Faction& faction, int level) {
    LoadStateAdditive(_states.CreateDialogState("CraftDialog", Gui::WindowArgs(&faction, level)));
}

void StarMapState::CaptureStarBase(int starId, bool capture) {
    _starMap.GetStarById(starId).Region().SetCaptured(capture);
}

void StarMapState::ChangeFaction(int starId, const Faction& faction) {
    _starMap.GetStarById(starId).Region().SetFaction(faction);
}

} // namespace Game
