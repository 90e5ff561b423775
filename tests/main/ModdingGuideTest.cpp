#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/controls/interactive/TextField.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"

#include <gtest/gtest.h>

namespace {

TEST(ModdingGuide, LeadsToANewWeaponInAQuickBattle) {
    TestPlayer player;
    WriteMod("Starfall", FilesOfTheGuide());
    ChooseMod("starfall");
    player.Start();
    EXPECT_EQ(player.Get<Services::Localization>().GetString("$StarfallText").substr(0, 10), "Fires five");

    dynamic_cast<Engine::TextField&>(*player.Find("EditorText")).Set("9001*");
    player.Click("QuickBattle");
    player.Click("$DifficultyNormal");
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
