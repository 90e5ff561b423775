#include "common/math/Random.h"
#include "database/records/All.h"
#include "services/text/Localization.h"
#include "session/StarLayout.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/player/MotherShip.h"
#include "world/quests/QuestGame.h"
#include "world/quests/QuestWorld.h"
#include "world/states/startup/StartingNewGameState.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

using GameDatabase::Component;
using GameDatabase::Faction;
using GameDatabase::QuestItem;
using GameDatabase::QuestType;
using GameDatabase::StartCondition;
using namespace Quests;
namespace StarLayout = Session::StarLayout;

namespace {

constexpr int FirstQuest = 2;
constexpr int LastQuest = 1199;
constexpr float QuestTimer = 11; // seconds, after which the quests have looked at the world again

// Plays the built-in quests of a new game. It flies from star to star, and no guardian stands in its way.
class Captain : public QuestGame {
public:
    explicit Captain(TestWorld& world) : QuestGame(world), _world(world), _galaxy(world.Get<QuestWorld>()) {
        Game::SetUpNewGame(world.Context());
    }

    std::function<std::size_t(std::size_t answers)> Choose = [](std::size_t) { return 0; };
    std::function<bool()> Wins = [] { return true; };
    bool SeeksTerritory = false;      // Otherwise it may fly between the regions for a long time.
    std::map<std::string, int> Heard; // how often each message was shown

    bool HasCompleted(int quest) const { return _world.Session->Quests.HasBeenCompleted(quest); }
    int Level(int star) const { return _galaxy.StarLevel(star); }

    // Answers and fights until every quest waits for the world.
    void Attend() {
        _world.Tick();
        for (int steps = 0; Dialog || IsFighting || Manager.IsBusy(); ++steps) {
            ASSERT_LT(steps, 500) << "It never ends";
            if (Dialog) {
                ++Heard[Dialog->Message];
                Answer(Choose(Dialog->Actions.size()));
            } else if (IsFighting) {
                EndBattle(Wins());
            } else {
                Manager.InvokeAction(*this);
                _world.Tick();
            }
        }
    }

    void Wait(int seconds) {
        for (float passed = 0; passed < static_cast<float>(seconds); passed += QuestTimer) {
            _world.Tick(QuestTimer);
            Attend();
        }
    }

    // The next star further out, or the nearest such star in somebody's territory.
    int Outward() const {
        const int here = _galaxy.CurrentStar();
        for (int distance = 1;; ++distance) {
            auto stars = StarLayout::GetAdjacentStars(here, distance);
            std::erase_if(stars, [&](int star) {
                const bool isOwned = &_galaxy.RegionOf(star).Faction() != &Faction::Empty();
                return Level(star) <= Level(here) || (SeeksTerritory && !isOwned);
            });
            if (!stars.empty()) return std::ranges::min(stars, {}, [&](int star) { return Level(star); });
        }
    }

    // Flies to the quest's star until it is there or the quest has moved on, and outward if none is marked or a fight
    // here was put off.
    void Follow(const SharedQuest& quest) {
        const auto marks = quest->Beacons();
        const int goal = marks.empty() || marks.front() == _galaxy.CurrentStar() ? Outward() : marks.front();
        const int node = quest->ActiveNodeId();
        while (_galaxy.CurrentStar() != goal && quest->ActiveNodeId() == node)
            FlyTo(std::ranges::min(StarLayout::GetAdjacentStars(_galaxy.CurrentStar(), 1), {},
                                   [&](int star) { return StarLayout::Distance(star, goal); }));
    }

    void FlyTo(int star) {
        _world.Get<Player::MotherShip>().SetPosition(star);
        _world.Session->StarMap.SetEnemy(star, Session::Occupant::Empty);
        Attend();
    }

    // The chapter under way. Tales that are met by chance start in other ways.
    SharedQuest Chapter() const {
        for (const auto& quest : Manager.Quests()) {
            const auto& model = quest->Model();
            if (model.QuestType == QuestType::Storyline &&
                (quest->Id() == FirstQuest || model.StartCondition == StartCondition::Manual))
                return quest;
        }
        return nullptr;
    }

    void SetCharacterRelations(int id, int value, bool additive) override {
        auto& journal = _world.Session->Quests;
        journal.SetCharacterRelations(id, value + (additive ? journal.GetCharacterRelations(id) : 0));
    }
    void ChangeFaction(int star, const Faction& faction) override {
        EXPECT_FALSE(_galaxy.RegionOf(star).IsUnoccupied());
        _galaxy.RegionOf(star).SetFaction(faction);
    }

private:
    TestWorld& _world;
    QuestWorld& _galaxy;
};

TEST(Story, LeadsFromANewGameThroughEveryFactionsSpaceToTheEnding) {
    constexpr int MostFlights = 400;
    for (const int seed : {1, 12345, -777, -40'404}) {
        SCOPED_TRACE(seed);
        TestWorld world(::Content(), seed);
        Captain captain(world);
        // A model captain heeds the journal, gives the first answer and wins. The others leave all that to chance.
        const bool isModelCaptain = seed > 0;
        captain.SeeksTerritory = isModelCaptain;
        Common::Random random(seed);
        if (!isModelCaptain) {
            captain.Choose = [&](std::size_t answers) { return random.Next() % answers; };
            captain.Wins = [&] { return random.Next(3) > 0; };
        }
        captain.Attend();

        std::set<int> hosts;
        int flights = 0;
        for (; !captain.HasCompleted(LastQuest) && flights < MostFlights; ++flights) {
            if (flights % 25 == 0) {
                world.SaveAndLoad();
                captain.Attend();
            }
            const auto chapter = captain.Chapter();
            ASSERT_TRUE(chapter) << "The story breaks off after " << flights << " flights";
            EXPECT_FALSE(chapter->IsCancellable());
            EXPECT_NE(chapter->GetRequirementsText(world.Get<Services::Localization>()), "");
            if (const int level = chapter->Model().Level) {
                EXPECT_LT(captain.Level(chapter->StarId()), level + 10) << chapter->Model().Name << " is hard to find";
                hosts.insert(world.Get<QuestWorld>().RegionOf(chapter->StarId()).Faction().Id.Value);
            }
            captain.Follow(chapter);
            captain.Wait(30);
        }
        ASSERT_TRUE(captain.HasCompleted(LastQuest));

        world.SaveAndLoad();
        captain.Attend();
        EXPECT_FALSE(captain.Chapter()) << "It begins again";
        if (!isModelCaptain) continue;
        for (const auto* faction : world.Database.All<Faction>())
            EXPECT_TRUE(faction->NoTerritories || hosts.contains(faction->Id.Value)) << faction->Name;
        for (const auto* once : {"$Quest_first_light_1", "$Quest_ghost_light_1", "$Quest_ten_minutes_2"})
            EXPECT_EQ(captain.Heard[once], 1) << once;
        for (const auto* byFriend : {"$Quest_picket_line_4", "$Quest_picket_line_12", "$Quest_picket_line_20"})
            EXPECT_EQ(captain.Heard[byFriend], 1) << "Friends take on a line of pickets: " << byFriend;
    }
}

TEST(Story, ALessonWaitsUntilThePlayerHasDoneIt) {
    const struct {
        int Quest;
        std::function<void(TestWorld&)> Deed;
    } lessons[] = {
        {1100,
         [](TestWorld& world) {
             world.Inventory.Components.Remove(Constructor::ComponentInfo(*world.Database.Find<Component>(94)), 1);
         }},
        {1101, [](TestWorld& world) { world.Resources.RemoveResource(world.Database.Find<QuestItem>(14)->Id, 1); }},
        {1103, [](TestWorld& world) { world.Resources.AddResource(world.Database.Find<QuestItem>(11)->Id, 1); }},
        {1105,
         [](TestWorld& world) { EXPECT_TRUE(world.Research.ResearchTech(*world.Research.Technologies().Get(11))); }},
    };
    for (const auto& [quest, deed] : lessons) {
        SCOPED_TRACE(quest);
        TestWorld world;
        Captain captain(world);
        captain.Attend();
        captain.Start(quest);
        captain.Wait(240);
        EXPECT_FALSE(captain.HasCompleted(quest));
        deed(world);
        captain.Wait(1);
        EXPECT_TRUE(captain.HasCompleted(quest));
    }
}

TEST(Story, AHolidaysQuestComesAfterTheFirstOneAndOnce) {
    const struct {
        int Year, Month, Day;
        const char* Greeting;
    } holidays[] = {{2024, 12, 25, "$Quest_winter_light_1"},
                    {2024, 3, 31, "$Quest_painted_egg_1"},
                    {2024, 10, 31, "$Quest_trick_or_treat_1"}};
    for (const auto& [year, month, day, greeting] : holidays) {
        SCOPED_TRACE(greeting);
        TestWorld world;
        world.SetDate(year, month, day);
        Captain captain(world);
        const auto greetingsAfterLoading = [&] {
            world.SaveAndLoad();
            captain.Attend();
            return captain.Heard[greeting];
        };
        captain.Attend();
        EXPECT_EQ(greetingsAfterLoading(), 0);
        for (int flights = 0; flights < 10 && !captain.HasCompleted(FirstQuest); ++flights)
            captain.Follow(captain.Chapter());
        EXPECT_EQ(greetingsAfterLoading(), 1);
        EXPECT_EQ(greetingsAfterLoading(), 1);
    }
}

TEST(Story, AChapterFarOutwardMarksAStarWhereItGoesOn) {
    TestWorld world;
    Captain captain(world);
    const int start = 5000;
    captain.FlyTo(start);
    captain.Start(1132);
    captain.Attend();
    const auto& quests = captain.Manager.Quests();
    const auto chapter = std::ranges::find(quests, 1132, [](const auto& quest) { return quest->Id(); });
    ASSERT_NE(chapter, quests.end());
    const auto marks = (*chapter)->Beacons();
    ASSERT_EQ(marks.size(), 1u);
    EXPECT_LT(captain.Level(marks[0]), 140);
    EXPECT_LT(StarLayout::Distance(start, marks[0]), 130) << "It lies on the other side of the galaxy";

    captain.FlyTo(marks[0]);
    EXPECT_TRUE(captain.HasCompleted(1132));
}

TEST(Story, ALessonSendsNobodyAway) {
    for (const int lesson : {1100, 1101, 1103, 1105}) {
        TestWorld world;
        Captain captain(world);
        captain.Start(lesson);
        captain.Attend();
        const auto& quests = captain.Manager.Quests();
        const auto quest = std::ranges::find(quests, lesson, [](const auto& entry) { return entry->Id(); });
        ASSERT_NE(quest, quests.end());
        EXPECT_THAT((*quest)->Beacons(), testing::IsEmpty()) << lesson;
    }
}

TEST(Story, ACaptainWithoutFuelShipsOrMoneyGetsHelp) {
    TestWorld world;
    Captain captain(world);
    captain.Wait(15 * 60);
    EXPECT_EQ(captain.Heard["$Quest_lost_property_1"], 0) << "Only the stranded get a ship";

    world.Resources.SetMoney(0);
    for (const int star : {1, 0}) {
        world.Resources.SetFuel(0);
        captain.FlyTo(star);
        EXPECT_GT(world.Resources.Fuel(), 0);
    }

    for (const auto& ship : std::vector(world.Fleet.Ships.begin(), world.Fleet.Ships.end()))
        world.Fleet.Ships.Remove(ship);
    world.Resources.SetMoney(0);
    captain.Wait(30);
    EXPECT_EQ(std::distance(world.Fleet.Ships.begin(), world.Fleet.Ships.end()), 1);
}

} // namespace
