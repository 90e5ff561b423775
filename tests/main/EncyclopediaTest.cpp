#include "main/Campaign.h"

#include <gtest/gtest.h>

TEST(EncyclopediaTest, TellsOfAFactionAndLeadsBackToTheMenu) {
    TestPlayer player(TestPlayer::Displays[2]);
    player.Start();
    player.Look("MainMenuWithEncyclopedia");
    player.Click("OpenEncyclopedia");
    WaitFor(player, Game::StateType::Starlore);
    player.Wait(1);
    player.Look("EncyclopediaHint");
    EXPECT_NE(player.Find("$NeutralFaction"), nullptr);
    EXPECT_EQ(player.Find("FactionHistory"), nullptr);
    player.Click("$Faction_Isaura");
    EXPECT_NE(player.Find("FactionHistory"), nullptr);
    EXPECT_NE(player.Find("$Ship_isaura_freeholder"), nullptr) << "the titan among the hulls";
    player.Look("Encyclopedia");

    player.Press(SDL_SCANCODE_ESCAPE);
    WaitFor(player, Game::StateType::MainMenu);
    EXPECT_NE(player.Find("StartGame"), nullptr);
}
