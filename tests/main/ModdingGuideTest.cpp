#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/controls/interactive/TextField.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"

#include <gtest/gtest.h>

#include <fstream>
#include <regex>

namespace {

// Each file of the guide is a line with its name, and then a block of code.
void InstallTheGuidesMod() {
    std::ifstream page(PROJECT_FOLDER "/docs/modding.md");
    const std::regex fileName("`([^` ]+)`");
    std::smatch match;
    for (std::string line; std::getline(page, line);) {
        if (!std::regex_match(line, match, fileName)) continue;
        const auto file = Services::DataFolder() / "Mods" / "Starfall" / match[1].str();
        std::string text;
        std::getline(page, line);
        while (std::getline(page, line) && line != "```") text += line + "\n";
        Engine::WriteFile(file, text);
    }
}

TEST(ModdingGuide, LeadsToANewWeaponInAQuickBattle) {
    TestPlayer player;
    InstallTheGuidesMod();
    ChooseMod("starfall");
    player.Start();
    EXPECT_EQ(player.Get<Services::Localization>().GetString("$StarfallText").substr(0, 10), "Fires five");

    dynamic_cast<Engine::TextField&>(*player.Find("EditorText")).Set("9001*");
    player.Click("QuickBattle");
    player.Click("Normal");
    auto& scene = player.Get<Services::SceneManager>().Find(Services::GameScene::Combat)->Get<Combat::Scene>();
    ASSERT_NE(scene.EnemyShip(), nullptr);
    auto& ship = *scene.EnemyShip();
    const auto shots = [&] {
        return std::ranges::count_if(scene.Units(), [&](const auto& unit) {
            return unit->Owner() == &ship && unit->Class() == Combat::UnitClass::EnergyBolt;
        });
    };

    player.Click("Launch");
    for (int frame = 0; frame < 3000 && shots() == 0; ++frame) player.Frames(1);
    EXPECT_EQ(shots(), 5);
}

} // namespace
