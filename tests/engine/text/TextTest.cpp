#include "engine/text/Text.h"

#include "engine/TestWindow.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

#include <string>

using namespace Engine;

namespace {

TEST(Text, BreaksLinesWhereItsLanguageAllows) {
    const struct {
        const char* Text;
        float Width;
        int Lines;
    } cases[] = {
        {"", 0, 1},
        {"one line without a bound", 0, 1},
        {"two\nlines", 0, 2},
        {"an empty line\n\nbetween", 0, 3},
        {"wrap wrap", 70, 2},
        {"wrap      wrap", 70, 2}, // spaces end a line, they begin none
        {"half-way", 70, 2},
        {"incomprehensibility", 130, 2}, // too long for any line
        {"中文没有空格", 50, 3},
        {"中文。中文。", 50, 4}, // the full stop takes its letter along
        {"\xFF\xC3", 0, 1},      // no text at all
    };
    for (const auto& [text, width, lines] : cases) {
        const auto block = LayOut(text, {.Size = 24, .Area = {width, 0}});
        EXPECT_EQ(block->Lines(), lines) << text;
        EXPECT_LE(block->Size().X, width > 0 ? width : 1000) << text;
    }
}

TEST(Text, ShrinksUntilItFits) {
    const std::string text = "Nobody has ever won a race in one";
    const TextStyle style{.Size = 40, .MinSize = 10, .Area = {300, 60}};
    const auto block = LayOut(text, style);
    EXPECT_LT(block->LetterSize(), 40);
    EXPECT_GT(block->LetterSize(), 10);
    EXPECT_LE(block->Size().X, 300);
    EXPECT_LE(block->Size().Y, 60);
    EXPECT_EQ(LayOut("Nobody", style)->LetterSize(), 40);
    EXPECT_EQ(LayOut(std::string(300, 'W'), style)->LetterSize(), 10) << "no smaller than allowed";
    EXPECT_EQ(LayOut(text, style), block) << "measured once";
}

// Where the letters are, in units.
Common::Rect Seen(const Image& image) {
    int left = image.Width, right = 0, top = image.Height, bottom = 0;
    for (int y = 0; y < image.Height; ++y)
        for (int x = 0; x < image.Width; ++x) {
            if (image.At(x, y).R < 0.3f) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    return {left * 5.0f, 900 - bottom * 5.0f, (right - left) * 5.0f, (bottom - top) * 5.0f};
}

TEST(Text, StandsWhereItsStyleSays) {
    const auto draw = [](Horizontal horizontal, Vertical vertical, Common::Vector2 area) {
        return Seen(Capture([&](Canvas& canvas) {
            const TextStyle style{.Size = 100, .Area = area, .Horizontal = horizontal, .Vertical = vertical};
            canvas.Draw(*LayOut("HH", style), {.Position = {400, 300}});
        }));
    };
    const auto center = draw(Horizontal::Center, Vertical::Middle, {800, 400});
    EXPECT_NEAR(center.Center().X, 800, 6);
    EXPECT_NEAR(center.Center().Y, 500, 6);
    EXPECT_NEAR(center.Height, 65, 6) << "capitals";
    EXPECT_NEAR(draw(Horizontal::Left, Vertical::Top, {800, 400}).X, 400, 15);
    EXPECT_NEAR(draw(Horizontal::Right, Vertical::Bottom, {800, 400}).Right(), 1200, 15);
    EXPECT_NEAR(draw(Horizontal::Right, Vertical::Top, {}).Right(), 400, 15) << "to a point";
    EXPECT_LT(draw(Horizontal::Right, Vertical::Top, {}).Top(), 300);
}

TEST(Text, ShowsEveryLanguageAndABoxForWhatNoFontHas) {
    const ExpectedErrors errors{"No font missing.ttf"};
    for (const char* letter : {"W", "Ж", "設", "り", "한", "✕", "←", "\U0010FFFD"}) {
        const auto seen = Seen(Capture([&](Canvas& canvas) {
            canvas.Draw(*LayOut(letter, {.Size = 100}), {.Position = {800, 500}});
        }));
        EXPECT_GT(seen.Width, 20) << letter;
        EXPECT_GT(Measure(letter, {.Size = 100}).X, 20) << letter;
    }
    EXPECT_TRUE(LayOut("\t\r\n", {})->Shapes(1).empty()) << "these are no letters";
    SetFallbackFonts({"missing.ttf", "notosanscjk-regular.TTC#2"});
    EXPECT_GT(Measure("設", {.Size = 100}).X, 90) << "a missing font is left out";
    SetFallbackFonts({});
    EXPECT_TRUE(HasSystemFont("PLAY-regular.ttf"));
    EXPECT_FALSE(HasSystemFont("missing.ttf"));
}

} // namespace
