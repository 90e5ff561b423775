#include "engine/controls/interactive/Toggle.h"
#include "gui/windows/GuiManager.h"
#include "main/workshop/WorkshopFixture.h"
#include "screens/research/TechTreeLayout.h"
#include "services/text/Localization.h"
#include "support/BuiltInContent.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"
#include "world/player/MotherShip.h"

#include <deque>

using Player::Technology;

namespace {

// Lays out neutral technologies with these requirements, and gives the slot of each as "x,y", or "-" if it has none.
std::string Slots(const std::vector<std::vector<int>>& requirements) {
    const auto records = Content().All<GameDatabase::Technology>();
    const Technology model(**std::ranges::find_if(records, [](const auto* record) {
        return !record->Special && &Technology(*record).Faction() == &GameDatabase::Faction::Empty();
    }));
    std::deque<Technology> technologies(requirements.size(), model);
    std::vector<const Technology*> all;
    for (std::size_t i = 0; i < requirements.size(); ++i) {
        for (const int other : requirements[i])
            technologies[i].Requirements.push_back(&technologies[std::size_t(other)]);
        all.push_back(&technologies[i]);
    }

    const auto places = Screens::LayOutTechTree(Player::TechnologyList(all), model.Faction(), {1, 1});
    std::string slots;
    for (const auto* technology : all) {
        const auto place = std::ranges::find(places, technology, &Screens::TechPlace::Technology);
        if (!slots.empty()) slots += " ";
        if (place == places.end()) {
            slots += "-";
            continue;
        }
        const int y = int(place->Position.Y);
        slots += std::to_string(int(place->Position.X - float(y % 2) / 2)) + "," + std::to_string(y);
    }
    return slots;
}

TEST(TechTreeLayoutTest, TechnologiesStandBelowTheirRequirementsAndCloseToThem) {
    EXPECT_EQ(Slots({}), "");
    EXPECT_EQ(Slots({{1, 2}, {2}, {}}), "0,2 0,1 0,0") << "a row below the last requirement";
    EXPECT_EQ(Slots({{}, {}, {}, {2}, {0}}), "2,0 0,0 1,0 0,1 1,1") << "crossed links are untangled";
}

TEST(TechTreeLayoutTest, TechnologiesThatNeedEachOtherAreLeftOutAndLoggedOnce) {
    Content(); // Loading it logs, too.
    const RecordingLog log;
    EXPECT_EQ(Slots({{}, {2}, {1}, {0}, {0, 1}}), "0,0 - - 0,1 -");
    EXPECT_EQ(log.Lines(), "BuildTechTree: bad tech data\n");
}

class ResearchTest : public WorkshopFixture {
protected:
    std::string NameOf(const Technology& technology) { return technology.GetName(Get<Services::Localization>()); }

    // The neutral technology within reach that stands furthest to the left, where the tree opens.
    const Technology& NextTechnology() {
        auto places = Screens::LayOutTechTree(Research().Technologies().All(), Neutral(), {1, 1});
        std::erase_if(places, [this](const auto& place) {
            const auto& technology = *place.Technology;
            return technology.Hidden || Research().IsTechResearched(technology) ||
                   !Research().IsTechAvailable(technology);
        });
        return *std::ranges::min(places, {}, [](const auto& place) { return place.Position.Length(); }).Technology;
    }
};

TEST_F(ResearchTest, AResearchCostsThePointsThatTheButtonShowsAndOnlyOnce) {
    const auto& technology = NextTechnology();
    GiveFunds(Neutral(), {0, 0, technology.Price - 1});
    Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
    Wait(1);
    Click("ShowResearch");
    EXPECT_FALSE(CanPress({"ResearchButton"}));

    Click(NameOf(technology));
    EXPECT_EQ(TextAt({"ResearchPriceText"}), std::to_string(technology.Price));
    Click("ResearchButton");
    EXPECT_FALSE(Research().IsTechResearched(technology)) << "a point is lacking";

    GiveFunds(Neutral(), {0, 0, technology.Price + 1234});
    Click("ResearchButton");
    Click("ResearchButton");
    EXPECT_TRUE(Research().IsTechResearched(technology));
    EXPECT_EQ(Funds(Neutral()).Techs, 1234);
    EXPECT_EQ(TextAt({"Factions", "ResearchPointText"}), "+1,234");
    EXPECT_TRUE(dynamic_cast<Engine::Toggle&>(*At({"Factions", "Tab"})).IsOn()) << "its tree is still shown";
    EXPECT_NE(Find("AlreadyResearched"), nullptr);

    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Find("TechTree"), nullptr);
    EXPECT_EQ(StateOf(*this), Game::StateType::StarMap);
}

TEST_F(ResearchTest, AFactionsTreeOpensWithItsFirstPointsAndKeepsItsSecrets) {
    const auto& faction = *Get<GameDatabase::Database>().FactionsWithEmpty().at(1);
    const auto factionName = Get<Services::Localization>().GetString(faction.Name);
    const auto places = Screens::LayOutTechTree(Research().Technologies().All(), faction, {1, 1});
    auto& windows = Get<Gui::GuiManager>();
    windows.OpenWindow("Research");
    Wait(1);
    EXPECT_EQ(Find(factionName), nullptr);
    Click("Back");

    Research().AddResearchPoints(faction, 3);
    windows.OpenWindow("Research");
    Wait(1);
    Click(factionName);
    EXPECT_EQ(TextAt({"Title"}), "Research · " + factionName);
    EXPECT_NE(Find(NameOf(*places.front().Technology)), nullptr);
    EXPECT_EQ(Find(NameOf(*places.back().Technology)), nullptr);
    EXPECT_FALSE(CanPress({"?????"}));
}

TEST_F(ResearchTest, ATreeWithoutAUsableTechnologySaysSoAndCanBeLeft) {
    for (const auto* technology : Research().Technologies().All().OfFaction(Neutral()))
        Research().Technologies().Get(technology->Data().Id)->Requirements = {technology};
    const ExpectedErrors errors{"BuildTechTree: bad tech data"};
    Get<Gui::GuiManager>().OpenWindow("Research");
    Wait(1);
    EXPECT_NE(Find("$ResearchEmpty"), nullptr);
    EXPECT_EQ(Find("Plate"), nullptr);
    Click("Back");
    EXPECT_EQ(Find("TechTree"), nullptr);
}

} // namespace
