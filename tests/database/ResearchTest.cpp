/*
 * Checks that the shipped technologies can be played through: each can be researched starting from
 * technologies without needs, each component has one, and each belongs to a faction with a
 * workshop. Both tests load the database from the project's assets and walk over its technologies,
 * using the same function to tell whose they are.
 */
#include "database/Database.h"
#include "database/records/All.h"
#include "support/ProjectFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

using namespace GameDatabase;

namespace {

// A hull's technology has no faction of its own and takes that of the hull. The other forms need a
// Faction field, or the generic case does not compile.
const Faction* FactionOf(const Technology& technology) {
    return technology.Form.Visit(Match{[](const Technology_Ship& form) { return form.Ship->Faction; },
                                       [](const auto& form) { return form.Faction; }});
}

TEST(Research, EveryPartCanBeLearntFromTheRootsOfItsFaction) {
    Database database(std::make_unique<BuiltInSource>(ProjectFolder() + "/assets/Database"), "");
    std::string error;
    ASSERT_TRUE(database.TryLoad("", error)) << error;

    // Presents are bought, never researched. What leads in a circle or to another faction is never reached.
    std::set<const Technology*> reached;
    // Passes are repeated until one adds nothing, so the order of the records does not matter. If
    // B needs A but is listed first, the first pass takes A, the second B, and the third ends the
    // loop. The start value differs from the empty set's size, or no pass would run.
    for (std::size_t before = ~0u; before != reached.size();) {
        before = reached.size();
        for (const auto* technology : database.All<Technology>())
            if (std::ranges::all_of(technology->Dependencies, [&](const Technology* needed) {
                    return reached.contains(needed) && !needed->Special && FactionOf(*needed) == FactionOf(*technology);
                }))
                reached.insert(technology);
    }

    std::set<const Component*> parts;
    std::set<const Faction*> withFreeRoot;
    for (const auto* technology : database.All<Technology>()) {
        EXPECT_TRUE(reached.contains(technology)) << technology->Id.ToString();
        if (const auto* form = technology->Form.As<Technology_Component>()) parts.insert(form->Component);
        // A faction needs a technology that costs nothing, or the player could not begin its tree.
        if (technology->Price == 0 && !technology->Special) withFreeRoot.insert(FactionOf(*technology));
    }
    // The player can't take a part out of a bought ship without its technology.
    for (const auto* part : database.All<Component>()) EXPECT_TRUE(parts.contains(part)) << part->Name;
    for (const auto* faction : database.All<Faction>())
        EXPECT_TRUE(faction->HideResearchTree || withFreeRoot.contains(faction)) << faction->Name;
}

TEST(Research, EveryTechnologyHasAWorkshopThatBuildsIt) {
    Database database(std::make_unique<BuiltInSource>(ProjectFolder() + "/assets/Database"), "");
    std::string error;
    ASSERT_TRUE(database.TryLoad("", error)) << error;

    std::set<const Faction*> openedByQuests;
    // The node alone counts, not whether the quest can be reached.
    for (const auto* quest : database.All<QuestModel>())
        for (const auto& node : quest->Nodes)
            if (const auto* workshop = node.Form.As<Node_OpenWorkshop>()) openedByQuests.insert(workshop->Faction);
    for (const auto* technology : database.All<Technology>()) {
        const auto* faction = FactionOf(*technology);
        EXPECT_TRUE(!faction->NoTerritories || openedByQuests.contains(faction)) << technology->Id.ToString();
    }
}

} // namespace
