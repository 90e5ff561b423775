#include "combat/ai/tree/tactics/ShipQueries.h"
#include "combat/weapons/FiringRange.h"
#include "constructor/components/InstallableComponent.h"
#include "constructor/stats/WeaponDamage.h"

#include <map>

using namespace Combat;

namespace {

// What a weapon does beyond damaging an enemy ship ahead.
enum class Purpose {
    Damage,
    Splash,
    Pierce,
    Seek,
    Push,
    Slow,
    Tether,
    DrainPools,
    Siphon,
    Teleport,
    Capture,
    Mend,
    Stick,
    Pull,
    Confuse,
    Charge,
    Linger
};

const std::map<std::string, Purpose> Purposes = {
    {"acid_spitter", Purpose::Damage},   {"autocannon", Purpose::Damage},     {"ballot_caster", Purpose::Capture},
    {"barrage", Purpose::Damage},        {"cluster_missile", Purpose::Seek},  {"corkscrew", Purpose::Damage},
    {"flame_jet", Purpose::Damage},      {"gate_lance", Purpose::Pierce},     {"gatling", Purpose::Damage},
    {"gravity_well", Purpose::Pierce},   {"harpoon", Purpose::Tether},        {"heavy_cannon", Purpose::Push},
    {"hush_torpedo", Purpose::Teleport}, {"ion_hammer", Purpose::DrainPools}, {"mending_beam", Purpose::Mend},
    {"mine_layer", Purpose::Splash},     {"mining_cutter", Purpose::Damage},  {"plasma_caster", Purpose::Splash},
    {"pulse_laser", Purpose::Damage},    {"rail_gun", Purpose::Push},         {"rocket_pod", Purpose::Seek},
    {"saw_thrower", Purpose::Pierce},    {"scattergun", Purpose::Damage},     {"siphon", Purpose::Siphon},
    {"snowball_cannon", Purpose::Slow},  {"spore_pod", Purpose::Seek},        {"stasis_wave", Purpose::Slow},
    {"stitcher", Purpose::Damage},       {"torpedo_tube", Purpose::Seek},     {"warden_beam", Purpose::Damage},
    {"creeper", Purpose::Linger},        {"dragnet", Purpose::Pull},          {"firework", Purpose::Splash},
    {"halo", Purpose::Splash},           {"heckler", Purpose::Confuse},       {"jump_lead", Purpose::Charge},
    {"limpet_thrower", Purpose::Stick},  {"thunderhead", Purpose::Splash},
};

void CheckPurpose(const GameDatabase::Component& component, Purpose purpose) {
    FiringRange range;
    const auto mother = range.AddTarget({-40, 40});
    const bool isDrone = purpose == Purpose::Capture || purpose == Purpose::Confuse;
    const bool isAlly = purpose == Purpose::Mend || purpose == Purpose::Charge;
    const auto type = isDrone  ? UnitType(UnitClass::Drone, UnitSide::Undefined, mother.get())
                      : isAlly ? UnitType(UnitClass::Ship, UnitSide::Ally)
                               : UnitType(UnitClass::Ship, UnitSide::Enemy);
    const Vector2 place = purpose == Purpose::Seek ? Vector2{10, 4} : Vector2{4.5f, 0};
    const auto target = range.AddTarget(place, type, {purpose == Purpose::Slow ? 1.0f : 0, 0});
    const auto bystander = range.AddTarget(purpose == Purpose::Pierce   ? Vector2{9, 0}
                                           : purpose == Purpose::Splash ? Vector2{3.6f, 2.1f}
                                                                        : Vector2{-40, -40});
    auto& stats = target->Stats();
    if (purpose == Purpose::DrainPools || purpose == Purpose::Teleport) stats.Shield = ResourcePool::Energy(500, 0, 0);
    if (purpose == Purpose::Mend) stats.Armor.Take(100);
    if (purpose == Purpose::Charge) stats.Energy.Take(100);
    range.Gunner->Stats().Armor.Take(100);

    range.Arm(Constructor::WeaponData{component.Weapon, component.Ammunition, {}, 0});
    EXPECT_GT(BehaviorTree::CalculateAttackRange(*range.Gunner).Max, 0) << "Pilots take its ship for unarmed.";
    range.HoldTrigger(purpose == Purpose::Stick ? 2 : 2.6f);
    const float earlyDamage = range.Damage(*target);
    if (purpose == Purpose::Tether) target->Body().ApplyAcceleration({30, 0});
    range.Run(1.4f);

    EXPECT_GT(range.Spent(range.Gunner->Stats().Energy), 0);
    EXPECT_LE(range.Damage(*range.Gunner), 100.01f);
    if (purpose != Purpose::DrainPools && purpose != Purpose::Charge) {
        EXPECT_GT(range.Damage(*target), 1);
    }
    switch (purpose) {
    case Purpose::Damage:
    case Purpose::Seek: break;
    case Purpose::Splash:
    case Purpose::Pierce: EXPECT_GT(range.Damage(*bystander), 1); break;
    case Purpose::Push: EXPECT_GT(target->Body().Velocity().X, 0.01f); break;
    case Purpose::Slow: EXPECT_LT(target->Body().Velocity().X, 0.8f); break;
    case Purpose::Tether: EXPECT_GT(range.Gunner->Body().Velocity().X, 5); break;
    case Purpose::Siphon: EXPECT_LT(range.Damage(*range.Gunner), 95); break;
    case Purpose::Teleport: EXPECT_GT(range.Place(*target).X, place.X + 8); break;
    case Purpose::Capture: EXPECT_EQ(target->Owner(), range.Gunner.get()); break;
    case Purpose::Mend: EXPECT_LT(range.Damage(*target), 90); break;
    case Purpose::Stick: EXPECT_GT(range.Damage(*target), 5 * earlyDamage); break;
    case Purpose::Pull: EXPECT_LT(target->Body().Velocity().X, -0.1f); break;
    case Purpose::Confuse: EXPECT_EQ(target->Owner(), nullptr); break;
    case Purpose::Charge: EXPECT_LT(range.Spent(stats.Energy), 90); break;
    case Purpose::Linger: EXPECT_GT(range.Damage(*target), earlyDamage); break; // An unfed spore is gone by then.
    case Purpose::DrainPools:
        EXPECT_GT(range.Spent(stats.Shield), 50);
        EXPECT_GT(range.Spent(stats.Energy), 10);
        break;
    }
}

// What can be seen of a weapon that fires at a ship, and then into empty space.
std::vector<float> WatchFire(const Constructor::ComponentInfo& component) {
    FiringRange range;
    const auto target = range.AddTarget({4, 0});
    auto weapon = *Constructor::InstallableComponent(component, 1).Weapon();
    weapon.KeyBinding = 0;
    range.Arm(weapon);
    std::vector<float> seen;
    for (int i = 0; i < 80; ++i) {
        range.Gunner->Body().Turn(i < 40 ? 0 : 180);
        range.Gunner->Controls().SetSystem(0, i % 40 < 30);
        range.Run(0.1f);
        seen.insert(seen.end(), {range.Damage(*target), range.Spent(range.Gunner->Stats().Energy)});
        for (const auto* bullet : range.Bullets())
            seen.insert(seen.end(),
                        {range.Place(*bullet).X, bullet->Body().WorldScale(), bullet->Collider()->MaxRange()});
    }
    return seen;
}

bool SpawnsBullets(const GameDatabase::Ammunition& ammunition) {
    return std::ranges::any_of(ammunition.Triggers, [](const auto& trigger) {
        return trigger.EffectType == GameDatabase::BulletEffectType::SpawnBullet;
    });
}

} // namespace

TEST(ContentWeaponsTest, EveryWeaponDoesWhatItIsFor) {
    std::size_t count = 0;
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        if (!component->Weapon) continue;
        const auto name = component->Name.substr(component->Name.find('_') + 1);
        SCOPED_TRACE(name);
        ASSERT_TRUE(Purposes.contains(name)) << "A new weapon needs a line in the table.";
        CheckPurpose(*component, Purposes.at(name));
        ++count;
    }
    EXPECT_EQ(count, Purposes.size());
}

// A card counts each spawn once, so ammunition that spawns many bullets has to tell it of the rest. What a shot leaves
// behind has to stay where it hit, or it misses.
TEST(ContentWeaponsTest, AShotDoesWhatItsCardSays) {
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        if (!component->Weapon) continue;
        const auto card = Constructor::CalculateWeaponDamage(*component);
        EXPECT_TRUE(card.Damage.Any() || card.Dps.Any() || card.Dps.EnergyDrain < 0) << component->Name;
        if (!SpawnsBullets(*component->Ammunition)) continue;
        FiringRange range;
        const auto target = range.AddTarget({card.Range / 2, 0});
        range.Context.Get<WeaponFactory>()
            .CreateBulletSource(*component->Ammunition, {}, *range.Gunner)
            ->Create({*range.Gunner, range.Mount.Body()}, {});
        range.Run(4);
        EXPECT_GT(range.Damage(*target), 0.6f * card.Damage.Total()) << component->Name;
        EXPECT_LT(range.Damage(*target), 1.3f * card.Damage.Total()) << component->Name;
    }
}

// The card takes the knockback from a shot's weight, but only an effect pushes.
TEST(ContentWeaponsTest, AShotWithKnockbackPushes) {
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        if (!component->Weapon || Constructor::CalculateWeaponDamage(*component).Impulse == 0) continue;
        FiringRange range;
        const auto target = range.AddTarget({4, 0});
        range.Context.Get<WeaponFactory>()
            .CreateBulletSource(*component->Ammunition, {}, *range.Gunner)
            ->Create({*range.Gunner, range.Mount.Body()}, {});
        range.Run(4);
        EXPECT_GT(Distance(FiringRange::Place(*target), {4, 0}), 0.01f) << component->Name;
    }
}

// A card shows what a grade changes even where no shot reads it, such as the range of a missile with a lifetime.
TEST(ContentWeaponsTest, EveryNumberThatAGradeChangesIsFelt) {
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        if (!component->Weapon) continue;
        const auto plain = WatchFire(Constructor::ComponentInfo(*component));
        for (const auto* modification : component->PossibleModifications) {
            for (const auto& change : modification->Modifications) {
                GameDatabase::ComponentMod single;
                single.Modifications = GameDatabase::List(std::vector{change});
                EXPECT_NE(WatchFire({component, &single, GameDatabase::ModificationQuality::P3}), plain)
                    << component->Name << ", " << modification->Description << ": " << static_cast<int>(change.Type);
            }
        }
    }
}

// Pilots keep a weapon for drones when its own shot turns them, so a weapon for ships leaves that to a burst.
TEST(ContentWeaponsTest, PilotsFireEveryWeaponAtShips) {
    using enum GameDatabase::ImpactEffectType;
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        if (!component->Weapon) continue;
        for (const auto& effect : component->Ammunition->Effects)
            EXPECT_TRUE(effect.Type != CaptureDrones && effect.Type != DriveDronesCrazy) << component->Name;
    }
}
