#include "database/LegacyNames.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

TEST(LegacyNames, LeadToTheRecordsOfToday) {
    EXPECT_EQ(LegacyShipNames.GetId("mothership"), 83);
    EXPECT_EQ(LegacyShipBuildNames.GetId("mothership_1"), 220);
    EXPECT_EQ(LegacyShipBuildNames.GetId("Mothership_1"), -1);
    EXPECT_EQ(LegacyShipBuildNames.GetId("-"), -1); // stands for ids that never had a name
    EXPECT_EQ(LegacyShipBuildNames.GetName(218), "");
    EXPECT_EQ(LegacyShipBuildNames.GetName(225), "test");
    EXPECT_EQ(LegacySatelliteNames.GetId("4s"), 12);
    EXPECT_EQ(LegacyTechnologyNames.GetId("4s"), 87);
    EXPECT_EQ(LegacyTechnologyNames.GetId("TitaniumArmor_S"), 262);
    EXPECT_EQ(LegacyTechnologyNames.GetId(""), -1);
}

} // namespace
