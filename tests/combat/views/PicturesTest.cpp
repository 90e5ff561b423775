/*
 * Draws battles into images and counts the pixels that change, to catch content that shows nothing
 * or leaves something behind. A test usually captures a reference picture, adds or switches on its
 * subject, lets time run and compares what Look returns. Where one stage serves many records, each
 * round must end by clearing it, or leftovers would count for the next one. The later tests let
 * two fleets fight, to compare a battle with and without drawing and to count draw calls and
 * textures.
 */
#include "combat/effects/BattlePreloader.h"
#include "combat/effects/EffectFactory.h"
#include "combat/factories/SpaceObjectFactory.h"
#include "combat/views/Stage.h"
#include "combat/views/Templates.h"
#include "services/scenes/LoadingProgressSignal.h"
#include "services/scenes/Preloader.h"

#include <gtest/gtest.h>

using namespace Combat;
using GameDatabase::Component;

namespace {

// A change has to exceed this many of the 320 * 180 = 57600 pixels before it counts as seen.
constexpr int Legible = 12; // pixels of the test window

// The extra armor and energy keep a hull alive under fire and its systems supplied, so that a
// picture doesn't depend on how long the ship lasts.
Shipyard::Specification Sturdy() {
    auto spec = Shipyard::BareHull();
    spec.Stats.EquipmentStats.ArmorPoints += 5000;
    spec.Stats.EquipmentStats.EnergyPoints += 5000;
    return spec;
}

TEST(Pictures, EveryWeaponIsSeenOnItsWayToTheTarget) {
    Stage stage;
    std::set<const GameDatabase::Ammunition*> shown;
    for (const auto* component : Content().All<Component>()) {
        // Each ammunition is fired once, by the first weapon that uses it. The weapon is tested
        // first, so that a component without one doesn't mark its ammunition as shown.
        if (!component->Weapon || !shown.insert(component->Ammunition).second) continue;
        auto spec = Sturdy();
        spec.Platforms.emplace_back(GameDatabase::Barrel{.Position = {0.9f, 0}})
            .Weapons.push_back({component->Weapon, component->Ammunition, {}, 0});
        const auto gunner = stage.Launch(spec);
        stage.Launch(Sturdy(), UnitSide::Enemy, Stage::Start + Vector2{8.5f, 0}, 150);
        stage.Scene().Camera = {Stage::Start + Vector2{5, 0}, 4};
        stage.Run(0.1f);
        // Both ships are already in this picture, so they don't count as a difference later.
        const auto idle = stage.Capture();

        gunner->Controls().SetSystem(0, true);
        const auto& weapon = component->Weapon->Stats;
        if (weapon.WeaponClass == GameDatabase::WeaponClass::RequiredCharging) {
            // Such a weapon is held for 1 / FireRate seconds, which is 2 s at a rate of 0.5, and
            // then let go. The other weapons stay switched on while their pictures are taken.
            stage.Run(1 / weapon.FireRate);
            stage.Look("charge-" + component->Name.substr(1));
            gunner->Controls().SetSystem(0, false);
        }
        int most = 0, moment = 0;
        // The pictures are taken 0.08, 0.22, 0.46 and 0.86 s after the shot. The largest
        // difference counts, since a short flash and a slow bullet are best seen at different
        // moments.
        for (const float seconds : {0.08f, 0.14f, 0.24f, 0.4f}) {
            stage.Run(seconds);
            const auto name = "weapon-" + component->Name.substr(1) + "-" + std::to_string(++moment);
            most = std::max(most, Stage::Difference(idle, stage.Look(name)));
        }
        EXPECT_GT(most, Legible) << component->Name;
        stage.Clear();
    }
}

TEST(Pictures, EveryDeviceThatIsSwitchedOnChangesThePicture) {
    Stage stage;
    for (const auto* device : Content().All<GameDatabase::Device>()) {
        using enum GameDatabase::DeviceClass;
        const auto kind = device->Stats.DeviceClass;
        const bool isTail = kind == WormTail || kind == WormTailV2;
        // A device without a button is skipped, unless it is a tail. Tails are compared with the
        // empty scene instead of the idle ship, and the camera looks 5 behind the start for them.
        if ((!device->Stats.ControlButtonIcon && !isTail) || kind == ClonningCenter) continue;

        stage.Scene().Camera = {Stage::Start + Vector2{isTail ? -5.0f : 1, 0}, 5};
        auto spec = Sturdy();
        spec.Devices.push_back({device->Stats, 0});
        const auto empty = stage.Capture();
        const auto ship = stage.Launch(spec);
        // This gives a repair device something to mend. It is little compared to the 5000 points
        // that Sturdy adds.
        ship->Stats().Armor.Take(100);
        const auto idle = isTail ? empty : stage.Capture();
        ship->Controls().SetSystem(0, true);
        // Point defense has nothing to show without a target, so a shot is sent back towards the
        // ship from 6 ahead of it.
        if (kind == PointDefense) {
            stage.Run(1);
            stage.Shoot(Stage::Start + Vector2{6, 2}, {-20, -4}, {});
        }
        if (kind == Accelerator) ship->Controls().SetThrottle(1);

        int most = 0, moment = 0;
        // A repair bot gets 3 s instead of 1.2 s for its last picture.
        for (const float seconds : {0.1f, 0.14f, 0.4f, kind == RepairBot ? 3 : 1.2f}) {
            stage.Run(seconds);
            const auto name = "device-" + std::to_string(device->Id.Value) + "-" + std::to_string(++moment);
            most = std::max(most, Stage::Difference(idle, stage.Look(name)));
        }
        EXPECT_GT(most, Legible) << device->Id.ToString();
        stage.Clear();
    }
}

TEST(Pictures, EveryEffectShowsSomethingAndLeavesNothing) {
    Stage stage;
    auto& effects = stage.Context.Get<EffectFactory>();
    stage.Scene().Camera = {{}, 4};
    const auto empty = stage.Capture();
    const auto check = [&](const std::string& name, const SharedEffect& effect) {
        // The qualifier is needed: in the body of a test, a plain Run would find the member
        // function of testing::Test.
        Combat::Run(*effect, {.Size = 2.5f, .Color = {0.4f, 0.7f, 1}, .Lifetime = 1});
        int most = 0, moment = 0;
        for (const float seconds : {0.08f, 0.12f, 0.16f, 0.24f}) {
            stage.Run(seconds);
            const auto picture = stage.Look("effect-" + name + "-" + std::to_string(++moment));
            most = std::max(most, Stage::Difference(empty, picture));
        }
        EXPECT_GT(most, Legible) << name;
        // The pictures took 0.6 s, so this brings the time to 1.1 s, past the lifetime of 1. An
        // effect that is still counted now has failed to end.
        stage.Run(0.5f);
        EXPECT_EQ(effects.Count(), 0u) << name;
    };
    for (const auto* record : Content().All<GameDatabase::VisualEffect>())
        check(record->Id.ToString(), effects.CreateEffect(*record));
    for (const auto* name : {"Flash", "FlashAdditive", "Sprite", "OrbAdditive", "EnergyField", "Wave", "WaveThin",
                             "WaveStrong", "SmokeSimple", "SmokeSimpleAdditive", "Smoke", "SmokeAdditive", "Spark",
                             "Lightning", "LightningStrike", "Laser", "EngineLight"})
        check(name, effects.CreateEffect(name));
    const auto hull = stage.Context.Get<Templates>().Picture(Shipyard::BareHull().Stats.ShipModel().ModelImage);
    // These two are given the picture of a hull to work with, unlike the effects above.
    for (const auto* name : {"MainShield", "Wreck"}) check(name, effects.CreateEffect(name, hull));
}

TEST(Pictures, EveryNamedTemplateIsSeen) {
    Stage stage;
    auto& templates = stage.Context.Get<Templates>();
    const auto hull = templates.Picture(Shipyard::BareHull().Stats.ShipModel().ModelImage);
    const auto empty = stage.Capture();
    const std::pair<std::string, std::vector<std::string>> folders[] = {
        {"Bullets",
         {"CommonProjectile", "Plasma2", "CommonRocket", "Laser", "Lightning", "EnergyBeam", "Spark", "Mine", "Arc",
          "WormHole", "Hook", "CircularSaw", "PiercingLaserBeam"}},
        {"Objects",
         {"EnergyShield", "EnergyShieldOutline", "FrontalShield", "WormSegment", "Decoy", "RepairBot", "Asteroid",
          "Planet"}},
        {"Exploration",
         {"Crater", "Crater2", "Volcano", "Volcano2", "Container", "Vortex", "Box", "Rock", "Asteroid", "GasCloud",
          "ShipWreck"}},
    };
    for (const auto& [folder, names] : folders) {
        for (const auto& name : names) {
            const auto& look = templates.Get("Combat/" + folder + "/" + name);
            const bool isBullet = folder == "Bullets";
            // The unit is put together by hand from the template's body and view, so what is seen
            // comes from the template and not from a factory.
            const auto body = look.CreateBody(stage.Scene(), {.Position = {1, 0}, .Scale = isBullet ? 0.6f : 3});
            const auto unit = std::make_shared<Unit>(stage.Scene(), UnitType(UnitClass::SpaceObject, UnitSide::Neutral),
                                                     body, look.CreateView(hull));
            unit->View()->Color = folder == "Exploration" ? Common::Color{} : Common::Color{0.4f, 0.8f, 1};
            if (isBullet && look.Collider != ObjectTemplate::ColliderKind::Shape) unit->View()->Size = 3;
            stage.Scene().AddUnit(unit);
            stage.Scene().Camera = {{1, 0}, 2};
            stage.Run(0.3f);
            EXPECT_GT(Stage::Difference(empty, stage.Look("template-" + folder + name)), Legible) << name;
            stage.Scene().Clear();
        }
    }
}

TEST(Pictures, AShieldLightsUpWhenItIsHitAndAShadowDarkensTheGround) {
    Stage stage;
    stage.Scene().Camera = {Stage::Start, 2.5f};
    // The rock lies behind the ship across the whole view, because a shadow needs a lit ground to
    // darken.
    stage.Context.Get<SpaceObjectFactory>().CreatePlanetaryObject(PlanetaryObject::Rock,
                                                                  {.Position = Stage::Start, .Size = 12});
    auto spec = Sturdy();
    spec.Stats.EquipmentStats.ShieldPoints = 100;
    const auto ship = stage.Launch(spec);
    const auto calm = stage.Look("shield-calm");
    ship->Affect({.KineticDamage = 1}, nullptr);
    stage.Run(0.06f);
    EXPECT_GT(Stage::Difference(calm, stage.Look("shield-hit")), 1000);
    stage.Run(0.5f);
    // The glow must be gone after half a second. This also makes the calm picture a valid
    // reference for the shadow below.
    EXPECT_LT(Stage::Difference(calm, stage.Capture()), Legible);

    const auto hull = stage.Context.Get<Templates>().Picture(spec.Stats.ShipModel().ModelImage);
    // The variable holds on to the effect while the picture is taken.
    const auto shadow = stage.Context.Get<EffectFactory>().CreateEffect("Shadow", hull, &ship->Body());
    EXPECT_GT(Stage::Difference(calm, stage.Look("shadow")), 500);
}

TEST(Pictures, FriendAndFoeLookDifferentEvenInTheSameColor) {
    // Both sides get the same gray, so that color can't be what tells them apart.
    Stage stage({.Sides = SideColors{{0.5f, 0.5f, 0.5f}, {0.5f, 0.5f, 0.5f}}});
    stage.Scene().Camera = {Stage::Start, 1.5f};
    // Each ship is launched at the same place and cleared afterwards, so two pictures differ only
    // by the side.
    const auto look = [&](UnitSide side, const char* name) {
        stage.Launch(Sturdy(), side);
        stage.Run(0.1f);
        auto picture = stage.Look(name);
        stage.Clear();
        return picture;
    };
    const auto friendly = look(UnitSide::Player, "side-own");
    // The flames flicker a little differently each time.
    EXPECT_LT(Stage::Difference(friendly, look(UnitSide::Ally, "side-ally")), 5 * Legible);
    // The two limits are far apart: flicker may change up to 60 pixels, while a foe has to change
    // more than 240.
    EXPECT_GT(Stage::Difference(friendly, look(UnitSide::Enemy, "side-enemy")), 20 * Legible);
}

// Each different hull costs draw calls, so the choice of builds must not grow with the content.
const GameDatabase::ShipBuild& PickBuild(int index) {
    const auto& builds = Content().All<GameDatabase::ShipBuild>();
    // With 120 builds or more, index 125 gives build 5. The list must not be empty, as its size is
    // the divisor.
    return *builds[static_cast<std::size_t>(index) % std::min<std::size_t>(builds.size(), 120)];
}

// Two fleets of the content's builds face each other, fly and fire all they have.
std::vector<std::shared_ptr<Ship>> StartBattle(Stage& stage, int count, int stride, float spacing) {
    // The count must be at least 2, or there are no rows to divide by below. 8 ships give 2 rows
    // on each side, 200 give 10.
    const int rows = static_cast<int>(std::sqrt(count / 2));
    std::vector<std::shared_ptr<Ship>> ships;
    for (int i = 0; i < count; ++i) {
        const float side = i % 2 ? 1 : -1;
        // Even numbers stand on the left, odd ones on the right, filling one column after the
        // other outwards. With 2 rows and a spacing of 8, ship 5 is the third on its side: column
        // 1, row 0, at {1.9 * 8, -0.5 * 8} = {15.2, -4}.
        const Vector2 place{side * (static_cast<float>(i / 2 / rows) + 0.9f) * spacing,
                            (static_cast<float>(i / 2 % rows) - static_cast<float>(rows - 1) / 2) * spacing};
        const auto& build = PickBuild(i * stride);
        // Each ship is turned towards the center. The reference is good only within this round,
        // since the next emplace_back may move the vector's elements.
        const auto& ship = ships.emplace_back(stage.Launch(
            Shipyard::Specify(build), i % 2 ? UnitSide::Enemy : UnitSide::Ally, place, Angle(Vector2{} - place)));
        ship->Controls().SetThrottle(0.7f);
        for (int system = 0; system < ship->Systems().Count(); ++system) ship->Controls().SetSystem(system, true);
    }
    return ships;
}

TEST(Pictures, ABattleIsTheSameWithAndWithoutDrawing) {
    // Each call builds a stage of its own, so that drawing is the only thing that differs between
    // the two fights.
    const auto fight = [](bool isDrawn) {
        Stage stage;
        auto& objects = stage.Context.Get<SpaceObjectFactory>();
        objects.CreatePlanet({17, -19}, 32, {0.5f, 0.65f, 0.7f});
        objects.CreateAsteroid({-3, 10}, {0.3f, 0}, 3, 45, 900, 1);
        const auto ships = StartBattle(stage, 8, 17, 8);
        stage.Scene().Camera = {{}, 13};
        for (int i = 0; i < 6; ++i) {
            stage.Run(0.5f);
            if (i == 1 || i == 3)
                ships[static_cast<std::size_t>(i)]->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
            if (isDrawn) stage.Look("battle-" + std::to_string(i), 1600);
        }
        std::vector<float> state;
        // The vector of shared pointers keeps the two destroyed ships readable, so they are part
        // of the state as well.
        for (const auto& ship : ships)
            state.insert(state.end(), {ship->Body().Position().X, ship->Stats().Armor.Value()});
        return state;
    };
    // The numbers are compared exactly. If drawing moved a unit or used up a random number of the
    // battle, they would drift apart.
    EXPECT_EQ(fight(true), fight(false));
}

TEST(Pictures, TwoHundredShipsTakeFewDrawCallsAndNoneOffTheScreen) {
    Stage stage;
    const auto ships = StartBattle(stage, 200, 1, 7);
    stage.Run(0.5f);
    // The indices run from 0 to 133 in steps of 7, alternately even and odd, so both fleets lose
    // ten ships.
    for (std::size_t i = 0; i < 20; ++i) ships[i * 7]->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    stage.Run(0.3f);

    stage.Scene().Camera = {{}, 45};
    stage.Look("battle-large", 1600);
    // There are more ships than calls allowed, so ships have to be drawn together to pass.
    EXPECT_LE(Stage::Window().Calls(), 150);

    // The fleets fight around the origin, far outside this view. Units that were still drawn would
    // show up in the count.
    stage.Scene().Camera = {{0, 500}, 25};
    stage.Capture();
    EXPECT_LE(Stage::Window().Calls(), 1);
}

TEST(BattlePreloader, NoFrameOfABattleLoadsAPicture) {
    Stage stage;
    // The stage doesn't come with the preloading services, so they are added here, and initialized
    // before the first Load.
    stage.Context.Refer(Stage::Window());
    stage.Context.Add<Services::LoadingProgressSignal>();
    stage.Context.Add<Services::Preloader>();
    stage.Context.Add<BattlePreloader>();
    stage.Context.Initialize();
    // The preloading loop and StartBattle must use the same count and stride. Otherwise ships
    // would appear whose builds were never preloaded.
    constexpr int Count = 12, Stride = 13;
    for (int i = 0; i < Count; ++i) stage.Context.Get<BattlePreloader>().Load(Shipyard::Specify(PickBuild(i * Stride)));

    // Textures are numbered as they are made.
    const int before = Engine::Texture(1, 1).Number();
    const auto ships = StartBattle(stage, Count, Stride, 8);
    stage.Run(2);
    // Destroying all ships brings what is shown at their end into the check, too.
    for (const auto& ship : ships) ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    stage.Run(0.1f);
    // Two textures made in a row have neighboring numbers. Had the battle made 3 of its own, this
    // would be before + 4.
    EXPECT_EQ(Engine::Texture(1, 1).Number(), before + 1);
}

} // namespace
