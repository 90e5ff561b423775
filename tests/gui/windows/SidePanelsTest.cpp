#include "gui/windows/SidePanels.h"

#include "gui/windows/OpenWhileChosen.h"

#include <gtest/gtest.h>

using namespace Gui;

namespace {

struct Panel : Window {
    std::string Id() const override { return ""; }
    WindowClass Class() const override { return WindowClass::Common; }
    EscapeKeyAction EscapeAction() const override { return EscapeKeyAction::None; }
    void Open(const WindowArgs&) override { IsOpen = true; }
    void Close(WindowExitCode) override { IsOpen = false; }
    bool IsVisible() const override { return IsOpen; }
    bool IsEnabled() const override { return true; }
    void SetEnabled(bool) override {}

    bool IsOpen = false;
};

TEST(SidePanelsTest, AtMostOneIsOpen) {
    Panel cargo, journal;
    SidePanels panels{&cargo, &journal};
    panels.Toggle(cargo);
    panels.Toggle(journal);
    EXPECT_FALSE(cargo.IsOpen);
    EXPECT_TRUE(journal.IsOpen);
    panels.Toggle(journal);
    EXPECT_FALSE(cargo.IsOpen || journal.IsOpen);
}

TEST(SidePanelsTest, APanelIsOpenWhileAnyToggleOfItsGroupIsOn) {
    Panel panel;
    Engine::ToggleGroup group;
    group.SetAllowNone(true);
    auto &first = group.Add<Engine::Toggle>(), &second = group.Add<Engine::Toggle>();
    OpenWhileChosen(panel, group);
    first.Set(true);
    second.Set(true);
    EXPECT_TRUE(panel.IsOpen);
    second.Set(false);
    EXPECT_FALSE(panel.IsOpen);
}

} // namespace
