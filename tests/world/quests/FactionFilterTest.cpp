#include "world/quests/FactionFilter.h"

#include "database/records/Factions.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace GameDatabase;
using Quests::FactionFilter;

namespace {

TEST(FactionFilter, EachTypeAndUseAdmitsItsOwnFactions) {
    const TextDatabase database({
        R"({"ItemType": 14, "Id": 1, "HideFromMerchants": true, "NoTerritories": true})",
        R"({"ItemType": 14, "Id": 2, "HideResearchTree": true, "NoWanderingShips": true})",
        R"({"ItemType": 14, "Id": 3, "HomeStarDistance": 11, "WanderingShipsDistance": 10})",
    });
    using enum FactionFilterType;
    const struct {
        FactionFilterType Type;
        bool (FactionFilter::*Use)(const Faction&) const;
        const char* Admitted;
    } cases[] = {
        {AllButList, &FactionFilter::IsSuitableForLoot, "23"},
        {ListOnly, &FactionFilter::IsSuitableForLoot, "1"},
        {StarOwnersAndList, &FactionFilter::IsSuitableForBase, "13"},
        {AllAvailable, &FactionFilter::IsSuitableForFleet, "13"},
        {AllAvailable, &FactionFilter::IsSuitableForLoot, "2"},
        {AllAvailable, &FactionFilter::IsSuitableForResearch, "1"},
        {AllAvailable, &FactionFilter::IsSuitableForBase, "2"},
    };
    for (const auto& [type, use, expected] : cases) {
        const RequiredFactions required{type, List(std::vector{database.Find<Faction>(1)})};
        const FactionFilter filter(&required, 10, *database.Find<Faction>(3));
        std::string admitted;
        for (const int id : {1, 2, 3})
            if ((filter.*use)(*database.Find<Faction>(id))) admitted += std::to_string(id);
        EXPECT_EQ(admitted, expected) << static_cast<int>(type);
    }
}

} // namespace
