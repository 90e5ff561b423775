#include "engine/controls/layout/Layout.h"
#include "gui/Device.h"
#include "gui/widgets/LabeledValue.h"
#include "gui/widgets/ShipBadge.h"
#include "gui/widgets/TimeLeft.h"

#include <gtest/gtest.h>

using namespace Gui;

namespace {

TEST(FormsTest, TheTimeLeftShowsNoMoreThanItNeeds) {
    constexpr std::int64_t Second = 10'000'000;
    const struct {
        std::int64_t Ticks;
        const char* Text;
    } cases[] = {
        {1, "00:00"},
        {3599 * Second, "59:59"},
        {3600 * Second, "01:00:00"},
        {86400 * Second - 1, "23:59:59"},
        {86400 * Second, "01:00:00:00"},
        {123 * 86400 * Second, "123:00:00:00"},
    };
    TimeLeft text;
    for (const auto& [ticks, expected] : cases) {
        text.SetTime(ticks);
        EXPECT_EQ(text.Get(), expected);
        EXPECT_TRUE(text.IsActive());
    }
    text.SetTime(0);
    EXPECT_FALSE(text.IsActive());
}

TEST(FormsTest, AShipShowsItsLevelAndItsStars) {
    ShipBadge ship;
    const auto layout = Engine::Layout::Parse(R"(<row><picture name="Icon"/><text name="Class"/>
        <stack name="LevelPanel"><text name="Level"/></stack></row>)",
                                              "ship.xml");
    ASSERT_TRUE(layout.Build(ship, Engine::Vocabulary()).empty());
    const auto& stars = dynamic_cast<Engine::Text&>(*ship.Children()[1]);
    const auto& level = *ship.Children()[2];
    ship.SetLevel(7);
    ship.SetClass(GameDatabase::DifficultyClass::Class3);
    EXPECT_EQ(stars.Get(), "★★★");
    EXPECT_TRUE(level.IsActive());
    ship.SetLevel(-1);
    ship.SetClass(GameDatabase::DifficultyClass::Default);
    EXPECT_EQ(stars.Get(), "");
    EXPECT_FALSE(level.IsActive());
    EXPECT_EQ(dynamic_cast<Engine::Text&>(*level.Children().front()).Get(), "0");
}

TEST(FormsTest, AColouredFactStaysAsPaleAsItWas) {
    LabeledValue fact;
    fact.Label.SetTint({1, 1, 1, 0.5f});
    fact.SetColor({1, 0, 0, 1});
    EXPECT_EQ(fact.Label.Tint(), (Common::Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(fact.Value.Tint(), (Common::Color{1, 0, 0, 1}));
}

TEST(FormsTest, DevicesAreChosenByWhatTheyAre) {
    const std::string_view phone[] = {"Android", "Premium", "Online"};
    const std::pair<const char*, bool> cases[] = {
        {"", true},
        {"Ios", false},
        {"Ios Android", true},
        {"+Premium", true},
        {"+Ios Android", false},
        {"-Online", false},
        {"-WebGL +Online", true},
        {"-WebGL Ios", false},
    };
    for (const auto& [conditions, isFor] : cases) EXPECT_EQ(IsForDevice(conditions, phone), isFor) << conditions;
    EXPECT_THROW(IsForDevice("Andriod"), std::invalid_argument);
}

} // namespace
