#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/All.h"
#include "engine/platform/WallClock.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/fleets/Fleet.h"
#include "world/battle/model/CombatModel.h"
#include "world/encounters/ActiveObjects.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/fights/Boss.h"
#include "world/encounters/fights/Challenge.h"
#include "world/encounters/fights/Ruins.h"
#include "world/encounters/fights/Survival.h"
#include "world/encounters/fights/XmasTree.h"
#include "world/encounters/LocalEvent.h"
#include "world/encounters/Occupants.h"
#include "world/encounters/QuestEvent.h"
#include "world/encounters/StarBase.h"
#include "world/encounters/Wormhole.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/starmap/GalaxyFilter.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

#include <functional>
#include <stdexcept>

using Galaxy::Star;
using Quests::QuestEventType;
using Session::Occupant;
using Type = Galaxy::StarObjectType;

namespace {

// The test stands in for the star map: it takes the battles that the contents start, and decides how they end.
class StarContentTest : public testing::Test {
protected:
    StarContentTest() {
        _subscriptions += World.Get<Game::StartBattleSignal>().Subscribe([this](const auto& model, const auto& action) {
            Battle = model;
            _onCompleted = action;
        });
        _subscriptions += World.Get<Quests::QuestEventSignal>().Subscribe(
            [this](const Quests::QuestEvent& event) { Events.push_back(event); });
        _subscriptions += World.Get<Galaxy::StarContentChangedSignal>().Subscribe([this](int) { ++Changes; });
    }

    Star Find(const std::function<bool(Star)>& test) {
        for (int id = 1;; ++id)
            if (const auto star = World.Get<Galaxy::StarMap>().GetStarById(id); test(star)) return star;
    }
    Star Find(Type type) {
        return Find([type](Star star) { return star.Objects().Contain(type); });
    }
    template <class Content> Content At(Star star) { return {star.Id(), World.Get<Galaxy::Encounters>()}; }
    bool IsActive(Star star, Type type) { return Galaxy::IsActive(type, star.Id(), World.Get<Galaxy::Encounters>()); }
    static bool IsHostile(Star star) { return !star.Region().IsCaptured(); }

    void Finish(bool victory) {
        (victory ? Battle->EnemyFleet : Battle->PlayerFleet).DestroyAllShips();
        _onCompleted(*Battle);
    }

    TestWorld World;
    std::shared_ptr<Game::CombatModel> Battle;
    std::vector<Quests::QuestEvent> Events;
    int Changes = 0;

private:
    Game::CombatCompletedAction _onCompleted;
    Common::Subscriptions _subscriptions;
};

TEST_F(StarContentTest, WeakOccupantsLetAStrongFleetPassExceptInAFactionsTerritory) {
    const auto near = Find([](Star star) { return star.Region().IsUnoccupied(); });
    const auto guarded = Find(IsHostile);
    EXPECT_TRUE(At<Galaxy::Occupants>(near).IsAggressive());

    for (int i = 0; i < 200; ++i) World.Fleet.ActiveShipGroup.Add(World.AddShip(GameDatabase::SizeClass::Battleship));
    EXPECT_FALSE(At<Galaxy::Occupants>(near).IsAggressive());
    EXPECT_EQ(World.Session->StarMap.GetEnemy(near.Id()), Occupant::Passive);
    EXPECT_TRUE(At<Galaxy::Occupants>(guarded).IsAggressive());

    guarded.Region().SetCaptured(true);
    EXPECT_FALSE(At<Galaxy::Occupants>(guarded).IsAggressive());
}

TEST_F(StarContentTest, OnlyDestroyedOccupantsWeakenTheirBase) {
    const auto star = Find([](Star other) { return IsHostile(other) && !other.HasStarBase(); });
    star.Region().SetBaseDefensePower(500);
    At<Galaxy::Occupants>(star).Suppress(false);
    EXPECT_EQ(Events.back().Type, QuestEventType::OccupantsDefeated);
    EXPECT_EQ(star.Region().BaseDefensePower(), 500);
    EXPECT_THAT(At<Galaxy::Occupants>(star).CreateFleet().Ships, testing::Not(testing::IsEmpty()));

    Events.clear();
    At<Galaxy::Occupants>(star).Suppress(false);
    EXPECT_THAT(Events, testing::IsEmpty());

    At<Galaxy::Occupants>(star).Suppress(true);
    EXPECT_LT(star.Region().BaseDefensePower(), 500);
    EXPECT_THAT(At<Galaxy::Occupants>(star).CreateFleet().Ships, testing::IsEmpty());
    EXPECT_THROW(At<Galaxy::Occupants>(star).CreateCombatModel(), std::logic_error);
}

TEST_F(StarContentTest, ABossComesBackStrongerWithinThreeDays) {
    const auto star = Find(Type::Boss);
    auto& filter = World.Get<Galaxy::GalaxyFilter>();
    filter.ShowBosses = true;
    star.SetVisited();
    At<Galaxy::Boss>(star).Attack();
    Finish(false);
    EXPECT_TRUE(filter.Admits(star));

    At<Galaxy::Boss>(star).Attack();
    EXPECT_EQ(Battle->SpecialRewards.size(), 1u);
    Finish(true);
    EXPECT_FALSE(filter.Admits(star));
    EXPECT_THROW(At<Galaxy::Boss>(star).Attack(), std::logic_error);

    World.PassHours(23);
    EXPECT_FALSE(IsActive(star, Type::Boss));
    World.PassHours(49);
    EXPECT_TRUE(IsActive(star, Type::Boss));
    EXPECT_EQ(At<Galaxy::Boss>(star).Level(), star.Level() + 5);
}

TEST_F(StarContentTest, RuinsAndTreesAreWonOnceAndForAll) {
    World.SetDate(2024, 12, 25);
    const auto check = [this](auto content) {
        content.Attack();
        Finish(false);
        content.Attack();
        EXPECT_THAT(Battle->SpecialRewards, testing::Not(testing::IsEmpty()));
        Finish(true);
        World.PassHours(1000);
        EXPECT_TRUE(content.IsDefeated());
        EXPECT_THROW(content.Attack(), std::logic_error);
    };
    check(At<Galaxy::Ruins>(Find(Type::Ruins)));
    check(At<Galaxy::XmasTree>(Find(Type::Xmas)));
    EXPECT_EQ(Changes, 2);
}

TEST_F(StarContentTest, AChallengeSendsEverLargerHullsAndPaysStarsAtItsEnd) {
    const auto star = Find([](Star other) { return other.Objects().Contain(Type::Challenge) && other.Level() > 10; });
    const auto challenge = At<Galaxy::Challenge>(star);
    challenge.Attack();
    Finish(false);

    int cells = 0;
    for (int duel = 0; duel < 5; ++duel) {
        ASSERT_EQ(challenge.CurrentLevel(), duel);
        const int next = challenge.GetEnemyShip()->Ship->Layout.CellCount();
        EXPECT_GE(next, std::exchange(cells, next));
        challenge.Attack();
        EXPECT_EQ(Battle->SpecialRewards.size(), duel < 4 ? 1u : 2u);
        Finish(true);
    }
    Player::Give(Battle->SpecialRewards);
    EXPECT_THAT(World.Session->Resources.Stars(), testing::AnyOf(1, 2, 3));
    EXPECT_FALSE(IsActive(star, Type::Challenge));
    EXPECT_THROW(challenge.Attack(), std::logic_error);
}

TEST_F(StarContentTest, SurvivalIsClosedForFourHoursFromItsStart) {
    const auto star = Find(Type::Survival);
    At<Galaxy::Survival>(star).Attack();
    EXPECT_LE(At<Galaxy::Survival>(star).TimeLeft(), 0) << "an unfinished battle doesn't count";
    Finish(false);
    EXPECT_EQ(Changes, 1);
    EXPECT_THROW(At<Galaxy::Survival>(star).Attack(), std::logic_error);

    auto& objects = World.Session->CommonObjects;
    objects.SetUseTime(star.Id(), objects.GetUseTime(star.Id()) - 3 * Game::TicksPerHour);
    EXPECT_THROW(At<Galaxy::Survival>(star).Attack(), std::logic_error);
    objects.SetUseTime(star.Id(), objects.GetUseTime(star.Id()) - Game::TicksPerHour);
    EXPECT_NO_THROW(At<Galaxy::Survival>(star).Attack());

    Engine::WallClock::Set(Engine::WallClock::Now() - std::chrono::hours(24)); // in the middle of the battle
    Finish(false);
    EXPECT_EQ(At<Galaxy::Survival>(star).TimeLeft(), Galaxy::Survival::CooldownTime);
    Engine::WallClock::Set(std::nullopt);
}

TEST_F(StarContentTest, ABeaconSleepsForDaysAndThenStartsAnotherQuest) {
    const auto star = Find(Type::Event);
    const auto startTime = World.Session->Game.GameStartTime();
    World.Session->Game.SetGameStartTime(startTime - startTime % 25 - 25 + 3); // That makes it 5 + 3 days.
    At<Galaxy::LocalEvent>(star).Start();
    const auto first = Events.front();
    EXPECT_EQ(first.Type, QuestEventType::BeaconActivated);
    EXPECT_THROW(At<Galaxy::LocalEvent>(star).Start(), std::logic_error);

    World.PassHours(8 * 24 - 1);
    EXPECT_FALSE(IsActive(star, Type::Event));
    World.PassHours(1);
    Events.clear();
    At<Galaxy::LocalEvent>(star).Start();
    EXPECT_NE(Events.front().Seed, first.Seed);
}

TEST_F(StarContentTest, AWormholeLinksToTheNextFreeOneAndLeadsBack) {
    const auto after = [this](Star other) {
        return Find([&](Star star) { return star.Id() > other.Id() && star.Objects().Contain(Type::Wormhole); });
    };
    const auto first = Find(Type::Wormhole), second = after(first), third = after(second);
    auto& ship = World.Get<Player::MotherShip>();

    At<Galaxy::Wormhole>(second).Enter();
    EXPECT_EQ(ship.Position(), third.Id());
    At<Galaxy::Wormhole>(third).Enter();
    EXPECT_EQ(ship.Position(), second.Id());
    At<Galaxy::Wormhole>(first).Enter();
    EXPECT_EQ(ship.Position(), after(third).Id());
}

TEST_F(StarContentTest, AHiveIsClearedWithItsLastObjective) {
    const auto star = Find(Type::Hive);
    World.Session->StarMap.SetPlanetData(star.Id(), 666, 0x7F);
    EXPECT_TRUE(IsActive(star, Type::Hive));
    World.Session->StarMap.SetPlanetData(star.Id(), 666, 0xFFFF);
    EXPECT_FALSE(IsActive(star, Type::Hive));
}

TEST_F(StarContentTest, WithoutACaptureQuestABaseIsTakenInBattle) {
    auto& settings = const_cast<GameDatabase::GalaxySettings&>(World.Database.Settings<GameDatabase::GalaxySettings>());
    const auto* quest = std::exchange(settings.CaptureStarbaseQuest, nullptr);
    const auto star = Find([](Star other) { return other.HasStarBase() && IsHostile(other); });
    At<Galaxy::StarBase>(star).Attack();
    Finish(false);
    EXPECT_FALSE(star.Region().IsCaptured());
    EXPECT_EQ(star.Region().PlayerReputation(), -100);
    At<Galaxy::StarBase>(star).Attack();
    Finish(true);
    EXPECT_TRUE(star.Region().IsCaptured());

    Battle = nullptr;
    World.Session->Quests.SetFactionRelations(star.Id(), 10);
    At<Galaxy::StarBase>(star).Attack();
    EXPECT_EQ(Battle, nullptr);
    EXPECT_EQ(star.Region().PlayerReputation(), 10) << "a base that is ours already";
    settings.CaptureStarbaseQuest = quest;
}

} // namespace
