#include "common/math/Random.h"
#include "constructor/ship/CommonShip.h"
#include "database/records/All.h"
#include "services/text/Localization.h"
#include "support/TextDatabase.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/quests/enemies/QuestCombatModelFactory.h"
#include "world/quests/QuestGame.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/RequirementBuilder.h"
#include "world/states/startup/StartingNewGameState.h"

#include <gmock/gmock.h>

#include <map>
#include <set>

using namespace GameDatabase;
using namespace Quests;

namespace {

// A star near home and one far out. Missions are given only at the bases of factions.
std::vector<int> PlacesFor(StartCondition condition, TestWorld& world) {
    if (condition != StartCondition::FactionMission) return {7, 20'000};
    std::vector<int> bases;
    for (int id : {2, 500}) {
        auto& regions = world.Get<Galaxy::RegionMap>();
        while (&regions[id].Faction() == &Faction::Empty() || regions[id].Faction().NoMissions) ++id;
        bases.push_back(regions[id].HomeStar());
    }
    return bases;
}

// Every node that a record can lead to, whether or not the way is open just now.
std::vector<int> Targets(const GameDatabase::Node& record) {
    return record.Form.Visit([](const auto& node) {
        std::vector<int> targets;
        if constexpr (requires { node.Transition; }) targets = {node.Transition};
        if constexpr (requires { node.VictoryTransition; }) targets = {node.VictoryTransition, node.FailureTransition};
        if constexpr (requires { node.DefaultTransition; })
            if (node.DefaultTransition) targets.push_back(node.DefaultTransition);
        if constexpr (requires { node.Transitions; })
            for (const auto& transition : node.Transitions) targets.push_back(transition.TargetNode);
        if constexpr (requires { node.Actions; })
            for (const auto& action : node.Actions) targets.push_back(action.TargetNode);
        return targets;
    });
}

// Takes a quest up at one node, as a load would, and plays on from this choice until it ends or waits for the world.
void PlayFrom(TestWorld& world, const QuestModel& model, int node, int star, std::size_t choice) {
    QuestGame game(world);
    const auto quest = Quest::Create(model, star, node, node, world.Get<QuestWorld>());
    ASSERT_TRUE(quest);
    // Later choices are left to chance, so that a dialog which comes back is left in the end.
    Common::Random random(node);
    const auto choose = [&](std::size_t count) { return std::exchange(choice, random.Next()) % count; };
    for (int steps = 0; quest->Status() == QuestStatus::ActionRequired; ++steps) {
        ASSERT_LT(steps, 100) << "It never ends";
        ASSERT_TRUE(quest->TryInvokeAction(game));
        if (const auto enemy = std::exchange(game.Enemy, std::nullopt)) {
            EXPECT_FALSE(world.Get<QuestCombatModelFactory>().CreateEnemyFleet(*enemy).Ships.empty());
        }
        if (std::exchange(game.IsFighting, false)) {
            ASSERT_TRUE(quest->TryProcessEvent(QuestEvent::CombatCompleted(choose(2) == 0)));
        }
        if (const auto dialog = std::exchange(game.Dialog, std::nullopt)) {
            ASSERT_TRUE(quest->TryProcessEvent(dialog->Actions[choose(dialog->Actions.size())].Event));
        }
    }
    EXPECT_NE(quest->Status(), QuestStatus::Error);
    if (quest->Status() == QuestStatus::InProgress) {
        EXPECT_NE(quest->GetRequirementsText(world.Get<Services::Localization>()), "")
            << "It waits and doesn't say why";
    }
}

TEST(QuestContent, EveryAnswerOfEveryQuestLeadsOnToAnEnd) {
    TestWorld world;
    Game::SetUpNewGame(world.Context());
    for (const auto* model : world.Database.All<QuestModel>()) {
        std::map<int, std::vector<int>> targets;
        for (const auto& node : model->Nodes) targets[node.Id] = Targets(node);

        for (const auto& [node, next] : targets) {
            SCOPED_TRACE(model->Name + ", node " + std::to_string(node));
            for (std::size_t choice = 0; choice < next.size(); ++choice) {
                EXPECT_TRUE(targets.contains(next[choice]));
                // The player can afford every answer, and no sequel has begun yet.
                world.Resources.SetMoney(1'000'000);
                world.Resources.SetFuel(100);
                for (const auto* item : world.Database.All<QuestItem>()) world.Resources.AddResource(item->Id, 100);
                for (const int star : PlacesFor(model->StartCondition, world)) {
                    for (const int relations : {0, 100}) {
                        world.Session->Quests.Reset();
                        for (const auto* character : world.Database.All<Character>())
                            world.Session->Quests.SetCharacterRelations(character->Id.Value, relations);
                        PlayFrom(world, *model, node, star, choice);
                    }
                }
            }
        }
    }
}

TEST(QuestContent, TheDialogBeforeAGiftShowsIt) {
    TestWorld world;
    for (const auto* model : world.Database.All<QuestModel>()) {
        std::map<int, const GameDatabase::Node*> nodes;
        for (const auto& node : model->Nodes) nodes[node.Id] = &node;

        for (const auto& node : model->Nodes) {
            const auto* dialog = node.Form.As<Node_ShowDialog>();
            if (!dialog) continue;
            std::set<int> seen;
            for (auto next = Targets(node); !next.empty();) {
                const auto& step = *nodes.at(next.back());
                next.pop_back();
                const bool hasNews = step.Type == NodeType::ShowDialog || step.Type == NodeType::Condition;
                if (hasNews || !seen.insert(step.Id).second) continue;
                if (const auto* gift = step.Form.As<Node_ReceiveItem>()) {
                    EXPECT_EQ(gift->Loot, dialog->Loot) << model->Name << ", node " << step.Id;
                }
                for (const int target : Targets(step)) next.push_back(target);
            }
        }
    }
}

void NoteCharacters(const GameDatabase::Requirement& record, std::set<std::string>& names) {
    record.Form.Visit([&](const auto& requirement) {
        if constexpr (requires { requirement.Character; }) names.insert(requirement.Character->Name);
        if constexpr (requires { requirement.Requirements; })
            for (const auto& inner : requirement.Requirements) NoteCharacters(inner, names);
    });
}

TEST(QuestContent, RelationsThatAQuestChangesMatterToSomeQuest) {
    TestWorld world;
    std::set<std::string> changed, read;
    for (const auto* model : world.Database.All<QuestModel>()) {
        NoteCharacters(model->Requirement, read);
        for (const auto& record : model->Nodes) {
            record.Form.Visit([&](const auto& node) {
                if constexpr (requires { node.Character, node.Value; }) changed.insert(node.Character->Name);
                if constexpr (requires { node.Transitions; })
                    for (const auto& transition : node.Transitions) NoteCharacters(transition.Requirement, read);
                if constexpr (requires { node.Actions; })
                    for (const auto& action : node.Actions) NoteCharacters(action.Requirement, read);
            });
        }
    }
    EXPECT_FALSE(changed.empty());
    EXPECT_THAT(changed, testing::IsSubsetOf(read));
}

TEST(QuestContent, AFightThatIsPutOffWaitsUntilThePlayerComesBack) {
    constexpr int Origin = 0, Elsewhere = 1000;
    TestWorld world;
    const auto fly = [&](int star) {
        world.Session->StarMap.SetEnemy(star, Session::Occupant::Empty);
        world.Session->StarMap.SetPlayerPosition(star);
    };
    for (const auto* model : world.Database.All<QuestModel>())
        for (const auto& node : model->Nodes) {
            const auto* dialog = node.Form.As<Node_ShowDialog>();
            if (!dialog) continue;
            for (const auto& answer : dialog->Actions) {
                if (answer.ButtonText != "$Answer_not_yet") continue;
                SCOPED_TRACE(model->Name + ", node " + std::to_string(node.Id));
                const int pause = answer.TargetNode;
                const auto putOff = [&] { return Quest::Create(*model, Origin, 1, pause, world.Get<QuestWorld>()); };
                fly(Elsewhere);
                const auto fight = putOff()->Beacons();
                fly(fight.at(0));
                const auto quest = putOff();
                EXPECT_EQ(quest->ActiveNodeId(), pause) << "It begins again at once";
                EXPECT_EQ(quest->Beacons(), fight);
                fly(Elsewhere);
                quest->TryProcessEvent({QuestEventType::Timer});
                fly(fight.at(0));
                quest->TryProcessEvent({QuestEventType::Timer});
                EXPECT_EQ(quest->Status(), QuestStatus::ActionRequired);
            }
        }
}

TEST(QuestContent, WhoTurnsBackAtTheGuardsHasDeliveredNothing) {
    constexpr int Pilgrim = 18, WideLoad = 1203, LatePost = 1213, NoHurry = 1215, WhaleRoad = 1225;
    const std::pair<int, int> Ways[] = {{Pilgrim, 2}, {WideLoad, 10}, {LatePost, 2},
                                        {NoHurry, 2}, {NoHurry, 7},   {WhaleRoad, 2}};
    for (const auto& [id, node] : Ways) {
        SCOPED_TRACE(id);
        TestWorld world;
        const auto& model = *world.Database.Find<QuestModel>(id);
        const auto quest = Quest::Create(model, 0, 1, node, world.Get<QuestWorld>());
        const int target = quest->Beacons().at(0);
        world.Session->StarMap.SetPlayerPosition(target);
        quest->TryProcessEvent({QuestEventType::Timer});
        EXPECT_EQ(quest->ActiveNodeId(), node);
        world.Session->StarMap.SetEnemy(target, Session::Occupant::Empty);
        quest->TryProcessEvent({QuestEventType::Timer});
        EXPECT_NE(quest->ActiveNodeId(), node);
    }
}

TEST(QuestContent, EveryFactionWithTerritoryOffersTwoMissionsThatNoOtherDoes) {
    TestWorld world;
    const int base = PlacesFor(StartCondition::FactionMission, world).back();
    auto& quests = world.Get<QuestWorld>();
    std::map<const QuestModel*, std::vector<const Faction*>> givers;
    std::map<const Faction*, int> ownMissions;
    for (const auto* faction : world.Database.All<Faction>()) {
        if (faction->NoTerritories) continue;
        ownMissions[faction] = 0;
        world.Get<Galaxy::RegionMap>().GetStarRegion(base).SetFaction(*faction);
        for (const auto* model : world.Database.All<QuestModel>())
            if (model->StartCondition == StartCondition::FactionMission &&
                BuildRequirement(model->Requirement, {}, quests).CanStart(base))
                givers[model].push_back(faction);
    }
    for (const auto& [model, factions] : givers)
        if (factions.size() == 1) ++ownMissions[factions.front()];
    for (const auto& [faction, count] : ownMissions) EXPECT_GE(count, 2) << faction->Name;
}

TEST(QuestContent, TwoMissionsWellDoneOpenAWorkshopAndThreeAShipyard) {
    constexpr int ForWorkshop = 60, ForShipyard = 90;
    TestWorld world;
    for (const auto* model : world.Database.All<QuestModel>()) {
        if (model->StartCondition != StartCondition::FactionMission) continue;
        int best = 0;
        for (const auto& node : model->Nodes)
            if (const auto* change = node.Form.As<Node_ChangeFactionRelations>()) best = std::max(best, change->Value);
        EXPECT_GE(2 * best, ForWorkshop) << model->Name;
        EXPECT_GE(3 * best, ForShipyard) << model->Name;
    }
}

TEST(QuestContent, TheEnemyThatADialogShowsIsTheOneThatAttacks) {
    TestWorld world;
    const auto& quests = world.Get<QuestWorld>();
    for (const auto* fleet : world.Database.All<Fleet>()) {
        const QuestInfo quest{.Level = 30, .Seed = 5};
        const auto plan = quests.CreateEnemy(fleet, quest);
        EXPECT_EQ(plan.EnemyFleet, quests.CreateEnemy(fleet, quest).EnemyFleet);
        EXPECT_EQ(plan.EnemyLevel, std::max(0, 30 + fleet->LevelBonus));
        EXPECT_THAT(plan.EnemyFleet, testing::IsSupersetOf(fleet->SpecificShips.begin(), fleet->SpecificShips.end()));
        EXPECT_LE(plan.EnemyFleet.size(), fleet->SpecificShips.size() + (fleet->NoRandomShips ? 0 : 8));
    }
}

TEST(QuestGiver, ChoosesOnlyVisitedBasesThatThinkWellEnoughOfThePlayer) {
    TestWorld world;
    TextDatabase records({R"({"ItemType": 15, "Id": 1, "Origin": {"Type": 2, "MaxDistance": 999, "MinRelations": 10,
        "MaxRelations": 100}})"});
    const auto startStar = [&](int seed) {
        return QuestGiver(records.Find<QuestModel>(1)->Origin, world.Get<QuestWorld>()).GetStartSystem(0, seed);
    };
    const auto bases = PlacesFor(StartCondition::FactionMission, world);
    world.Session->Quests.SetFactionRelations(bases[0], 50);
    world.Session->StarMap.SetVisited(bases[1]);
    EXPECT_EQ(startStar(1), NoStar);

    world.Session->StarMap.SetVisited(bases[0]);
    for (int seed = 0; seed < 10; ++seed) EXPECT_EQ(startStar(seed), bases[0]);
}

TEST(NewGame, HasFuelAndAFleetWithAFrigateToExploreWith) {
    TestWorld world;
    world.Session->Game.SetGameStartTime(0);
    Game::SetUpNewGame(world.Context());
    world.SaveAndLoad();

    EXPECT_TRUE(world.Session.IsGameStarted());
    EXPECT_EQ(world.Resources.Fuel(), world.Database.Settings<SkillSettings>().BaseFuelCapacity);
    EXPECT_EQ(world.Fleet.GetAllHangarShips().size(),
              world.Database.Settings<GalaxySettings>().StartingShipBuilds.size());
    ASSERT_TRUE(world.Fleet.ExplorationShip());
    EXPECT_EQ(world.Fleet.ExplorationShip()->Model().SizeClass(), SizeClass::Frigate);
    for (const auto& ship : world.Fleet.Ships)
        for (const auto& component : ship->Components) EXPECT_FALSE(component->Locked);
}

} // namespace
