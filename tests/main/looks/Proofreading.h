#pragma once

#include "engine/controls/ControlTree.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/Interface.h"
#include "main/looks/TextFaults.h"
#include "main/TestPlayer.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <string>
#include <vector>

// What the walks through all windows share. Each runs once for each language and proofreads every window on all three
// shapes of screen. `tools/pictures` saves what they see.
//
//     TEST_P(MarketPicturesTest, IsWhole) { ... player.Proofread("Market"); }
//     IN_EVERY_LANGUAGE(MarketPicturesTest);

using InEveryLanguage = testing::TestWithParam<const char*>;

#define IN_EVERY_LANGUAGE(Suite)                                                                                       \
    INSTANTIATE_TEST_SUITE_P(, Suite, testing::ValuesIn(TestPlayer::Languages),                                        \
                             [](const auto& language) { return std::string(language.param); })

inline constexpr auto TallestDisplay = TestPlayer::Displays[1]; // It has the most rows in sight to click on.
inline constexpr auto LowestDisplay = TestPlayer::Displays[2];

inline constexpr std::int64_t Fortune = 888'888'888'888;
inline constexpr auto LongShipName = "Her Majesty's Unsinkable Mammoth"; // as long as the editor allows

// Checks a part of the screen in its present shape, without a frame. It is quick enough for every record of a kind.
inline void ExpectWholeTexts(Engine::Control& part, const std::string& what) {
    part.Tree()->LayOut();
    for (const auto& fault : FindTextFaults(part)) ADD_FAILURE() << what << ": " << fault;
}

// Selects each entry of a list in turn, and checks the part of the screen that tells of it.
inline void ProofreadEach(const Engine::Control& list, Engine::Control& details) {
    for (auto* child : std::vector(list.Children())) {
        if (!child->IsShown()) continue;
        auto* toggle = dynamic_cast<Engine::Toggle*>(child);
        if (!toggle) {
            ProofreadEach(*child, details);
        } else if (toggle->IsInteractable()) {
            toggle->Set(true);
            ExpectWholeTexts(details, toggle->Describe());
        }
    }
}
