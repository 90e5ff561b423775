#include "session/Serializer.h"
#include "common/streams/Base64.h"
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

// What `Play` does, as each version of the game saved it. Players still have such files, so these bytes never change.
constexpr const char* SavedGames[] = {
    // The first version, among others with ids of -1, which name nothing
    "/lr+WgEAAAAAAAEAAAAAAIn/HwAA9ZXn8r8/Fc1b9/9TAKC+8lz+l0gEI+MR+f8B4IT03S7/m4/E/w8AlgDvYPlfItlKJP//BQAAAAAAAABM"
    "pP5/AHBuotDL/xqJMAQAAABHbmF0P////4dwIqnIeIQagxyrZKYi4xFqDHKskpkpkv1HGv8BAAAAmFAiFRmPUGOQY5VMEhFIjMWEZP4DMCAQ"
    "UJH//A8IBFSmkUhkEolYPhFZlEQiYZoGK5FIJM+KZKYplhAZskyj0XgcJzIPiFMmEYklQonYGP0HQL5AJWJjFExEhiKRTAAEAAAAZnVlbP8/"
    "ANhI2Anmf5mPlat+wFw1CQAAwD8AAEBAqXQmHMkmohqJxH8EAAAAspFIAgYAAADQlNC+0LyJ8LB4ECcS2UgoGAwB3sCt3g==",
    // The second version
    "/lr+WgEAAAAAAAIAAAAAAIn/HwAA9ZXn8r8/Fc1b9/9TAKC+8lz+l0gEE+ORiCaSrUTy/18AAAAAAAAAwEQy2kiEAQQAAABHbmF0P////4dw"
    "IqnIeIQagxyrZKYi4xFqDHKskpkpkv1HGv8BAAAAmFAiFRmPUGOQY5VMEhFIjMWEJLpmyEkqkUkkYvlEZFESiYRpGqxEIpE8K5KZpkTmHwDK"
    "mnukkIjEEqFEbIz+AyBfoBKxMQomIkORSCYABAAAAGZ1ZWzRzMfKVT9grpoEAADAPwAAQECRUEYnEhaJ/wgAAABkI5EEBgAAANCU0L7QvInw"
    "sHgQJxLZSCgYDAHewK3e",
    // The third version
    "/lr+WgEAAAAAAAMAAAAAAIn/HwAA9ZXn8r8/Fc1b9/9TAKC+8lz+l0gEE+ORiCaSrUTy/18AAAAAAAAAwEQy2kiEAQQAAABHbmF0P////4dw"
    "IqnIeIQagxyrZKYi4xFqDHKskpkpkv1HGv8BAAAAmFAiFRmPUGOQY5VMEhFIjMWEJLpmyEkqkUkkYvlEZFESiYRpGqxEIpE8K5KZpkTmHwDK"
    "mnukkIjEEqFEbIz+AyBfoBKxMQomIkORSCYABAAAAGZ1ZWzRzMfKVT9grpoEAADAPwAAQECRUEYnEhaJ/wgAAABkI5EEBgAAANCU0L7QvInw"
    "sHgQJxLZSCgYDCXCBAAAAEZhc3SJVGQ8Qo1BjlUyCSVSkfEINQY5VskE3sCt3g==",
};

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
        {with(10, 99), "SessionSerializer: EoF marker was not found\n"}, // a version to come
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

// From the second version on, a game is the beginning of a newer one.
TEST(Serializer, GamesOfEveryVersionLoadUnchanged) {
    EXPECT_EQ(std::size(SavedGames), Serialize(Model::SaveGameData())[10])
        << "The newest version has no game here. This is one:\n"
        << Common::ToBase64(FilledSession());
    for (const auto* text : std::span(SavedGames).subspan(1)) {
        auto saved = Common::FromBase64(text);
        const auto model = Deserialize(saved, Content());
        ASSERT_TRUE(model) << text;
        auto written = Serialize(*model);
        const auto end = saved.size() - 5; // A newer section may begin within the last byte before the end marker.
        saved[10] = written[10];           // the version
        saved.resize(end);
        written.resize(end);
        EXPECT_EQ(written, saved);
    }
}

TEST(Serializer, UpgradesTheFirstVersion) {
    const auto model = Deserialize(Common::FromBase64(SavedGames[0]), Content());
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
    EXPECT_EQ(model->Regions.Factions[2], 6);
    EXPECT_THAT(model->StarMap.DiscoveredStars, ElementsAre(10, 11, 12, 13));
    EXPECT_THAT(model->StarMap.SecuredStars, ElementsAre(11, 12));
    EXPECT_THAT(model->StarMap.EnemiesOnStars, ElementsAre(12, 13));
    EXPECT_EQ(model->StarMap.StarModeZoom, 3);
    EXPECT_EQ(model->Shop.Purchases[9]["fuel"].Time, 7);
    EXPECT_EQ(model->Shop.Purchases[9]["fuel"].Quantity, 3);
    EXPECT_EQ(model->Inventory.Satellites[3], 1);
    EXPECT_EQ(model->Wormholes.Routes[4], 8);
    EXPECT_EQ(model->Inventory.Components.Count(), 2);
    EXPECT_EQ((model->Inventory.Components[{.Id = 5, .Quality = 1, .Modification = 2, .UpgradeLevel = 3}]), 5);
    EXPECT_EQ((model->Inventory.Components[{.Id = 0, .Quality = 255, .Modification = 255, .UpgradeLevel = 255}]), 1);
}

TEST(Serializer, ADamagedGameIsRefusedOrCanBeSavedAgain) {
    const RecordingLog quiet;
    for (const auto* text : SavedGames) {
        const auto bytes = Common::FromBase64(text);
        ASSERT_TRUE(Deserialize(bytes, Content()));
        ReadDamaged(bytes, [](const Common::Bytes& damaged) {
            std::unique_ptr<Model::SaveGameData> model;
            ASSERT_NO_THROW(model = Deserialize(damaged, Content()));
            EXPECT_TRUE(!model || Deserialize(Serialize(*model), Content()));
        });
    }
}

} // namespace
