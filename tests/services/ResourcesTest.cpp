#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "services/ResourceLocator.h"
#include "services/ServicesContext.h"
#include "services/text/LanguageFonts.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

using namespace Services;

namespace {

TEST(ResourceLocator, LooksInTheGamesFoldersAndThenInTheDatabase) {
    const ExpectedErrors errors{"Invalid texture format", "The picture broken can't be read",
                                "There is no picture ../Ship/scout", "There is no picture drone"};
    const TemporaryFolder folder;
    // Each picture is known by its width.
    const auto draw = [&](const char* path, int width) {
        std::filesystem::create_directories((folder.Path / path).parent_path());
        Engine::Image{width, 1, std::vector<std::uint8_t>(std::size_t(width) * 4)}.Save(folder.Path / path);
    };
    draw("Sprites/Ship/scout.png", 1);
    draw("Sprites/Ship/freighter.png", 2);
    draw("Sprites/ShipIcon/scout.png", 3);
    draw("Textures/Avatars/pirate.png", 4);
    draw("Textures/Icons/icon_gear.png", 5);
    Engine::Assets assets(folder.Path);
    draw("mod.png", 6);
    TestContent content;
    content.Images["pirate"] = content.Images["drone"] = content.Images["Scout"] =
        *Engine::ReadFile(folder.Path / "mod.png");
    content.Images["broken"] = "no picture";

    Engine::Context context;
    context.Refer(assets);
    context.Refer<TestContent, ContentSource>(content);
    context.Add<ScenesChangedSignal>();
    context.Add<ResourceLocator>();
    auto& resources = context.Get<ResourceLocator>();
    resources.Initialize();

    using enum Common::SpriteId::Type;
    const int placeholder = Engine::Texture::Placeholder()->Width();
    const struct {
        Common::SpriteId Id;
        int Width; // 0: nobody has it
    } cases[] = {
        {{"scout", Ship}, 1},
        {{"Scout", Ship}, 6},
        {{"scout", ShipIcon}, 3},
        {{"freighter", ShipIcon}, 2},
        {{"PIRATE", AvatarIcon}, 4},
        {{"pirate", Ship}, 6},
        {{"drone", Component}, 6},
        {{"icons/icon_gear", Default}, 5},
        {{"textures/icons/icon_gear", Default}, 5},
        {{"broken", Effect}, placeholder},
        {{"../Ship/scout", ShipIcon}, 0},
        {{"", Ship}, 0},
    };
    for (const auto& [id, width] : cases) {
        const auto sprite = resources.GetSprite(id);
        EXPECT_EQ(sprite ? sprite.Texture->Width() : 0, width) << id.Id;
    }

    content.Images.clear(); // another database
    content.Changed.Fire();
    EXPECT_FALSE(resources.GetSprite({"drone", Component}));
}

TEST(LanguageFonts, ThoseOfTheLanguageComeFirst) {
    EXPECT_EQ(LanguageFonts::FontsFor("Japanese").front(), "NotoSansCJK-Regular.ttc#0");
    EXPECT_EQ(LanguageFonts::FontsFor("Chinese").front(), "NotoSansCJK-Regular.ttc#2");
    EXPECT_EQ(LanguageFonts::FontsFor("German").front(), "DejaVuSans.ttf");
}

} // namespace
