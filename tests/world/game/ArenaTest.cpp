#include "common/streams/Base64.h"
#include "constructor/ship/ShipValidator.h"
#include "database/records/Settings.h"
#include "editor/model/ShipValidator.h"
#include "engine/platform/Compression.h"
#include "session/legacy/OldShip.h"
#include "support/ExpectedErrors.h"
#include "support/Mutation.h"
#include "world/arena/ArenaTimeManager.h"
#include "world/arena/FleetWebSerializer.h"
#include "world/arena/LocalArena.h"
#include "world/arena/LocalOpponent.h"
#include "world/arena/RatingCalculator.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

using namespace Game;
using namespace Game::FleetWebSerializer;
using Session::Model::ShipInfo;

static_assert(RatingCalculator::GetRatingChange(1500, 900, true) == 100);
static_assert(RatingCalculator::GetRatingChange(1500, 900, false) == -150);
static_assert(RatingCalculator::GetPowerMultiplier(20'000) == 2 && RatingCalculator::GetPowerMultiplier(500'000) == 6);

TEST(ArenaTicketsTest, ComeBackEveryTenMinutesFromTheFirstThatWasSpent) {
    TestWorld world;
    const auto start = DateTime::FromDate(2024, 7, 1).Ticks;
    int minutes = 0;
    ArenaTimeManager tickets(world.Session, [&] { return start + minutes * TicksPerMinute; });
    for (int i = 0; i < 4; ++i) tickets.DecreaseAvailableBattles();

    const struct {
        int Minutes, Available, MinutesToNext;
    } cases[] = {{0, 6, 10}, {13, 7, 7}, {40, 10, 0}, {-1, 6, 10}, {-500, 0, 10}};
    for (const auto& expected : cases) {
        minutes = expected.Minutes;
        EXPECT_EQ(tickets.AvailableBattles(), expected.Available) << minutes;
        EXPECT_EQ(tickets.TimeToNextBattle(), expected.MinutesToNext * TicksPerMinute) << minutes;
    }

    // The server's word counts, whatever the device's clock says.
    minutes = 6;
    world.Session->Pvp.LastFightTime = start + 5 * TicksPerMinute;
    tickets.OnLastFightTimeReceived(40 * TicksPerMinute);
    EXPECT_EQ(tickets.AvailableBattles(), 10);
}

TEST(ArenaFleetTest, OpponentsGrowWithTheRatingAndSurviveTheirText) {
    int weaker = 0;
    for (const int rating : {100, 700, 3000, 20'000}) {
        const auto fleet = LocalOpponent{rating * 1000}.Fleet(Content());
        const int power = RatingCalculator::CalculateFleetPower(fleet);
        EXPECT_GT(power, std::exchange(weaker, power));

        const auto read = DeserializeFleet(Content(), SerializeFleet(fleet)).Ships;
        ASSERT_EQ(read.size(), fleet.size());
        for (std::size_t i = 0; i < read.size(); ++i) {
            EXPECT_EQ(ShipInfo::From(*read[i]), ShipInfo::From(*fleet[i]));
            EXPECT_TRUE(ShipEditor::ShipValidator::IsLayoutValid(*read[i]));
        }
    }
}

TEST(LocalArenaTest, AFleetMeetsItsEqualsThoughItHasNeverFoughtHere) {
    TestWorld world;
    const TemporaryFolder device;
    Engine::Context context(&world.Context());
    context.Add<LocalArena::Settings>();
    context.Get<LocalArena::Settings>().File = device.Path / "arena.json";
    context.Add<LocalArena>();
    auto& arena = context.Get<LocalArena>();

    for (const int power : {1500, 6000, 13'000, 24'000}) {
        int rating = 0, opponent = 0;
        arena.RegisterPlayer("", "", 0, power, "", [&](const auto& answer) { rating = std::stoi(answer.Body); });
        arena.FindOpponent("", rating, [&](const auto& answer) { opponent = std::stoi(answer.Body); });
        const int theirs = RatingCalculator::CalculateFleetPower(LocalOpponent{opponent}.Fleet(Content()));
        EXPECT_GT(theirs, power / 3);
        EXPECT_LT(theirs, power * 5 / 4);
    }
}

TEST(ArenaFleetTest, ReadsOldVersionsUpToAFullHangar) {
    const auto ship = LocalOpponent{100'000}.Fleet(Content()).at(0);
    const Session::Legacy::OldShip old{.Id = std::to_string(ship->Id().Value), .Components = {*ship->Components[0]}};
    const ExpectedErrors errors{"DeserializeFleet: "}; // These bodies are not compressed.
    for (const int version : {1, 2, 3}) {
        Common::ByteWriter writer;
        writer.WriteInt(version);
        writer.WriteInt(2'000'000'000);
        for (int i = 0; i < 20; ++i) old.Write(writer, Session::Legacy::OldShipVersion{version});
        const auto read = DeserializeFleet(Content(), Common::ToBase64(writer.Written())).Ships;
        ASSERT_EQ(std::ssize(read), MaxShips) << version;
        EXPECT_EQ(read[0]->Components[0]->Info.Data().Id, old.Components[0].Info.Data().Id);
    }
    EXPECT_EQ(Engine::Decompress(Common::FromBase64(SerializeFleet({})), 99), (Common::Bytes{4, 0, 0, 0, 0, 0, 0, 0}));
}

TEST(ArenaFleetTest, ADamagedFleetIsCheckedWithoutHarm) {
    const auto text = SerializeFleet(LocalOpponent{700'000}.Fleet(Content()));
    ReadDamaged(Engine::Decompress(Common::FromBase64(text), 1 << 20), [](const Common::Bytes& body) {
        for (const auto& ship : DeserializeFleet(Content(), Common::ToBase64(Engine::Compress(body))).Ships)
            if (ShipEditor::ShipValidator::IsLayoutValid(*ship))
                IsAllowedOnArena(*ship, Content().Settings<GameDatabase::ShipSettings>());
    });
}
