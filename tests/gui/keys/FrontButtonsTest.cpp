#include "gui/keys/FrontButtons.h"
#include "engine/controls/ControlsFixture.h"
#include "engine/controls/interactive/Pressable.h"

namespace Gui {
namespace {

using FrontButtonsTest = Engine::ControlsFixture;

TEST_F(FrontButtonsTest, TheWayDownLeadsThroughTheButtonsInARow) {
    auto& window = Open(R"(<window><column gap="10">
        <toggle name="Open" width="400" height="200" pad="100 20 20 20">
            <button name="Left" width="220"/>
            <button name="Right" width="80"/>
        </toggle>
        <toggle name="Closed" width="400" height="60"/>
    </column></window>)");
    Tree.SetFocus(&window);
    const FrontButtons buttons(Tree);
    const auto next = [&](const char* from, Common::Vector2 way) {
        return buttons.Neighbor(dynamic_cast<Engine::Pressable&>((*this)[from]), way)->Name();
    };
    EXPECT_EQ(next("Open", {0, -1}), "Left");
    EXPECT_EQ(next("Left", {1, 0}), "Right");
    EXPECT_EQ(next("Right", {0, -1}), "Closed");
    EXPECT_EQ(next("Closed", {0, 1}), "Open");
}

TEST_F(FrontButtonsTest, WhatAListHasScrolledAwayIsReachedOnlyInThatList) {
    auto& window = Open(R"(<window>
        <scroll scroll="across" anchor="top left" width="300" height="60"><row>
            <button name="Seen" width="300"/><button name="Away" width="300"/>
        </row></scroll>
        <button name="Ship" anchor="top left" y="-80" width="300"/>
        <button name="Replace" anchor="top left" x="700" y="-80" width="300"/>
    </window>)");
    Tree.SetFocus(&window);
    const FrontButtons buttons(Tree);
    const auto right = [&](const char* from) { return buttons.Neighbor((*this)[from], {1, 0})->Name(); };
    EXPECT_EQ(right("Ship"), "Replace");
    EXPECT_EQ(right("Seen"), "Away");
}

} // namespace
} // namespace Gui
