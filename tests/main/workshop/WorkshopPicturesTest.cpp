#include "constructor/ship/CommonShip.h"
#include "gui/windows/GuiManager.h"
#include "main/workshop/WorkshopFixture.h"
#include "services/text/Localization.h"
#include "world/game/states/CampaignSignals.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"

namespace {

struct Walk {
    TestPlayer::Display Display;
    const char* Language;
};

// Each shape of screen is looked at in another language. `tools/pictures` saves what the walks see.
class WorkshopPicturesTest : public WorkshopFixture, public testing::WithParamInterface<Walk> {
protected:
    WorkshopPicturesTest() : WorkshopFixture(GetParam().Display) {}

    // The button that matters most must be whole on the screen.
    void LookAt(const std::string& name, std::string_view button) {
        Look(name);
        ASSERT_NE(Find(button), nullptr) << name;
        const auto area = Find(button)->ScreenArea();
        EXPECT_GE(area.Y, 0) << name;
        EXPECT_LE(area.Right(), float(GetParam().Display.Width)) << name;
    }

    void Advance(const GameDatabase::Faction& faction) {
        for (int row = 0; row < 2; ++row)
            for (const auto* technology : Research().GetAvailableTechs(faction))
                if (technology->Price < 6) Research().ResearchTechForFree(*technology);
        GiveFunds(faction, {999'999'999'999, 12, 9});
    }
};

TEST_P(WorkshopPicturesTest, ResearchWorkshopShipyardAndSkills) {
    const auto& faction = *Get<Player::PlayerFleet>().Ships[0]->Model().Faction;
    Advance(Neutral());
    Advance(faction);
    auto& skills = Get<Player::PlayerSkills>();
    skills.SetExperience(Player::Experience::FromLevel(9) + 800);
    for (const int id : {1, 2, 3, 4}) skills.TryAdd(id);
    for (const auto& ship : Get<Player::PlayerFleet>().Ships)
        ship->SetExperience(Constructor::Experience::FromLevel(60));
    Get<Services::Localization>().Initialize(GetParam().Language, nullptr, true);

    Get<Gui::GuiManager>().OpenWindow("Research");
    Wait(1);
    LookAt("ResearchNeutral", "ResearchButton");
    Click(Get<Services::Localization>().GetString(faction.Name));
    ClickAt({"Items", "Plate"});
    LookAt("Research", "ResearchButton");
    Click("Back");

    Get<Game::OpenWorkshopSignal>().Fire(faction, 5);
    Wait(1);
    ClickAt({"TechnologyList", "Technology"});
    LookAt("Workshop", "CreateButton");
    Click("CloseFacility");

    Get<Game::OpenShipyardSignal>().Fire(faction, 80);
    Wait(1);
    LookAt("ShipyardShips", "ShipsTab");
    ClickAt({"ShipList", "Name"});
    const auto grid = Find("Grid")->ScreenArea();
    ClickAt(Common::Vector2{grid.Right() - 10, grid.Center().Y}); // the place in front of the nose
    LookAt("ShipyardHull", "ResetCells");
    Click("ModificationsTab");
    LookAt("ShipyardLockedSlot", "UnlockSlot");
    Click("UnlockSlot");
    LookAt("ShipyardModifications", "InstallPanel");
    Click("PaintTab");
    Click("ColorSlider");
    LookAt("ShipyardPaint", "PaintButton");
    Click("CloseFacility");

    LookAt("PlayerPanel", "SkillsButton");
    Click("SkillsButton");
    WaitFor(*this, Game::StateType::SkillTree);
    Click("Skill" + std::to_string(Get<Player::Skills>()[Player::Skills::RootId].Neighbours.back()));
    LookAt("Skills", "ResetButton");
}

INSTANTIATE_TEST_SUITE_P(, WorkshopPicturesTest,
                         testing::Values(Walk{TestPlayer::Displays[0], "English"},
                                         Walk{TestPlayer::Displays[1], "German"},
                                         Walk{TestPlayer::Displays[2], "Russian"}),
                         [](const auto& info) { return info.param.Display.Name; });

} // namespace
