#include "database/Database.h"
#include "database/records/All.h"
#include "main/Campaign.h"
#include "main/TestMod.h"
#include "world/player/research/Research.h"
#include "world/states/CampaignSignals.h"

#include <gtest/gtest.h>

#include <string>

namespace {

// A mod whose author had much to say, on the lowest screen. `Look` fails if a text leaves its place.
class LongTextsTest : public testing::Test, protected TestPlayer {
protected:
    LongTextsTest() : TestPlayer(Displays[2]) {
        std::string text;
        for (int i = 0; i < 60; ++i) text += "The harbour master reads out another clause. ";
        InstallMod("wordy", {{"English.xml", R"(<resources><string name="Clerks">Clerks</string>
                                 <string name="Clerks_History">)" +
                                                 text + R"(</string>
                                 <string name="StampText">)" +
                                                 text + "</string></resources>"},
                             {"faction.json", R"({"ItemType": 14, "Id": 90, "Name": "$Clerks", "Color": "#FFFFFF"})"},
                             {"stamp.json", R"({"ItemType": 1, "Id": 9000, "Name": "Stamp", "Description": "$StampText",
                                 "Icon": "cannon", "Faction": 90, "ComponentStatsId": 1, "Layout": "1"})"},
                             {"tech.json", R"({"ItemType": 10, "Id": 9000, "Type": 0, "ItemId": 9000, "Faction": 90,
                                 "Price": 1})"}});
        ChooseMod("wordy");
    }
};

TEST_F(LongTextsTest, AFactionsHistoryStaysInTheEncyclopedia) {
    Start();
    Click("OpenEncyclopedia");
    WaitFor(*this, Game::StateType::Starlore);
    Wait(1);
    Click("Clerks");
    EXPECT_TRUE(Find("FactionHistory"));
    Look("LongHistory");
}

TEST_F(LongTextsTest, APartsDescriptionStaysInTheWorkshop) {
    StartCampaign(*this);
    auto& research = Get<Player::Research>();
    for (const auto* technology : research.Technologies().All()) {
        const bool isStamp = technology->Component() && technology->Component()->Name == "Stamp";
        if (isStamp)
            research.ResearchTechForFree(*technology);
        else
            research.ForgetTech(*technology);
    }
    Get<Game::OpenWorkshopSignal>().Fire(*Get<GameDatabase::Database>().Find<GameDatabase::Faction>(90), 1000);
    Wait(1);
    Click("Stamp");
    EXPECT_TRUE(Find("Scroll"));
    Look("LongStory");
}

} // namespace
