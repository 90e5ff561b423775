#include "gui/keys/KeyNavigator.h"
#include "main/workshop/WorkshopFixture.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/states/CampaignSignals.h"

using Game::StateType;

namespace {

// The skills 1, 2 and 3 form a chain that begins at the root.
class SkillTreeTest : public WorkshopFixture {
protected:
    Player::PlayerSkills& Skills() { return Get<Player::PlayerSkills>(); }

    void OpenWithPoints(int points) {
        Skills().SetExperience(Player::Experience::FromLevel(points));
        EXPECT_EQ(TextAt({"SkillPoints"}), "+" + std::to_string(points));
        Click("SkillsButton");
        WaitFor(*this, StateType::SkillTree);
    }

    void Learn(const char* node) {
        Click(node);
        Click("UnlockButton");
    }

    void Reset() {
        Click("ResetButton");
        Click("$Yes");
    }
};

TEST_F(SkillTreeTest, SkillsAreUnlockedOutwardsFromTheRootWhilePointsLast) {
    OpenWithPoints(2);
    Click("Skill2");
    EXPECT_EQ(Find("UnlockButton"), nullptr) << "it lies behind a locked skill";
    EXPECT_NE(Find("LockedPanel"), nullptr);

    Learn("Skill1");
    EXPECT_NE(Find("UnlockedPanel"), nullptr);
    EXPECT_EQ(TextAt({"PointsLeft"}), "Points to spend: 1");
    Learn("Skill2");
    EXPECT_EQ(Skills().GetSkillLevel(Player::SkillType::ShipAttack), 2);
    Click("Skill3");
    EXPECT_EQ(Find("UnlockButton"), nullptr) << "no point is left";

    Press(SDL_SCANCODE_ESCAPE);
    WaitFor(*this, StateType::StarMap);
    Wait(1);
    EXPECT_NE(Find("SkillsButton"), nullptr);
    EXPECT_EQ(Find("SkillPoints"), nullptr);
}

TEST_F(SkillTreeTest, AQuestionGoesWithTheSceneThatAskedIt) {
    OpenWithPoints(1);
    Learn("Skill1");
    Click("ResetButton");
    ASSERT_NE(Find("$Yes"), nullptr);
    Get<Game::ExitSignal>().Fire(); // as another finger does on the way back
    WaitFor(*this, StateType::StarMap);
    Wait(1);
    EXPECT_EQ(Find("$Yes"), nullptr);
}

TEST_F(SkillTreeTest, EnterOnAChosenSkillGoesOnToItsButtonAndBack) {
    Skills().SetExperience(Player::Experience::FromLevel(1));
    Press(SDL_SCANCODE_RIGHT);
    Get<Game::OpenSkillTreeSignal>().Fire();
    WaitFor(*this, StateType::SkillTree);
    Wait(0.5f);
    for (int i = 0; i < 3; ++i) Press(SDL_SCANCODE_RETURN);
    EXPECT_TRUE(Skills().HasSkill(1));
    const auto& mark = Get<Gui::KeyNavigator>().Mark();
    EXPECT_TRUE(mark && mark->Contains(PlaceOf("Skill1")));
}

TEST_F(SkillTreeTest, TheFirstResetIsFreeAndEachLaterOneCostsTenStarsMore) {
    Resources().SetStars(29);
    OpenWithPoints(1);
    EXPECT_FALSE(CanPress({"ResetButton"})) << "nothing is learnt";

    Learn("Skill1");
    EXPECT_EQ(Find("ResetPrice"), nullptr);
    Reset();
    EXPECT_FALSE(Skills().HasSkill(1));
    EXPECT_EQ(Resources().Stars(), 29);
    Click("Skill2");
    EXPECT_EQ(Find("UnlockButton"), nullptr) << "the path is gone";

    Learn("Skill1");
    EXPECT_EQ(TextAt({"ResetPrice", "PriceText"}), "10");
    Reset();
    EXPECT_EQ(Resources().Stars(), 19);

    Learn("Skill1");
    EXPECT_EQ(TextAt({"ResetPrice", "PriceText"}), "20");
    EXPECT_FALSE(CanPress({"ResetButton"}));
}

} // namespace
