#include "constructor/components/IntegratedComponent.h"
#include "support/BuiltInContent.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

using GameDatabase::CellType;
using GameDatabase::ModificationQuality;

const GameDatabase::Component& ModifiableComponent() {
    for (const auto* component : Content().All<GameDatabase::Component>())
        if (!component->PossibleModifications.empty()) return *component;
    throw std::logic_error("The content has no component that can be modified");
}

TEST(ComponentInfo, PacksIntoNumbersThatSavedGamesCarry) {
    GameDatabase::Component component;
    component.Id = 1234;
    GameDatabase::ComponentMod modification;
    modification.Id = 7;
    const ComponentInfo info(&component, &modification, ModificationQuality::P2, 5);
    EXPECT_EQ(info.SerializeToInt64(), 0x000004D204070500);
    EXPECT_EQ(info.SerializeToInt32Obsolete(), 0x04D20407);

    EXPECT_EQ(ComponentInfo::FromInt64(Content(), ComponentInfo().SerializeToInt64()), ComponentInfo());
}

TEST(ComponentInfo, HasAQualityAndALevelThatExist) {
    const auto& component = ModifiableComponent();
    const ComponentInfo plain(&component, &GameDatabase::ComponentMod::Empty(), ModificationQuality::P3, 25);
    EXPECT_EQ(plain.ModificationQuality(), ModificationQuality::N3);
    EXPECT_EQ(plain.ItemQuality(), Constructor::ItemQuality::Common);
    EXPECT_EQ(plain.Level(), 20);
    EXPECT_EQ(ComponentInfo(&component, nullptr, ModificationQuality::P3, -3).Level(), 0);

    // A damaged save may hold any quality.
    const ComponentInfo damaged(&component, component.PossibleModifications[0], ModificationQuality{200});
    EXPECT_EQ(damaged.ItemQuality(), Constructor::ItemQuality::Perfect);
    EXPECT_GT(damaged.Price().Amount, 0);
}

TEST(ComponentInfo, FindsTheQualityOfALevel) {
    using enum ComponentQuality;
    const std::pair<int, ComponentQuality> levels[] = {{70, N3},  {71, N2},  {80, N2},  {90, N1},  {91, P0},
                                                       {172, P0}, {173, P1}, {265, P1}, {266, P2}, {350, P3}};
    for (const auto& [level, quality] : levels) EXPECT_EQ(QualityFromLevel(level, 100), quality) << level;
}

TEST(ComponentInfo, FitsOnCellsOfItsKind) {
    const struct {
        char Component, Cell;
        bool Fits;
    } pairs[] = {{'3', '1', true},  {'1', '3', true},  {'0', '4', true},  {'0', '*', false}, {'0', '0', false},
                 {'4', 'X', false}, {'4', '3', false}, {'3', '5', false}, {'1', '2', false}};
    for (const auto& [component, cell, fits] : pairs)
        EXPECT_EQ(CompatibleWith(CellType{component}, CellType{cell}), fits) << component << " on " << cell;
}

TEST(ComponentInfo, ComesAtRandomWithinItsBounds) {
    Common::Random random(7);
    bool hasModified = false;
    for (int i = 0; i < 200; ++i) {
        const auto info =
            ComponentInfo::TryCreateRandomComponent(Content(), 10, nullptr, random, false, ComponentQuality::P1);
        ASSERT_TRUE(info);
        EXPECT_EQ(info.Data().Availability, GameDatabase::Availability::Common);
        EXPECT_LE(info.Data().Level, 15);
        EXPECT_LE(info.ModificationQuality(), ModificationQuality::P1);
        EXPECT_TRUE(info.IsValidModification());
        hasModified |= info.HasModification();
    }
    EXPECT_TRUE(hasModified);

    GameDatabase::Database empty(nullptr, "");
    EXPECT_FALSE(ComponentInfo::TryCreateRandomComponent(empty, 10, nullptr, random, true));
}

TEST(IntegratedComponent, SurvivesEveryStoredForm) {
    const auto& component = ModifiableComponent();
    const IntegratedComponent installed{
        .Info = {&component, component.PossibleModifications[0], ModificationQuality::P3, 4},
        .X = 200,
        .Y = 3,
        .BarrelId = -1,
        .KeyBinding = -1,
        .Behaviour = 1,
        .Locked = true};
    const auto expectSame = [&](const IntegratedComponent& read, int level, int behaviour) {
        EXPECT_EQ(read.Info,
                  ComponentInfo(&component, component.PossibleModifications[0], ModificationQuality::P3, level));
        EXPECT_EQ(std::tuple(read.X, read.Y, read.BarrelId, read.KeyBinding, read.Behaviour, read.Locked),
                  std::tuple(-56, 3, -1, -1, behaviour, true)); // only the low byte is kept
    };
    expectSame(IntegratedComponent::Deserialize(Content(), installed.Serialize()), 4, 1);
    expectSame(IntegratedComponent::DeserializeObsolete(Content(), installed.SerializeObsolete()), 0, 1);
    expectSame(IntegratedComponent::DeserializeFromInt64Obsolete(Content(), installed.SerializeToInt64Obsolete()), 0,
               0);
    EXPECT_THROW(IntegratedComponent::Deserialize(Content(), Common::Bytes(13)), std::exception);
}

} // namespace
