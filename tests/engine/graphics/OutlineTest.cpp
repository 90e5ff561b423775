#include "engine/graphics/Outline.h"

#include "engine/physics/Figure.h"

#include <gtest/gtest.h>

#include <string>

using namespace Engine;

namespace {

// A picture of five by five blocks, the top row first, with a space between rows.
Sprite Picture(const std::string& blocks) {
    constexpr int Block = 64, Size = 5 * Block;
    Image image{Size, Size, {}};
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x)
            image.Pixels.insert(image.Pixels.end(), 4, blocks[y / Block * 6 + x / Block] == '#' ? 255 : 0);
    return Sprite(std::make_shared<Texture>(image));
}

// Which of the blocks' centres the outline holds.
std::string Inside(const std::vector<Common::Vector2>& outline) {
    const auto figure = Figure::Polygon(outline);
    std::string blocks;
    for (int i = 0; i < 25; ++i) {
        if (i > 0 && i % 5 == 0) blocks += ' ';
        const Common::Vector2 center{float(i % 5 - 2) / 5, float(2 - i / 5) / 5};
        blocks += !figure.IsEmpty() && figure.ClosestPoint(center) == center ? '#' : '.';
    }
    return blocks;
}

TEST(Outline, FollowsBaysFillsHolesAndSurroundsIslands) {
    const std::pair<std::string, std::string> cases[] = {
        {"##### #.... ###.. #.... #....", "##### #.... ###.. #.... #...."},
        {"..... .###. .#.#. .###. .....", "..... .###. .###. .###. ....."},
        {"##.## ##.## ..... ..... .....", "##### ##### ..... ..... ....."},
        {"..... ..... ..... ..... .....", "..... ..... ..... ..... ....."},
    };
    for (const auto& [picture, expected] : cases) {
        const auto outline = TraceOutline(Picture(picture), 0.02f);
        EXPECT_EQ(Inside(outline), expected);
        EXPECT_LE(outline.size(), 12u);
    }
}

} // namespace
