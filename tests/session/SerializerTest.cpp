#include "session/Serializer.h"
#include "session/legacy/FirstModel.h"
#include "session/model/Coding.h"
#include "support/Mutation.h"
#include "support/RecordingLog.h"
#include "TestSession.h"

#include <gmock/gmock.h>

using namespace Session;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

Common::Bytes FilledSession() {
    TestSession session;
    Play(session);
    return session.Session.Serialize();
}

// A saved game of any version, written by hand.
template <class Write> Common::Bytes Save(int version, Write write) {
    Common::ByteWriter bytes;
    for (const std::uint32_t number : {0x5AFE5AFEu, 1u, static_cast<std::uint32_t>(version) << 16})
        bytes.WriteUint(number);
    Session::SessionDataWriter target(bytes);
    write(Model::Writer(target));
    target.Finish();
    bytes.WriteUint(0xDEADC0DE);
    return bytes.Take();
}

Common::Bytes FirstVersion(const Model::SaveGameData& m, const Legacy::FirstModel& old) {
    return Save(1, [&](Model::Writer writer) {
        const auto write = [&](const auto&... values) { (writer.Write(values), ...); };
        // These two records are spelled out, so that a change in the order of their fields is noticed.
        const auto writeBosses = [&] {
            write(old.Bosses.Count());
            for (const auto& [star, boss] : old.Bosses) write(star, boss.DefeatCount, boss.LastDefeatTime);
        };
        const auto writePurchases = [&] {
            write(old.Purchases.Count());
            for (const auto& [star, items] : old.Purchases) {
                write(star, items.Count());
                for (const auto& [item, purchase] : items) write(item, purchase.Time, purchase.Quantity);
            }
        };
        write(m.Game, m.Achievements);
        writeBosses();
        write(m.CommonObjects, old.CompletedEvents, m.Fleet, m.Iap, m.Pvp);
        write(old.Components, m.Inventory.Satellites, m.Quests, old.DefeatedFleets, m.Regions.Factions, m.Research);
        write(m.Resources);
        writePurchases();
        write(m.Social, m.StarMap.PlayerPosition, m.StarMap.MapModeZoom);
        write(m.StarMap.StarModeZoom, old.Occupants, m.StarMap.PlanetData, m.StarMap.Bookmarks);
        write(m.Statistics, m.Upgrades, m.Wormholes);
    });
}

Common::Bytes SecondVersion(const Model::SaveGameData& model) {
    return Save(2, [&](Model::Writer writer) {
        const auto write = [&](const auto& section) {
            if constexpr (!std::is_same_v<decltype(section), const Model::ShipPresetsData&>) writer.Write(section);
        };
        Model::SaveGameData::Fields::ForEach(model, write);
    });
}

TEST(Serializer, ANewGameTakesFewBytes) {
    Model::SaveGameData model;
    model.Game.Seed = 1;
    Common::Bytes expected = {0xFE, 0x5A, 0xFE, 0x5A, 1,    0, 0, 0, 0, 0, 3, 0, // magic, format, version
                              0,    0,    0,    0,    0x09, 0,                   // no text, the seed
                              0x0D, 0,    0,    0,    0};                        // no exploration ship
    expected.insert(expected.end(), 8 + 2, 0);                                   // two zooms begin a byte of their own
    expected.insert(expected.end(), {0xDE, 0xC0, 0xAD, 0xDE});
    EXPECT_EQ(Serialize(model), expected);
}

// Writing and reading share their lists of fields, so only this test sees when players' games would no longer load.
TEST(Serializer, EveryValueHasItsPlaceAndItsSign) {
    using namespace std::string_literals;
    TestSession session;
    Play(session);
    const auto& game = session->Game;
    const auto expected = Save(3, [&](Model::Writer writer) {
        const auto write = [&](const auto&... values) { (writer.Write(values), ...); };
        const auto components = [&](int count) {
            for (write(count); count > 0; --count) write(5, 2, 30, 4, -1, 200, 6, -2, 3, true);
        };
        write(""s, game.Seed(), game.GameStartTime(), 123456789, game.SupplyShipStartTime(), 1);
        write(1, 8);                              // achievements
        write(1, 30, 1, 10);                      // bosses
        write(1, 9, -5, 1, 9, INT64_MIN);         // common objects
        write(1, 9, 10);                          // events
        write(-1, 1, 12, "Gnat"s, 0xFFFFFF, 900); // fleet
        components(2);
        write(3, 1u, 2u, 255u, 2, -1, std::int64_t(3) << 32, 4);
        components(1);
        write(0, 0, 1, 2, 0);
        write(false, false, 0, 1, 22, 33);                                      // unused values, arena
        write(1, 7u, 3u, 200u, 2u, 5, 1, 3, 1);                                 // inventory
        write(1, 6, 15, 1, 2, -40, 1, 1, 1, 0, 77, 88, 1, 1, 1, 9, 555, 3, 77); // quests
        write(1, 3, 4000000000u, 2, 1u, 0u, 1, 2, 6);                           // regions
        write(1, 4, 1, 6, 70);                                                  // research
        write(5'000'000'000, 6, 70, 8, 1, 2, 20);                               // resources
        write(1, 9, 1, "fuel"s, 10, 3);                                         // shop
        write(699990, 700000);                                                  // daily rewards
        write(9, 1.5f, 3.f, 2, 8u, 0u, 3, 0u, 7u, 0u, 2, 8u, 1u);               // star map
        write(1, (std::int64_t(9) << 32) + 2, -1, 1, 9, "Дом"s);
        write(1, 12, 44);      // statistics
        write(0, 5000, 1, 11); // upgrades
        write(2, 4, 8, 8, 4);  // wormholes
        write(1, 12, "Fast"s); // ship presets
        components(1);
        write(0, 0, 4);
        components(1);
    });
    EXPECT_EQ(session.Session.Serialize(), expected);
}

TEST(Serializer, ReadsBackWhatItWrote) {
    auto bytes = FilledSession();
    const auto written = bytes;
    bytes[8] = 5;                         // changes that old readers don't notice
    bytes.insert(bytes.end(), {1, 2, 3}); // whatever follows in the file
    const auto model = Deserialize(bytes, Content());
    ASSERT_TRUE(model);
    EXPECT_EQ(Serialize(*model), written);
    EXPECT_EQ(model->Fleet.Ships[0].Name, "Gnat");
    EXPECT_EQ((model->Inventory.Components[{.Id = 7, .Quality = 3, .Modification = 200, .UpgradeLevel = 2}]), 5);
    EXPECT_EQ(model->StarMap.Bookmarks[9], "Дом");
}

TEST(Serializer, RefusesWhatItCannotRead) {
    const auto valid = FilledSession();
    const auto with = [&](std::size_t place, std::uint8_t value) {
        auto bytes = valid;
        bytes[place] = value;
        return bytes;
    };
    const auto repeatedKey = Save(3, [](Model::Writer writer) {
        writer.Write(Model::SaveGameData().Game);
        for (const int value : {0, 2, 7, 1, 1, 7, 1, 1}) writer.Write(value); // the same boss twice
    });
    const std::pair<Common::Bytes, const char*> cases[] = {
        {with(0, 0), ""}, // no saved game at all
        {with(4, 2), "SessionSerializer: savegame format is not supported - 2\n"},
        {with(10, 4), "SessionSerializer: EoF marker was not found\n"},
        {with(valid.size() - 1, 0), "SessionSerializer: EoF marker was not found\n"},
        {{valid.begin(), valid.end() - 1}, "The data ends too early\n"},
        {repeatedKey, "The key is in the map already\n"},
        {{}, "The data ends too early\n"},
    };
    for (const auto& [bytes, complaint] : cases) {
        RecordingLog log;
        EXPECT_FALSE(Deserialize(bytes, Content())) << complaint;
        EXPECT_EQ(log.Lines(), complaint);
    }
}

TEST(Serializer, TheSecondVersionHadNoShipPresets) {
    TestSession session;
    Play(session);
    const auto& played = session->Data();
    const auto model = Deserialize(SecondVersion(played), Content());
    ASSERT_TRUE(model);
    EXPECT_EQ(model->ShipPresets.Presets.Count(), 0);
    session->ShipPresets.Presets().Clear();
    EXPECT_EQ(Serialize(*model), Serialize(played));
}

TEST(Serializer, UpgradesTheFirstVersion) {
    constexpr std::int64_t Start = 1'000'000 * TestSession::Hour;
    const auto after = [&](double hours) { return Start + static_cast<std::int64_t>(hours * TestSession::Hour); };
    Model::SaveGameData kept;
    kept.Game.Seed = 1;
    kept.Game.StartTime = Start;
    kept.StarMap.StarModeZoom = 3;
    kept.Regions.Factions.Add(1, 6);
    kept.Inventory.Satellites.Add(4, 2);
    Legacy::FirstModel old(kept);
    old.Bosses.Add(30, {2, after(1.5)});
    old.Bosses.Add(31, {1, after(-9)});
    old.CompletedEvents.Add(5, after(3));
    for (const auto& [region, fleets] : {std::pair(1, 0), {2, 100}, {3, -1}, {-1, -1}, {5006, 3}, {20000, 3}})
        old.DefeatedFleets.Add(region, fleets);
    for (int occupant = 3; occupant >= 0; --occupant) old.Occupants.Add(10 + occupant, occupant);
    old.Occupants.Add(-1, 1); // no star
    old.Purchases.Add(9, Session::ObservableMap<std::string, Legacy::PurchaseInfo>());
    auto purchases = old.Purchases[9];
    purchases.Add("fuel", {after(7), 3});
    old.Components.Add(0x5'01'02'03'00, 2);
    old.Components.Add(0x5'01'02'03'FF, 3); // the lowest byte means nothing
    old.Components.Add(-1, 1);

    const auto model = Deserialize(FirstVersion(kept, old), Content());
    ASSERT_TRUE(model);
    EXPECT_EQ(model->Bosses.Bosses[30].DefeatCount, 2);
    EXPECT_EQ(model->Bosses.Bosses[30].LastDefeatTime, 1);
    EXPECT_EQ(model->Bosses.Bosses[31].LastDefeatTime, 0);
    EXPECT_EQ(model->Events.CompletedTime[5], 3);
    EXPECT_EQ(model->Regions.MilitaryPower[1], 300u); // around the galaxy's centre
    EXPECT_EQ(model->Regions.MilitaryPower[2], 50u);
    EXPECT_EQ(model->Regions.MilitaryPower[5006], 875u); // 121 from there
    EXPECT_EQ(model->Regions.MilitaryPower[20000], 970u);
    EXPECT_FALSE(model->Regions.MilitaryPower.ContainsKey(3));
    EXPECT_THAT(model->Regions.CapturedBases, ElementsAre(3));
    EXPECT_EQ(model->Regions.Factions[1], 6);
    EXPECT_THAT(model->StarMap.DiscoveredStars, ElementsAre(10, 11, 12, 13));
    EXPECT_THAT(model->StarMap.SecuredStars, ElementsAre(11, 12));
    EXPECT_THAT(model->StarMap.EnemiesOnStars, ElementsAre(12, 13));
    EXPECT_EQ(model->StarMap.StarModeZoom, 3);
    EXPECT_EQ(model->Shop.Purchases[9]["fuel"].Time, 7);
    EXPECT_EQ(model->Shop.Purchases[9]["fuel"].Quantity, 3);
    EXPECT_EQ(model->Inventory.Satellites[4], 2);
    EXPECT_EQ(model->Inventory.Components.Count(), 2);
    EXPECT_EQ((model->Inventory.Components[{.Id = 5, .Quality = 1, .Modification = 2, .UpgradeLevel = 3}]), 5);
    EXPECT_EQ((model->Inventory.Components[{.Id = 0, .Quality = 255, .Modification = 255, .UpgradeLevel = 255}]), 1);
}

TEST(Serializer, ADamagedGameIsRefusedOrCanBeSavedAgain) {
    TestSession session;
    Play(session);
    Model::SaveGameData empty;
    Legacy::FirstModel old(empty);
    old.DefeatedFleets.Add(7, 3);
    old.Bosses.Add(30, {2, 5});
    old.CompletedEvents.Add(5, 1000);
    old.Occupants.Add(10, 2);
    old.Components.Add(0x5'01'02'03'00, 2);
    old.Purchases.Add(9, Session::ObservableMap<std::string, Legacy::PurchaseInfo>());
    auto purchases = old.Purchases[9];
    purchases.Add("fuel", {7, 3});
    RecordingLog quiet;
    for (const auto& bytes :
         {session.Session.Serialize(), SecondVersion(session->Data()), FirstVersion(session->Data(), old)}) {
        ASSERT_TRUE(Deserialize(bytes, Content()));
        ReadDamaged(bytes, [](const Common::Bytes& damaged) {
            std::unique_ptr<Model::SaveGameData> model;
            ASSERT_NO_THROW(model = Deserialize(damaged, Content()));
            EXPECT_TRUE(!model || Deserialize(Serialize(*model), Content()));
        });
    }
}

} // namespace
