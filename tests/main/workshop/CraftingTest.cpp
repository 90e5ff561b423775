#include "main/workshop/WorkshopFixture.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/workshop/Workshop.h"
#include "world/states/CampaignSignals.h"

using Player::CraftingPrice;
using Player::Technology;

namespace {

class CraftingTest : public WorkshopFixture {
protected:
    // The workshop lists nothing but the first technology that passes the test, and has it selected.
    template <class Test>
    const Technology& OpenWith(int workshopLevel, Test test, const GameDatabase::Faction* owner = nullptr) {
        const auto all = Research().Technologies().All();
        for (const auto* technology : all) Research().ForgetTech(*technology);
        const auto& technology = **all.Where(test).begin();
        Research().ResearchTechForFree(technology);
        Get<Game::OpenWorkshopSignal>().Fire(owner ? *owner : technology.Faction(), workshopLevel);
        Wait(1);
        Click(technology.GetName(Get<Services::Localization>()));
        return technology;
    }

    static bool IsModifiable(const Technology& technology) {
        return technology.Price > 0 && technology.Component() && !technology.Component()->PossibleModifications.empty();
    }

    int CountInHold(const Technology& technology, bool modified) {
        int count = 0;
        for (const auto& [info, quantity] : Get<Player::PlayerInventory>().Components)
            if (&info.Data() == technology.Component() && info.HasModification() == modified) count += quantity;
        return count;
    }
};

TEST_F(CraftingTest, EachQualityCostsWhatItsPanelShowsAndGivesOneItem) {
    const auto& technology = OpenWith(1000, IsModifiable);
    const auto& faction = technology.Faction();
    const int plain = CountInHold(technology, false), modified = CountInHold(technology, true);
    for (const auto* quality : {"CommonPanel", "ImprovedPanel", "SuperiorPanel"}) {
        SCOPED_TRACE(quality);
        const auto price = PriceIn(quality);
        EXPECT_GT(price.Credits, 0);
        GiveFunds(faction, price + CraftingPrice{7, 1, 2});
        Click("Technology"); // off and on again, to show the new funds
        Click("Technology");
        ClickAt({quality, "CreateButton"});
        EXPECT_EQ(Funds(faction), (CraftingPrice{7, 1, 2}));
        EXPECT_EQ(TextAt({"Header", "CreditsText"}), "7");
        EXPECT_EQ(TextAt({"Header", "TechsText"}), "2");

        Press(SDL_SCANCODE_ESCAPE); // closes the item's details, and not the workshop
        ASSERT_NE(At({quality, "CreateButton"}), nullptr);
        EXPECT_FALSE(CanPress({quality, "CreateButton"}));
    }
    EXPECT_EQ(CountInHold(technology, false), plain + 1);
    EXPECT_EQ(CountInHold(technology, true), modified + 2);
}

TEST_F(CraftingTest, NothingIsMadeWithoutTheLevelOrAnyPartOfThePrice) {
    const auto& technology = OpenWith(1000, IsModifiable);
    const auto& faction = technology.Faction();
    const auto price = PriceIn("SuperiorPanel");
    const int level = std::stoi(TextAt({"SuperiorPanel", "Level"}));
    const std::pair<CraftingPrice, int> shortfalls[] = {{{1, 0, 0}, 0}, {{0, 1, 0}, 0}, {{0, 0, 1}, 0}, {{}, 1}};
    auto& workshop = Get<Player::Workshop>();
    for (const auto& [funds, levels] : shortfalls) {
        GiveFunds(faction, price - funds);
        EXPECT_FALSE(workshop.TryCraft(technology, Player::CraftItemQuality::Superior, level - levels));
        EXPECT_EQ(Funds(faction), price - funds);
    }
    EXPECT_TRUE(workshop.TryCraft(technology, Player::CraftItemQuality::Superior, level));
}

TEST_F(CraftingTest, TheHeaderShowsThePointsThatTheChosenDesignCosts) {
    const auto& owner = *Get<GameDatabase::Database>().FactionsWithEmpty().at(1);
    GiveFunds(owner, {0, 0, 30});
    GiveFunds(Neutral(), {0, 0, 4});
    const auto isNeutral = [](const Technology& technology) {
        return IsModifiable(technology) && &technology.Faction() == &Neutral();
    };
    OpenWith(1000, isNeutral, &owner);
    EXPECT_EQ(TextAt({"Header", "TechsText"}), "4");
    Click("Technology");
    EXPECT_EQ(TextAt({"Header", "TechsText"}), "30");
}

TEST_F(CraftingTest, ASatelliteComesInTheCommonQualityOnly) {
    const auto& technology = OpenWith(1000, [](const Technology& candidate) { return candidate.Satellite(); });
    EXPECT_EQ(At({"CommonPanel", "NotAvailable"}), nullptr);
    EXPECT_NE(At({"ImprovedPanel", "NotAvailable"}), nullptr);
    GiveFunds(technology.Faction(), {10'000'000, 1000, 1000});
    EXPECT_FALSE(Get<Player::Workshop>().TryCraft(technology, Player::CraftItemQuality::Superior, 1000));
}

} // namespace
