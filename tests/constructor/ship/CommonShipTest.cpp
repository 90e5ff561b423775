/*
 * Covers what a player's ship adds to its build: change tracking, arena copies, paint and hull
 * modifications. A ship owns a model and lists of components, and a change made through any of the
 * parts tried here shows in the ship's own changed flag. The model derives its stats from the hull
 * record and its list of modifications and leaves the record as it was. Paint and modifications
 * each pack into one integer for saving, and reading a damaged modification gives an empty one.
 */
#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipBuilder.h"
#include "support/BuiltInContent.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

const GameDatabase::ShipBuild& AnyBuild() {
    // More than three components leave some over after a test has removed one: a later change in
    // the list below still reads the component at index 0.
    for (const auto* build : Content().All<GameDatabase::ShipBuild>())
        if (build->Ship->ShipType == GameDatabase::ShipType::Common && build->Components.size() > 3) return *build;
    throw std::logic_error("The content has no ships");
}

TEST(CommonShip, KnowsWhetherItHasChanged) {
    CommonShip ship(AnyBuild(), Content());
    // A ship just made from a build counts as changed until the flag is cleared.
    EXPECT_TRUE(ship.DataChanged());
    // The satellite has to be there before the loop, since one of the changes reaches through it.
    ship.SetSecondSatellite(
        std::make_shared<CommonSatellite>(*Content().All<GameDatabase::Satellite>()[0], SharedComponents()));

    const std::function<void()> changes[] = {
        [&] { ship.SetName("Kestrel"); },
        [&] { ship.SetExperience(200); },
        [&] { ship.ColorScheme.SetHue(0.5f); },
        [&] { ship.Components.RemoveAt(0); },
        [&] { ship.SecondSatellite()->Components.Add(ship.Components[0]); },
        [&] { ship.Model().Modifications.Add({}); },
        [&] { ship.Model().ResetLayout(); },
    };
    for (const auto& change : changes) {
        // The flag is cleared before each change, so that a change which fails to set it cannot
        // hide behind the one before.
        ship.SetDataChanged(false);
        EXPECT_FALSE(ship.DataChanged());
        change();
        EXPECT_TRUE(ship.DataChanged());
    }
    // An empty name brings back the name of the hull.
    ship.SetName("");
    EXPECT_EQ(ship.Name(), AnyBuild().Ship->Name);
}

TEST(CommonShip, IsCopiedForTheArenaWithItsStrengthAndWithoutItsExperience) {
    CommonShip original(AnyBuild(), Content());
    original.SetName("Kestrel");
    original.SetExperience(Experience::FromLevel(100));
    // The second argument becomes the damage multiplier of the copy. Level 100 multiplies the
    // original's damage by 11; the copy has 3 and not 33, so the experience is not counted on top.
    // The name comes along but is fixed from then on.
    const auto copy = CommonShip::CreateForArena(original, 3);
    EXPECT_EQ(copy->Name(), "Kestrel");
    EXPECT_THROW(copy->SetName("Other"), std::logic_error);
    EXPECT_FLOAT_EQ(original.CreateBuilder().Bonuses.DamageMultiplier.Value(), 11);
    EXPECT_FLOAT_EQ(copy->CreateBuilder().Bonuses.DamageMultiplier.Value(), 3);

    // The copy has a component list of its own, so emptying it leaves the original armed.
    copy->Components.Clear();
    EXPECT_GT(original.Components.Count(), 0);
}

TEST(ShipColorScheme, RoundsToBytesAndPacks) {
    ShipColorScheme paint;
    EXPECT_EQ(paint.Value(), 0xFFFFFF);
    // 0.5 * 255 is 127.5 and becomes 128, the 0x80 above the three low bytes. The saturation of
    // 0.001 gives 0.255 and rounds to zero, and the scheme type is the leading 01.
    paint.SetHue(0.5f); // halves go to the even neighbour
    paint.SetSaturation(0.001f);
    paint.SetType(ShipColorScheme::SchemeType::Hsv);
    EXPECT_EQ(paint.Value(), 0x010080FFFFFF);
    paint.SetValue(0x010203040506);
    EXPECT_EQ(paint.Value(), 0x010203040506);
}

TEST(ShipModification, ChangesTheHullAndNotItsRecord) {
    GameDatabase::Ship hull;
    hull.Layout = GameDatabase::Layout("4");
    hull.ModelScale = 1;
    GameDatabase::Barrel barrel;
    barrel.WeaponClass = "B";
    hull.Barrels = GameDatabase::List<GameDatabase::Barrel>({barrel});
    ShipModel model(hull, &Content());
    ModificationFactory factory(Content());

    // Suitability depends on the model's present state: the same modification is refused once it
    // has been added.
    EXPECT_TRUE(IsSuitable(ModificationType::AutoTargeting, model));
    for (const auto type :
         {ModificationType::AutoTargeting, ModificationType::WeaponClass, ModificationType::SatelliteSize,
          ModificationType::HeatDefense, ModificationType::HeatDefense, ModificationType::Infected})
        model.Modifications.Add(factory.Create(type));
    EXPECT_FALSE(IsSuitable(ModificationType::AutoTargeting, model));

    // The two heat defenses add up, hence twice the setting. The infection brings a built-in
    // device, which the model has to find in the content it was given.
    const auto& settings = Content().Settings<GameDatabase::ShipModSettings>();
    const auto& stats = model.Stats();
    EXPECT_EQ(stats.Barrels[0].AutoAimingArc, 20);
    EXPECT_EQ(stats.Barrels[0].WeaponClass, "");
    // The model changes barrels of its own. The hull record still has the class it was given.
    EXPECT_EQ(hull.Barrels[0].WeaponClass, "B");
    EXPECT_EQ(stats.MaxSatelliteSize, GameDatabase::SizeClass::Cruiser);
    EXPECT_FLOAT_EQ(stats.HeatResistanceMultiplier.Bonus(), 2 * settings.HeatDefenseValue);
    ASSERT_EQ(stats.BuiltinDevices.size(), 1u);
    EXPECT_EQ(stats.BuiltinDevices[0]->Stats.DeviceClass, GameDatabase::DeviceClass::ToxicWaste);

    // Stats follow from the list of modifications, so clearing it takes the aiming arc back to the
    // hull's value.
    model.Modifications.Clear();
    EXPECT_EQ(model.Stats().Barrels[0].AutoAimingArc, 0);
}

TEST(ShipModification, ComesFromThePerksOfABuild) {
    using enum GameDatabase::ShipPerkType;
    GameDatabase::ShipBuild build;
    build.Ship = AnyBuild().Ship;
    build.Perks.Perk1 = EnergyDefense;
    build.Perks.Perk2 = UnlimitedRespawn; // is left out
    build.Perks.Perk3 = LightWeight;
    RecordingLog log;
    const ShipModel model(build, &Content());
    // The perk in the middle has no modification to match, so it is logged and skipped, and the
    // other two keep their order.
    ASSERT_EQ(model.Modifications.Count(), 2);
    EXPECT_EQ(model.Modifications[0].Type(), ModificationType::EnergyDefense);
    EXPECT_EQ(model.Modifications[1].Type(), ModificationType::LightWeight);
    // Modifications that come with the build are its starting state and not a change made by the
    // player.
    EXPECT_FALSE(model.DataChanged());
    EXPECT_NE(log.Lines(), "");
    // Without a database perks are passed over, and the model can still be made.
    EXPECT_EQ(ShipModel(build, nullptr).Modifications.Count(), 0);
}

TEST(ShipModification, PacksAndNeverCostsAShip) {
    ModificationFactory factory(Content());
    // The type sits in the upper 32 bits and the seed in the lower: 1 * 4294967296 + 5. For
    // WeaponClass the seed is dropped and just 8 * 4294967296 remains. An empty modification has
    // type -1.
    EXPECT_EQ(factory.Create(ModificationType::HeatDefense, 5).Serialize(), 4294967301);
    EXPECT_EQ(factory.Create(ModificationType::WeaponClass, 5).Serialize(), 34359738368);
    EXPECT_EQ(ShipModification().Serialize(), -4294967296);
    EXPECT_EQ(factory.Deserialize(4294967301), factory.Create(ModificationType::HeatDefense, 5));
    EXPECT_THROW(factory.Create(ModificationType::UnlimitedRespawn), std::invalid_argument);

    RecordingLog log;
    // Create throws for a type it cannot make, but Deserialize logs it and returns an empty
    // modification, so a ship can still be loaded. The packed -1 is a proper value and is read
    // without a message.
    for (const std::int64_t type : {7, 12, -2})
        EXPECT_EQ(factory.Deserialize(type * 0x100000000), ShipModification()) << type;
    EXPECT_EQ(factory.Deserialize(ShipModification().Serialize()), ShipModification());
    EXPECT_EQ(log.Lines(), "Unknown ship modification - 7\nUnknown ship modification - 12\n"
                           "Unknown ship modification - -2\n");
}

} // namespace
