/*
 * Tests behavior trees against ships built from the game's own content. One test lets the trees
 * named in the combat settings, and those attached to builds, fly a frigate until it has done
 * enough damage. The others use starbases, decoys and carriers, whose traits come from their
 * specifications. Builds are searched by their properties and not by id, so the tests depend on
 * the content having a suitable one.
 */
#include "combat/ai/ControllerFactory.h"
#include "combat/ai/tree/TreeFixture.h"
#include "combat/factories/ShipFactory.h"
#include "combat/factories/SpaceObjectFactory.h"

#include <algorithm>
#include <map>

using namespace Combat;
using namespace TreeText;
using Constructor::ShipSpecification;

namespace {

// The first build of the content that passes the test.
template <class Test> Ship::SharedSpecification FindBuild(Test test) {
    // The test sees the finished specification, with its platforms, bays and devices, and the
    // specification is moved into shared ownership only after passing. Without a match this
    // throws, so a caller never gets null.
    for (const auto* build : Content().All<GameDatabase::ShipBuild>()) {
        auto specification = Constructor::ShipBuilder(*build).Build(Content().Settings<GameDatabase::ShipSettings>());
        if (test(specification)) return std::make_shared<ShipSpecification>(std::move(specification));
    }
    throw std::runtime_error("The content has no such build");
}

// With no arc the guns can't aim by themselves, and with no drone bays no drones can do the
// damage, so a hit shows that the tree turned the ship. The check for platforms is needed because
// all_of holds for an empty list.
bool IsFrigateWithFixedGuns(const ShipSpecification& ship) {
    const auto& model = ship.Stats.ShipModel();
    return model.ShipType == GameDatabase::ShipType::Common && model.SizeClass == GameDatabase::SizeClass::Frigate &&
           ship.DroneBays.empty() && !ship.Platforms.empty() &&
           std::ranges::all_of(ship.Platforms, [](const auto& platform) { return platform.AutoAimingArc() == 0; });
}

TEST(ContentTrees, EachTreeThatFliesAShipTurnsItsFixedGunsOnAnEnemyAndHits) {
    const auto& settings = Content().Settings<GameDatabase::CombatSettings>();
    // Keyed by id, so a tree that serves several builds or settings flies once.
    std::map<int, const GameDatabase::BehaviorTreeModel*> trees;
    for (const auto* tree : {settings.EnemyAI, settings.AutopilotAI, settings.CloneAI, settings.OffensiveDroneAI})
        trees[tree->Id.Value] = tree;
    for (const auto* build : Content().All<GameDatabase::ShipBuild>())
        if (build->CustomAI) trees[build->CustomAI->Id.Value] = build->CustomAI;

    const auto frigate = FindBuild(IsFrigateWithFixedGuns);
    Battlefield field;
    auto& ships = field.Context.Get<ShipFactory>();
    for (const auto& [id, tree] : trees) {
        const auto pilot = field.Context.Get<ControllerFactory>().CreateDefaultAiController(100, tree);
        // The hunter starts facing away from the prey and has to turn most of the way round before
        // its guns bear.
        const auto hunter = ships.CreateShip(frigate, pilot, UnitSide::Ally, {1, 0}, 180);
        const auto prey = ships.CreateEnemyShip(frigate, {30, 10}, 0, -1);
        // Damage is counted in this optional record, so it has to be created before the fight
        // starts.
        const auto& dealt = hunter->Stats().Performance.emplace();
        const auto damage = [&] { return dealt.TotalArmorDamageDealt + dealt.TotalShieldDamageDealt; };

        for (int second = 0; second < 30 && damage() < 100; ++second) field.Run(1);
        EXPECT_GE(damage(), 100) << "tree " << id;
        // Both ships leave, so the next tree doesn't meet the survivors of this fight.
        hunter->Vanish();
        prey->Vanish();
    }
}

struct TreeWithRealShipsTest : TreeFixture {
    ShipFactory& Ships = Field.Context.Get<ShipFactory>();
};

TEST_F(TreeWithRealShipsTest, AStarbaseIsFoundByItsSideAndNeverTurnsToAttack) {
    const auto specification = FindBuild([](const ShipSpecification& ship) {
        return ship.Stats.ShipModel().SizeClass == GameDatabase::SizeClass::Starbase;
    });
    auto& raider = Fly(*Self, Leaf(Kind::TargetEnemyStarbase));
    EXPECT_EQ(Tick(raider), State::Failure);

    const auto base = Ships.CreateStarbase(specification, {0, 10}, 0, UnitSide::Enemy);
    Field.Context.Tick(0);
    EXPECT_EQ(Tick(raider, 0.5f), State::Failure); // It searches once a second.
    // Together with the tick before, 1.1 seconds have passed since the first search.
    EXPECT_EQ(Tick(raider, 0.6f), State::Success);
    EXPECT_EQ(raider.Blackboard().TargetShip, base);
    EXPECT_EQ(Once(Leaf(Kind::TargetAllyStarbase)), State::Failure);
    EXPECT_EQ(Tick(Fly(*Enemy, Leaf(Kind::TargetAllyStarbase))), State::Success);

    // A ship with an engine would turn to bring this side gun to bear; the starbase must get no
    // course.
    Arm(*base, {.MountAngle = 90});
    EXPECT_EQ(Tick(Fly(*base, Leaf(Kind::Success, {{"Requirement", Leaf(Need::HasEngine)}}))), State::Failure);
    // The node beside the attack succeeds, so the orders are applied even if the attack fails and
    // the check below sees what it really asked for.
    Tick(Fly(*base, Group(Kind::Parallel, {Targeted(Leaf(Kind::AttackMainTarget)), Leaf(Kind::Success)})));
    EXPECT_FALSE(base->Controls().Course());
}

TEST_F(TreeWithRealShipsTest, ADecoyIsNeitherAStarbaseNorLowOnArmor) {
    const auto specification = FindBuild([](const ShipSpecification& ship) {
        return ship.Stats.ShipModel().SizeClass == GameDatabase::SizeClass::Starbase;
    });
    const auto base = Ships.CreateStarbase(specification, {0, 90}, 0, UnitSide::Enemy);
    // The decoy is made from the starbase but stands much nearer to the drone, at 5 against 90, so
    // it is the one picked as a target at first.
    const auto decoy = Field.Context.Get<SpaceObjectFactory>().CreateDecoy(*base, {0, 5}, 1, {}, 0, 10, 100, {});
    const auto drone = AddDrone(*Self, {});

    auto& finisher = Fly(*drone, Targeted(Leaf(Kind::MainTargetLowHp, {{"MinValue", 0.5}})));
    EXPECT_EQ(Tick(finisher), State::Failure);
    EXPECT_EQ(finisher.Blackboard().TargetShip, decoy);

    // The decoy is targeted first here too, and the search for a starbase has to replace it with
    // the real one.
    auto& raider = Fly(*drone, Targeted(Leaf(Kind::TargetEnemyStarbase)));
    EXPECT_EQ(Tick(raider), State::Success);
    EXPECT_EQ(raider.Blackboard().TargetShip, base);
}

TEST_F(TreeWithRealShipsTest, ACarrierIsKnownByItsDevicesAndLaunchesUntilItsHangarsAreEmpty) {
    // Copied, because the bays and devices are changed below.
    auto specification = std::make_shared<ShipSpecification>(
        *FindBuild([](const ShipSpecification& ship) { return !ship.DroneBays.empty() && !ship.Devices.empty(); }));
    // One key for the bays lets a single order launch from all of them.
    for (auto& bay : specification->DroneBays) bay.KeyBinding = 0;
    specification->Devices.resize(1);
    const auto carrier = Ships.CreateEnemyShip(specification, {0, 90}, 0, -1);
    // Plenty of energy, so that launching ends because the hangars are empty and not because the
    // battery is.
    carrier->Stats().Energy = ResourcePool::Energy(1e6f, 0, 0);

    const auto withDevice = [&](GameDatabase::DeviceClass deviceClass) {
        return Leaf(Kind::SpawnDrones, {{"Requirement", Leaf(Need::HasDevice, {{"DeviceClass", deviceClass}})}});
    };
    // This relies on the one device kept above being of another class.
    EXPECT_EQ(Tick(Fly(*carrier, withDevice(GameDatabase::DeviceClass::Retribution))), State::Failure);

    auto& pilot = Fly(*carrier, withDevice(specification->Devices[0].Device.DeviceClass));
    EXPECT_EQ(Tick(pilot), State::Running);
    // The tick in the condition uses up its result, so the outcome is read from LastResult. If 20
    // seconds aren't enough, that is still Running and the test fails.
    for (int second = 0; second < 20 && Tick(pilot) == State::Running; ++second) Field.Run(1);
    EXPECT_EQ(pilot.LastResult(), State::Success);
}

} // namespace
