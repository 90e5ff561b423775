#pragma once

#include "database/records/Quests.h"
#include "world/quests/QuestActionProcessor.h"
#include "world/quests/QuestManager.h"
#include "world/quests/UserInteraction.h"
#include "world/TestWorld.h"

#include <optional>
#include <string>
#include <vector>

// Stands where the star map would: it lets quests act, keeps their dialog and notes everything else that they ask for.
class QuestGame : public Quests::QuestActionProcessor {
public:
    explicit QuestGame(TestWorld& world) : Manager(world.Get<Quests::QuestManager>()), _world(world) {
        _listening = world.Get<Quests::QuestActionRequiredSignal>().Subscribe([this] {
            if (!Dialog) Manager.InvokeAction(*this);
        });
    }

    Quests::QuestManager& Manager;
    std::optional<Quests::UserInteraction> Dialog;
    std::optional<Quests::QuestEnemyData> Enemy;
    bool IsFighting = false;
    std::vector<std::string> Calls;

    void Start(int questId) {
        StartQuest(_world.Database.Find<GameDatabase::QuestModel>(questId), 0);
        _world.Tick();
    }
    void Fire(const Quests::QuestEvent& event) {
        _world.Get<Quests::QuestEventSignal>().Fire(event);
        _world.Tick();
    }
    void Answer(std::size_t button) { Fire(std::exchange(Dialog, std::nullopt).value().Actions.at(button).Event); }
    void EndBattle(bool isVictory) {
        IsFighting = false;
        Fire(Quests::QuestEvent::CombatCompleted(isVictory));
    }

    void ShowUiDialog(const Quests::UserInteraction& interaction) override { Dialog = interaction; }
    void StartCombat(const Quests::QuestEnemyData& enemy, const Quests::Loot&) override {
        Enemy = enemy;
        IsFighting = true;
    }
    void AttackStarbase(int star) override {
        IsFighting = true;
        Note("base", star);
    }
    void AttackOccupants(int star) override {
        IsFighting = true;
        Note("occupants", star);
    }
    void SuppressOccupants(int star, bool destroy) override { Note("suppress", star, destroy); }
    void StartTrading(const Quests::Loot& goods) override { Note("trade", goods.Items.size()); }
    void Retreat() override { Note("retreat"); }
    void SetCharacterRelations(int id, int value, bool additive) override { Note("character", id, value, additive); }
    void SetFactionRelations(int star, int value, bool additive) override { Note("faction", star, value, additive); }
    void SetFactionStarbasePower(int star, int value, bool additive) override { Note("power", star, value, additive); }
    void StartQuest(const GameDatabase::QuestModel* quest, int seed) override { Manager.StartQuest(quest, seed); }
    void OpenShipyard(const GameDatabase::Faction&, int level) override { Note("shipyard", level); }
    void OpenWorkshop(const GameDatabase::Faction&, int level) override { Note("workshop", level); }
    void CaptureStarBase(int star, bool capture) override { Note("capture", star, capture); }
    void ChangeFaction(int star, const GameDatabase::Faction& faction) override {
        Note("owner", star, faction.Id.Value);
    }

private:
    void Note(std::string call, auto... values) {
        ((call += " " + std::to_string(values)), ...);
        Calls.push_back(call);
    }

    TestWorld& _world;
    Common::Subscription _listening;
};
