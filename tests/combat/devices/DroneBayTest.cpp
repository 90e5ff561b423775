#include "combat/devices/DroneBay.h"

#include "combat/Shipyard.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

struct DroneBayTest : testing::Test, Shipyard {
    // Each bay holds two drones, and all their keys are held.
    void LaunchCarrier(float buildSpeed, const std::vector<int>& extraCycles) {
        auto bay = FindSpecification([](const auto& spec) { return !spec.DroneBays.empty(); }).DroneBays[0];
        bay.KeyBinding = 0;
        bay.DroneBay.Capacity = 2;
        bay.DroneBay.EnergyConsumption = 5;

        auto spec = BareHull();
        spec.Stats.EquipmentStats.DroneReconstructionSpeed =
            buildSpeed - spec.Stats.ShipSettings().BaseDroneReconstructionSpeed;
        for (const int cycles : extraCycles) {
            bay.DroneBay.BuildExtraCycles = cycles;
            spec.DroneBays.push_back(bay);
        }

        Carrier = Launch(spec);
        for (const int index : Carrier->Systems().FindAll<DroneBay>([](const DroneBay&) { return true; })) {
            Bays.push_back(Carrier->Systems().As<DroneBay>(index));
            Carrier->Controls().SetSystem(index, true);
        }
    }

    void LoseAllDrones() {
        Carrier->Controls().ClearSystems();
        for (const auto& ship : All<Ship>())
            if (ship != Carrier) ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    }

    std::shared_ptr<Ship> Carrier;
    std::vector<DroneBay*> Bays;
};

TEST_F(DroneBayTest, BaysShareOnePlatformAndWithoutAReplicatorRunEmpty) {
    LaunchCarrier(0, {0, 0});
    Battlefield::Run(1);
    EXPECT_EQ(Bays[0]->ActiveDrones() + Bays[1]->ActiveDrones(), 2);

    Battlefield::Run(2);
    EXPECT_NEAR(Carrier->Stats().Energy.Value(), 80, 0.01);
    ASSERT_EQ(All<Ship>().size(), 5u);
    for (const auto& ship : All<Ship>()) {
        EXPECT_EQ(ship->GetOwnerShip(), Carrier.get());
        EXPECT_EQ(ship->Side(), UnitSide::Player);
    }

    LoseAllDrones();
    Battlefield::Run(10);
    EXPECT_EQ(Bays[0]->ActiveDrones() + Bays[0]->DronesInHangar(), 0);
    EXPECT_EQ(Bays[0]->Cooldown(), 1);
}

TEST_F(DroneBayTest, LostDronesAreRebuiltCycleByCycleTheFirstBayFirst) {
    LaunchCarrier(0.5f, {0, 2});
    Battlefield::Run(3);
    LoseAllDrones();

    // A cycle takes 2 seconds, and begins up to half a second after the last.
    std::vector<std::pair<int, int>> hangars{{0, 0}};
    std::vector<float> times;
    for (float time = 0; time < 25; time += 0.1f) {
        Battlefield::Run(0.1f);
        const std::pair now(Bays[0]->DronesInHangar(), Bays[1]->DronesInHangar());
        if (now == hangars.back()) continue;
        hangars.push_back(now);
        times.push_back(time);
    }

    ASSERT_EQ(hangars, (std::vector<std::pair<int, int>>{{0, 0}, {1, 0}, {2, 0}, {2, 1}, {2, 2}}));
    EXPECT_NEAR(times[1] - times[0], 2.25, 0.35);
    EXPECT_NEAR(times[3] - times[2], 3 * 2.25, 0.85);
}

} // namespace
