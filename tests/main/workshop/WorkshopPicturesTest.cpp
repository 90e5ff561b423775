#include "constructor/ship/CommonShip.h"
#include "engine/controls/display/Text.h"
#include "gui/windows/GuiManager.h"
#include "main/looks/Proofreading.h"
#include "main/workshop/WorkshopFixture.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/states/CampaignSignals.h"

namespace {

class WorkshopPicturesTest : public WorkshopFixture, public testing::WithParamInterface<const char*> {
protected:
    WorkshopPicturesTest() : WorkshopFixture(TallestDisplay) { SetLanguage(GetParam()); }

    const GameDatabase::Faction& OwnFaction() { return *Get<Player::PlayerFleet>().Ships[0]->Model().Faction; }

    void Advance(const GameDatabase::Faction& faction) {
        for (int row = 0; row < 2; ++row)
            for (const auto* technology : Research().GetAvailableTechs(faction))
                if (technology->Price < 6) Research().ResearchTechForFree(*technology);
        GiveFunds(faction, {Fortune, 12'345, 999});
    }

    // This is the widest text of a price, which has seven digits at most. Only a mod asks that much.
    void RaisePrice(Path amount) { dynamic_cast<Engine::Text&>(*At(amount)).Set("8,888,888 K"); }
};

TEST_P(WorkshopPicturesTest, ResearchWorkshopShipyardAndSkills) {
    const auto& faction = OwnFaction();
    Advance(Neutral());
    Advance(faction);
    auto& skills = Get<Player::PlayerSkills>();
    skills.SetExperience(Player::Experience::FromLevel(9) + 800);
    for (const int id : {1, 2, 3, 4}) skills.TryAdd(id);
    for (const auto& ship : Get<Player::PlayerFleet>().Ships) {
        ship->SetExperience(Constructor::Experience::FromLevel(60));
        ship->SetName(LongShipName);
    }

    Get<Gui::GuiManager>().OpenWindow("Research");
    Wait(0.5f);
    Proofread("ResearchNeutral");
    Click(Get<Services::Localization>().GetString(faction.Name));
    ClickAt({"Items", "Plate"});
    Proofread("Research");
    const auto* dearest = std::ranges::max(Research().GetAvailableTechs(faction), {}, &Player::Technology::Price);
    GiveFunds(faction, {Fortune, 12'345, dearest->Price - 1});
    Click(dearest->GetName(Get<Services::Localization>()));
    Proofread("ResearchLacking");
    GiveFunds(faction, {Fortune, 12'345, 999});
    Click("Back");

    Get<Game::OpenWorkshopSignal>().Fire(faction, 5);
    Wait(0.5f);
    ClickAt({"TechnologyList", "Technology"});
    RaisePrice({"SuperiorPanel", "Credits", "Amount"});
    Proofread("Workshop");
    Click("CloseFacility");

    Get<Game::OpenShipyardSignal>().Fire(faction, 80);
    Wait(0.5f);
    Proofread("ShipyardShips");
    ClickAt({"ShipList", "Name"});
    const auto grid = Find("Grid")->ScreenArea();
    ClickAt(Common::Vector2{grid.Right() - 10, grid.Center().Y}); // the place in front of the nose
    RaisePrice({"CellCredits", "Amount"});
    Proofread("ShipyardHull");
    Click("ModificationsTab");
    RaisePrice({"UnlockPrice", "Credits", "Amount"});
    Proofread("ShipyardLockedSlot");
    Click("UnlockSlot");
    Proofread("ShipyardModifications");
    Click("PaintTab");
    Click("ColorSlider");
    Proofread("ShipyardPaint");
    Click("CloseFacility");

    Click("SkillsButton");
    WaitFor(*this, Game::StateType::SkillTree);
    Wait(0.5f);
    ProofreadEach(*Find("Nodes"), *Find("NameText")->Parent());
    Click("Skill" + std::to_string(Get<Player::Skills>()[Player::Skills::RootId].Neighbours.back()));
    Proofread("Skills");
}

TEST_P(WorkshopPicturesTest, AShipyardSaysWhatIsLacking) {
    GiveFunds(Neutral(), {});
    Get<Game::OpenShipyardSignal>().Fire(OwnFaction(), 1);
    Wait(0.5f);
    ClickAt({"ShipList", "Name"});
    for (const std::string page : {"Layout", "Modifications", "Paint"}) {
        Click(page + "Tab");
        Proofread("ShipyardLacking" + page);
    }
}

TEST_P(WorkshopPicturesTest, EveryTechnologyFitsItsTreeAndItsWorkshop) {
    for (const auto* technology : Research().Technologies().All()) Research().ResearchTechForFree(*technology);
    const auto factions = Get<GameDatabase::Database>().FactionsWithEmpty();
    for (const auto* faction : factions) GiveFunds(*faction, {Fortune, 12'345, 999});
    auto& screen = Get<Gui::Interface>().Controls();
    screen.Resize(
        {float(LowestDisplay.Width), float(LowestDisplay.Height)}); // It has the least room for a description.

    Get<Gui::GuiManager>().OpenWindow("Research");
    Wait(0.5f);
    ProofreadEach(*Find("Factions"), screen);
    Press(SDL_SCANCODE_ESCAPE);

    for (const auto* faction : factions) {
        Get<Game::OpenWorkshopSignal>().Fire(*faction, 100);
        Wait(0.2f);
        ExpectWholeTexts(screen, faction->Name);
        ProofreadEach(*Find("TechnologyList"), *Find("Hint")->Parent());
        Press(SDL_SCANCODE_ESCAPE);
    }
}

IN_EVERY_LANGUAGE(WorkshopPicturesTest);

} // namespace
