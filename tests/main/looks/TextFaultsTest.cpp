#include "main/looks/TextFaults.h"

#include "engine/controls/ControlTree.h"
#include "engine/controls/layout/Layout.h"
#include "engine/input/Input.h"

#include <gmock/gmock.h>

namespace {

std::vector<std::string> FaultsOf(const std::string& xml) {
    Engine::Input input;
    Engine::ControlTree screen(input);
    Engine::Layout::Parse("<form>" + xml + "</form>", "test.xml")
        .Build(screen.Add<Engine::Form>(), screen.Vocabulary());
    screen.Tick(0);
    return FindTextFaults(screen);
}

TEST(TextFaultsTest, EachKindOfFaultIsFound) {
    const std::pair<const char*, const char*> cases[] = {
        {"holds a key", R"(<text text="Costs $Nothing"/>)"},
        {"is too small", R"(<text text="Far too many words" width="90" height="20" shrink="6"/>)"},
        {"has a broken word", R"(<text text="Schiffswerft" width="90"/>)"},
        {"is larger than its place", R"(<text text="Far too many words" width="90" wrap="no"/>)"},
        {"is larger than its place", R"(<text text="Far too many words" width="90" height="30"/>)"},
        {"out of its button", R"(<button width="120"><text text="Far too many words" wrap="no"/></button>)"},
        {"out of its panel", R"(<panel height="40"><column><text text="1"/><text text="2"/></column></panel>)"},
        {"out of the screen", R"(<text text="Credits" anchor="right" x="20"/>)"},
        {"A button reaches out", R"(<button width="60" anchor="bottom" y="-20"/>)"},
        {"is half covered", R"(<button width="60" anchor="left"/><panel width="30" anchor="left"/>)"},
        {"is cut off", R"(<scroll width="90"><row><text text="Far too many words" wrap="no"/></row></scroll>)"},
        {"lies on \"Price\"", R"(<text text="Price"/><text text="Name"/>)"},
    };
    for (const auto& [fault, xml] : cases)
        EXPECT_THAT(FaultsOf(xml), testing::ElementsAre(testing::HasSubstr(fault))) << xml;
}

TEST(TextFaultsTest, WhatIsHiddenCoveredOrScrolledAwayIsNoFault) {
    for (const char* xml :
         {R"(<text text="$Nothing" hidden="yes"/>)", R"(<text text="Map"/><panel><text text="Dialog"/></panel>)",
          R"(<panel height="40"><scroll><text text="1&#10;2&#10;3"/></scroll></panel>)"})
        EXPECT_THAT(FaultsOf(xml), testing::IsEmpty()) << xml;
}

} // namespace
