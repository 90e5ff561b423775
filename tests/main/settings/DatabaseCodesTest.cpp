#include "engine/controls/interactive/TextField.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "session/SessionData.h"
#include "world/game/saves/GameDataManager.h"
#include "world/quests/loot/DatabaseCodesProcessor.h"

#include <gtest/gtest.h>

namespace {

class DatabaseCodesTest : public testing::Test, protected TestPlayer {
protected:
    DatabaseCodesTest() {
        InstallMod("codes", {{"debug.json", R"({"ItemType": 108, "Codes": [
            {"Code": 42, "Loot": {"Type": 21, "Items": [
                {"Loot": {"Type": 3, "MinAmount": 500, "MaxAmount": 500}},
                {"Loot": {"Type": 30, "ItemId": 39}},
                {"Loot": {"Type": 10, "MinAmount": 2, "MaxAmount": 2, "ValueRatio": 1}}]}},
            {"Code": 42, "Loot": {"Type": 3, "MinAmount": 1, "MaxAmount": 1}},
            {"Code": 7, "Loot": {"Type": 0}}]})"}});
        ChooseMod("codes");
        Start();
    }

    std::int64_t Money() { return Get<Session::SessionData>()->Resources.Money(); }
};

TEST_F(DatabaseCodesTest, OnlyAWholeNumberOfTheListIsACode) {
    auto& codes = Get<Game::DatabaseCodesProcessor>();
    for (const auto* text : {"", " ", "42a", "4 2", "-42", "++42", "4294967338", "43"})
        EXPECT_FALSE(codes.TryExecuteDatabaseCommand(text)) << text;
    EXPECT_TRUE(codes.TryExecuteDatabaseCommand("7"));
    EXPECT_EQ(Find("Items"), nullptr) << "there is nothing to show";
    EXPECT_EQ(Money(), 0);

    for (const auto* text : {" 42 ", "+42"}) EXPECT_TRUE(codes.TryExecuteDatabaseCommand(text)) << text;
    EXPECT_EQ(Money(), 1000);
}

TEST_F(DatabaseCodesTest, TheProgressPageTakesCodesWhereThereAreAny) {
    const auto redeem = [&](const char* code) {
        dynamic_cast<Engine::TextField&>(*Find("CodeField")).Set(code);
        Click("Redeem");
    };
    Click("Settings");
    Click("Progress");
    redeem("42");
    EXPECT_EQ(Money(), 0) << "no game has begun";

    Get<Session::SessionData>()->Game.SetGameStartTime(Engine::Time::UtcTicks());
    Click("General");
    Click("Progress");
    redeem("41");
    EXPECT_NE(Find("$UnknownCode"), nullptr);
    Wait(6);
    Look("SettingsCodes");
    redeem("42");
    EXPECT_NE(Find("500"), nullptr);
    EXPECT_EQ(Money(), 500);
    Look("LootWindow");
    Click("$Ok");

    Get<Game::GameDataManager>().LoadMod("", false);
    Click("General");
    Click("Progress");
    EXPECT_EQ(Find("CodeField"), nullptr);
}

} // namespace
