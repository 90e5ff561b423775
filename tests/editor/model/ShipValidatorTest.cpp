#include "editor/model/ShipValidator.h"

#include "editor/Workshop.h"
#include "support/ExpectedErrors.h"

using namespace ShipEditor;
using GameDatabase::ModificationQuality;

namespace {

struct Storage : IShipPartsStorage {
    void AddComponent(const Constructor::ComponentInfo& info) override { Parts.push_back(info.Data().Id.Value); }
    void AddSatellite(const GameDatabase::Satellite& satellite) override { Hulls.push_back(satellite.Id.Value); }

    std::vector<int> Parts, Hulls;
};

using ShipValidatorTest = Workshop;

TEST_F(ShipValidatorTest, WhatNoLongerFitsGoesToTheStorage) {
    const ExpectedErrors errors{"Invalid component"};
    const auto ship = MakeShip({At(Unique, 0, 2), At(GunA, 3, 0), At(Plate, 1, 2), At(Plate, 2, 2), At(Corner, 5, 5)});
    ship->SetFirstSatellite(MakeSatellite(Pod, {At(Unique, 0, 0), At(Plate, 1, 0)}));
    ship->SetSecondSatellite(MakeSatellite(Barge, {At(Prototype, 0, 0)}));
    EXPECT_FALSE(ShipValidator::IsLayoutValid(*ship));

    Storage storage;
    ShipValidator::RemoveInvalidParts(*ship, &storage);
    EXPECT_EQ(Listed(ship->Components), "5@0,2 1@2,2 1@1,2");
    EXPECT_EQ(Listed(ship->FirstSatellite()->Components), "1@1,0");
    EXPECT_FALSE(ship->SecondSatellite());
    EXPECT_EQ(storage.Parts, (std::vector<int>{GunA, Corner, Unique, Prototype}));
    EXPECT_EQ(storage.Hulls, std::vector<int>{Barge});
    EXPECT_TRUE(ShipValidator::IsLayoutValid(*ship));
}

TEST_F(ShipValidatorTest, AnUnsuitableModificationIsReplacedOnlyWithoutAStorage) {
    const auto plate = At(Plate, 0, 2);
    plate->Info = {&Data(Plate), Database.Find<GameDatabase::ComponentMod>(2), ModificationQuality::P2, 5};

    const auto build = MakeShip({plate});
    ShipValidator::RemoveInvalidParts(*build);
    EXPECT_EQ(build->Components[0]->Info,
              Constructor::ComponentInfo(&Data(Plate), Data(Plate).PossibleModifications[0], ModificationQuality::P2));

    Storage storage;
    const auto owned = MakeShip({plate});
    ShipValidator::RemoveInvalidParts(*owned, &storage);
    EXPECT_EQ(owned->Components.Count(), 0);
    EXPECT_TRUE(storage.Parts.empty());
}

TEST_F(ShipValidatorTest, ComponentsThatNoPlayerCanHaveAreFound) {
    EXPECT_FALSE(ShipValidator::HasForbiddenComponents(*MakeShip({At(Plate, 0, 2), At(Prototype, 1, 2, true)})));

    const ExpectedErrors errors{"isn't available to players: Unique", "+3 upgrade: Plate", "wrong place: Prototype"};
    const auto upgraded = At(Plate, 0, 0);
    upgraded->Info = {&Data(Plate), nullptr, {}, 3};
    for (const auto& component : {At(Unique, 0, 0), upgraded, At(Prototype, 0, 0)}) {
        const auto ship = MakeShip();
        ship->SetSecondSatellite(MakeSatellite(Pod, {component}));
        EXPECT_TRUE(ShipValidator::HasForbiddenComponents(*ship));
    }
}

} // namespace
