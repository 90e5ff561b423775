#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "support/ExpectedErrors.h"
#include "world/game/messages/DebugConsoleLogger.h"
#include "world/game/saves/GameDataManager.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <thread>

using Common::Trace;

namespace {

class DebugConsoleTest : public testing::Test, protected TestPlayer {
protected:
    DebugConsoleTest() {
        InstallMod("work");
        ChooseMod("work");
        Start();
        Logger().GetMessages(0);
    }

    Game::DebugConsoleLogger& Logger() { return Get<Game::DebugConsoleLogger>(); }
};

TEST_F(DebugConsoleTest, AnErrorBringsTheButtonThatShowsTheLog) {
    const ExpectedErrors errors{"No such hull", "The fleet is lost", "Out of fuel"};
    Trace::Log("Looking for hulls");
    Frames(1);
    EXPECT_EQ(Find("OpenConsole"), nullptr);

    Trace::LogError("No such hull");
    try {
        try {
            throw std::runtime_error("Out of fuel");
        } catch (const std::exception&) {
            std::throw_with_nested(std::runtime_error("The fleet is lost"));
        }
    } catch (const std::exception& error) {
        Trace::LogException(error);
    }
    Frames(2);
    Look("DebugConsoleButton");
    Click("OpenConsole");
    for (const auto* line : {"Looking for hulls", "[Error] No such hull", "[Exception] The fleet is lost"})
        EXPECT_NE(Find(line), nullptr) << line;
    EXPECT_EQ(Find("Out of fuel"), nullptr);
    Click("Unfold");
    EXPECT_NE(Find("Out of fuel"), nullptr);
    Look("DebugConsole");
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Find("OpenConsole"), nullptr);
}

TEST_F(DebugConsoleTest, ItKeepsTheNewestLinesOnceAndOnlyWhileTheDatabaseWantsIt) {
    const ExpectedErrors errors{"thrown"};
    for (int i = 0; i < 150; ++i) Trace::Log(std::to_string(i));
    Trace::LogException(std::runtime_error("thrown in the game"));
    std::thread([] { Common::EngineLog().LogException(std::runtime_error("thrown on a thread")); }).join();

    const auto entries = Logger().GetMessages(100);
    ASSERT_EQ(entries.size(), 100u);
    EXPECT_EQ(entries[0].Message, "52");
    EXPECT_EQ(entries[98].Message, "thrown in the game");
    EXPECT_EQ(entries[99].Message, "thrown on a thread");
    EXPECT_TRUE(Logger().GetMessages(100).empty());

    Get<Game::GameDataManager>().LoadMod("", false);
    Logger().GetMessages(0);
    Trace::LogException(std::runtime_error("thrown without a mod"));
    EXPECT_TRUE(Logger().GetMessages(100).empty());
}

} // namespace
