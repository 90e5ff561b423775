#include "database/Database.h"
#include "database/records/Factions.h"
#include "database/records/Quests.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "session/SessionData.h"
#include "world/battle/CombatManager.h"
#include "world/battle/model/CombatModel.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/starmap/MapSignals.h"

#include <gmock/gmock.h>

using Game::StateType;
using Type = Galaxy::StarObjectType;

namespace {

class StarPanelsTest : public testing::Test, protected TestPlayer {
protected:
    StarPanelsTest() : TestPlayer(Displays[2]) {
        SetDate(2024, 12, 25);
        StartCampaign(*this);
    }

    Galaxy::Star Visit(Type type) {
        auto star = Get<Galaxy::StarMap>().GetStarById(1);
        while (!star.Objects().Contain(type) || (type == Type::StarBase && star.Region().Faction().NoMissions))
            star = Get<Galaxy::StarMap>().GetStarById(star.Id() + 1);
        JumpTo(*this, star.Id());
        Open(type);
        return star;
    }

    void Open(Type type) {
        Get<Services::MessengerContext>().Broadcast<Services::EventType::ArrivedToObject>(type);
        Wait(0.5f);
    }

    std::pair<std::int64_t, std::int64_t> CreditsAndExperience() {
        return {Game()->Resources.Money(), Game()->Upgrades.PlayerExperience()};
    }

    Session::SessionData& Game() { return Get<Session::SessionData>(); }
};

TEST_F(StarPanelsTest, EachFightIsStartedFromItsPanelAndIsNotOfferedAgain) {
    const struct {
        Type Object;
        const char* Panel;
        const char* Button;
    } cases[] = {{Type::Boss, "Boss", "Start"},
                 {Type::Ruins, "Ruins", "Start"},
                 {Type::Xmas, "Xmas", "Attack"},
                 {Type::Survival, "Survival", "Start"},
                 {Type::Challenge, "Challenge", "Start"}};
    for (const auto& [object, panel, button] : cases) {
        SCOPED_TRACE(panel);
        const auto star = Visit(object);
        Look(panel);
        if (object == Type::Challenge) Game()->CommonObjects.SetIntValue(star.Id(), 4);
        Click(button);
        WinBattle(*this);
        WaitFor(*this, StateType::StarMap);
        Open(object);
        Look(panel + std::string("After"));
        EXPECT_EQ(Find(button), nullptr);
    }
}

TEST_F(StarPanelsTest, TheEndOfTheProgramEndsALastStandLikeASurrender) {
    const auto star = Visit(Type::Survival);
    const auto fight = [&] {
        Click("Start");
        WaitFor(*this, StateType::Combat);
        Wait(0.5f);
        Click("Launch");
        auto& battle = *Get<Services::SceneManager>().Find(Services::GameScene::Combat);
        for (int wave = 0; wave < 4; ++wave) {
            battle.Get<Game::CombatModel>().EnemyFleet.Ships()[wave].Destroy();
            Wait(0.5f);
        }
        return &battle.Get<Game::CombatManager>();
    };

    const auto before = CreditsAndExperience();
    fight()->Surrender();
    Wait(1);
    Click("CloseReward");
    const auto after = CreditsAndExperience();
    EXPECT_GT(after.first, before.first);
    EXPECT_GT(after.second, before.second);

    Game()->Resources.SetMoney(before.first);
    Get<Player::PlayerSkills>().SetExperience(before.second);
    Game()->CommonObjects.SetUseTime(star.Id(), 0);
    Open(Type::Survival);
    fight();
    Quit();
    Start();
    EXPECT_EQ(CreditsAndExperience(), after);
    EXPECT_GT(Game()->CommonObjects.GetUseTime(star.Id()), 0);
}

TEST_F(StarPanelsTest, EscapeGoesBackOneStepAtATime) {
    Visit(Type::Boss);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Find("Start"), nullptr);
    EXPECT_NE(Find("Bookmark"), nullptr);
    EXPECT_EQ(Get<Player::MotherShip>().ViewMode(), Player::ViewMode::StarSystem);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Get<Player::MotherShip>().ViewMode(), Player::ViewMode::StarMap);
    Press(SDL_SCANCODE_ESCAPE);
    WaitFor(*this, StateType::MainMenu);
}

TEST_F(StarPanelsTest, AWormholeCarriesTheShipAway) {
    const auto star = Visit(Type::Wormhole);
    Look("Wormhole");
    Click("Enter");
    EXPECT_GT(Get<Player::MotherShip>().Position(), star.Id());
}

TEST_F(StarPanelsTest, ReputationOpensTheServicesOfABase) {
    const auto star = Visit(Type::StarBase);
    const auto shown = [this] {
        Open(Type::StarBase);
        std::string names;
        for (const std::string name : {"Shop", "Craft", "Shipyard", "Mission", "Capture"})
            if (Find(name)) names += name + " ";
        return names;
    };
    const struct {
        int Reputation;
        const char* Text;
        const char* Buttons;
    } cases[] = {{-3, "-3", "Mission Capture "},
                 {4, "+4", "Mission Capture "},
                 {5, "+5", "Shop Mission Capture "},
                 {59, "+59", "Shop Mission Capture "},
                 {60, "+60", "Shop Craft Mission Capture "},
                 {89, "+89", "Shop Craft Mission Capture "},
                 {90, "+90", "Shop Craft Shipyard Mission Capture "}};
    for (const auto& [reputation, text, buttons] : cases) {
        Game()->Quests.SetFactionRelations(star.Id(), reputation);
        EXPECT_EQ(shown(), buttons);
        EXPECT_NE(Find(text), nullptr);
    }
    Look("Faction");

    Game()->Quests.SetFactionRelations(star.Id(), -100);
    star.Region().SetCaptured(true);
    EXPECT_EQ(shown(), "Shop Craft Shipyard ");
}

TEST_F(StarPanelsTest, TheShopsOpenOverTheMapAndGiveItBack) {
    const auto trade = [this](const char* button, const char* window) {
        Click(button);
        EXPECT_TRUE(Get<Gui::GuiManager>().FindWindow(window)->IsVisible()) << window;
        Press(SDL_SCANCODE_ESCAPE);
        EXPECT_EQ(StateOf(*this), StateType::StarMap);
    };
    Open(Type::StarBase);
    trade("Shop", "MarketDialog");
    Visit(Type::BlackMarket);
    Look("BlackMarket");
    trade("Store", "MarketDialog");
    Visit(Type::Xmas);
    trade("Store", "SpecialStore");
}

TEST_F(StarPanelsTest, ABaseGivesOneMissionAtATimeAndItsCaptureBeginsWithATalk) {
    // Only the delivery is on offer, whoever owns the base.
    for (const auto* quest : Get<GameDatabase::Database>().All<GameDatabase::QuestModel>())
        if (quest->Name != "$Quest_signed_for") const_cast<GameDatabase::QuestModel*>(quest)->Weight = 0;

    Visit(Type::StarBase);
    Click("Mission");
    Click("Answer"); // The last one declines.
    Click("Mission");
    Click("Sign.");
    Open(Type::StarBase);
    EXPECT_EQ(Find("Mission"), nullptr);

    Click("Capture");
    EXPECT_EQ(StateOf(*this), StateType::Quest);
    Click("$Quest_free_harbour_1_a");
    WinBattle(*this);
    WaitFor(*this, StateType::Quest);
    Wait(0.5f);
    Click("$Quest_free_harbour_5_a");
    EXPECT_NE(Find("$ObjectStarBaseHint"), nullptr) << "The star's panel tells what the base offers now.";
}

} // namespace
