/*
 * Gives names to the numbers by which records tell their kinds, modes and options apart, and
 * answers a few yes-or-no questions about them. An enumerator's number is its meaning in the data,
 * so its place in the list matters: without an explicit value it is one more than the line before.
 * A new one belongs at the end of its run or in a gap, with its number written out where needed;
 * put in the middle, it would shift those after it and give existing records another meaning. The
 * small constexpr helpers keep no state and also accept numbers without a name.
 */
#pragma once

#include <string>

// Records hold these as numbers. A number without a name is kept as it is.
namespace GameDatabase {

// What a record file holds. Settings start at 100; there is one record of each.
enum class ItemType {
    Undefined,
    Component,
    Device,
    Weapon,
    AmmunitionObsolete,
    DroneBay,
    Ship,
    Satellite,
    ShipBuild,
    SatelliteBuild,
    Technology,
    ComponentStats,
    ComponentMod,
    Skill,
    Faction,
    Quest,
    Loot,
    // Loot is 16, so 17 stays without a name. Without the explicit value Fleet would become 17,
    // and Character and QuestItem would move down with it from 19 and 20.
    Fleet = 18,
    Character,
    QuestItem,
    Ammunition = 25,
    VisualEffect,
    BulletPrefab,
    BehaviorTree,
    GameObjectPrefab,
    CombatRules,
    ComponentStatUpgrade,
    StatUpgradeTemplate,
    WildmarchLevel,
    WildmarchCommonLevel,
    ComponentGroupTag,
    // The jump from ComponentGroupTag (35) to 100 leaves room for further kinds of records below
    // the settings. From here the numbers run on without a gap to WeaponSlots, 118.
    ShipSettings = 100,
    GalaxySettings,
    DatabaseSettings,
    ExplorationSettings,
    WildmarchSettings,
    ShipModSettings,
    SpecialEventSettings,
    SkillSettings,
    DebugSettings,
    CombatSettings,
    UiSettings,
    FactionsSettings,
    MusicPlaylist,
    ResearchSetting,
    PvpSettings,
    WildmarchNpcSettings,
    WildmarchLevelSettings,
    LocalizationSettings,
    WeaponSlots
};

// --- Ships, builds and components

enum class ShipType { Common, Drone, Starbase, Special, Flagship };

enum class ShipRarity { Normal, Rare, Hidden, Unique };

// An absent size reads as Frigate.
enum class SizeClass { Undefined = -1, Frigate, Destroyer, Cruiser, Battleship, Titan, Starbase };

enum class DifficultyClass { Default, Class1, Class2, Class3 };

// Three states rather than a bool, so that a record can leave the choice to whoever reads it;
// IsEnabled settles it.
enum class ToggleState { Default, Enabled, Disabled };

// Only Default looks at `byDefault`. Enabled gives true and Disabled false whatever the default
// is, and a number without a name counts as disabled.
constexpr bool IsEnabled(ToggleState state, bool byDefault) {
    return state == ToggleState::Default ? byDefault : state == ToggleState::Enabled;
}

enum class ShipPerkType {
    Empty,
    AutoTargeting,
    HeatDefense,
    KineticDefense,
    EnergyDefense,
    LightWeight,
    Infected,
    UnlimitedRespawn,
    WeaponClass,
    SatelliteSize,
    EnergyRechargeCooldown,
    ShieldRechargeCooldown
};

// The characters of ship and component layouts.
enum class CellType { Empty = '0', Weapon = '4', Outer = '1', Inner = '2', InnerOuter = '3', Engine = '5' };

enum class ComponentCategory { Undefined, Weapon, Defense, Energy, Engine, Drones, Special };

// The order is not a scale to compare by: None (0) comes before Common (1), so a test such as "at
// most Rare" would let None in. Hidden is 4 here but 2 in ShipRarity, so the two can't be cast
// into each other.
enum class Availability { None, Common, Rare, Special, Hidden, LootOnly };

enum class ComponentStatsType { PerComponent, PerOneCell };

// Three grades for the worse, three for the better.
enum class ModificationQuality { N3, N2, N1, P1, P2, P3 };

// Numbered in groups with gaps between them: weapons from 1, drones from 10, energy, shield and
// armor from 20, then 30, 40, 50 and 60. A new weapon entry fits at 7, after WeaponAoe (6),
// without moving the rest.
enum class StatModificationType {
    None,
    WeaponDamage,
    WeaponRange,
    WeaponFireRate,
    WeaponBulletSpeed,
    WeaponBulletMass,
    WeaponAoe,
    DroneAttack = 10,
    DroneDefense,
    DroneSpeed,
    DroneRange,
    EnergyCapacity = 20,
    EnergyRechargeRate,
    ShieldPoints,
    ShieldRechargeRate,
    ArmorPoints,
    ArmorRepairRate,
    Resistance = 30,
    DeviceCooldown = 40,
    DeviceRange,
    DevicePower,
    EnginePower = 50,
    EngineTurnRate,
    Mass = 60,
    EnergyCost,
    ExtraHitPoints
};

// --- Weapons, devices, ammunition and effects

enum class ActivationType { None, Manual, Mixed };

enum class WeaponClass { Common, Manageable, Continuous, MashineGun, MultiShot, RequiredCharging };

enum class DeviceClass {
    Accelerator,
    Decoy,
    EnergyShield,
    Ghost,
    GravityGenerator,
    PartialShield,
    PointDefense,
    RepairBot,
    Detonator,
    Stealth,
    Teleporter,
    Brake,
    SuperStealth,
    Fortification,
    ToxicWaste,
    WormTail,
    ClonningCenter,
    TimeMachine,
    Jammer,
    DroneCamouflage,
    MissileCamouflage,
    // The V2 forms stand at 21 and 22, after the older classes, and not beside Teleporter (10) and
    // WormTail (15). Next to their namesakes they would have shifted the numbers of the classes
    // between.
    TeleporterV2,
    WormTailV2,
    Retribution
};

enum class DamageType { Impact, Energy, Heat, Corrosive };

// The key of its text.
constexpr const char* Name(DamageType type) {
    // Corrosive has no case of its own and shares the dash with numbers that have no name. The
    // dash lacks the leading `$` of the other results, so it is plain text and no key.
    switch (type) {
    case DamageType::Impact: return "$ImpactDamage";
    case DamageType::Energy: return "$EnergyDamage";
    case DamageType::Heat: return "$HeatDamage";
    default: return "-";
    }
}

enum class BulletImpactType { HitFirstTarget, HitAllTargets, DamageOverTime };

enum class ImpactEffectType {
    Damage,
    Push,
    Pull,
    DrainEnergy,
    SiphonHitPoints,
    SlowDown,
    CaptureDrones,
    Repair,
    RestoreLifetime,
    Devour,
    Teleport,
    DrainShield,
    DriveDronesCrazy,
    IgnoreShield,
    RechargeShield,
    RechargeEnergy,
    ProgressiveDamage,
    PushFromCenter,
    PullToCenter
};

// Some names return in AmmunitionClassObsolete with other numbers: LaserBeam is 2 here and 18
// there. Going from one to the other takes a mapping by name, not a cast.
enum class BulletShape {
    Projectile,
    Rocket,
    LaserBeam,
    LightningBolt,
    EnergyBeam,
    Spark,
    Mine,
    Wave,
    BlackHole,
    Harpoon,
    CircularSaw,
    PiercingLaser
};

// Written as a list of exceptions, so a shape added later has a direction unless it is named here.
// Wave and BlackHole count as having one.
constexpr bool HasDirection(BulletShape shape) {
    return shape != BulletShape::Spark && shape != BulletShape::Mine;
}
// The opposite way round from HasDirection: a shape is a beam only if it is listed, so a new beam
// has to be added here. Each beam also has a direction.
constexpr bool IsBeam(BulletShape shape) {
    return shape == BulletShape::LaserBeam || shape == BulletShape::LightningBolt || shape == BulletShape::EnergyBeam ||
           shape == BulletShape::PiercingLaser;
}

enum class BulletTriggerCondition {
    Undefined,
    Created,
    Destroyed,
    Hit,
    Disarmed,
    Expired,
    Detonated,
    OutOfAmmo,
    Cooldown
};

enum class AiBulletBehavior { Projectile, Homing, Beam, AreaOfEffect, Trap, Harpoon };

// Projectile and Homing share the numbers 0 and 1 with AiBulletBehavior, but 2 is Static here and
// Beam there.
enum class BulletTypeObsolete { Projectile, Homing, Static, Continuous, Magnetic };

enum class AmmunitionClassObsolete {
    Common,
    Acid,
    Aura,
    Carrier,
    Bomb,
    DamageOverTime,
    DroneControl,
    Emp,
    EmpMissile,
    EnergyBeam,
    EnergySiphon,
    Explosion,
    Fireworks,
    FragBomb,
    Fragment,
    HomingImmobilizer,
    HomingTorpedo,
    Immobilizer,
    LaserBeam,
    Rocket,
    Singularity,
    TractorBeam,
    VampiricRay,
    SmallVampiricRay,
    RepairRay,
    PlasmaWeb,
    UnguidedRocket,
    IonBeam,
    AcidRocket,
    BlackHole,
    ClusterMissile,
    HomingCarrier
};

enum class ColorMode { TakeFromOwner, UseMyOwn, Blend, Multiply };

enum class VisualEffectType {
    Flash,
    FlashAdditive,
    Shockwave,
    Smoke,
    SmokeAdditive,
    Shake,
    Spark,
    Lightning,
    LightningStrike,
    Sprite
};

// --- Combat rules and AI

enum class TimeOutMode { CallNextEnemy, DrainPlayerHp, CallNextEnemyOrDraw };

enum class RewardCondition { Default, Always, Never };

enum class PlayerShipSelectionMode { Default, OnlyOneShip, ByOrder, NoRetreats };

// ByOrder is the one named mode that takes the choice away. Since the allowed modes are listed, a
// new mode or an unnamed number gives false until it is added.
constexpr bool CanChooseShip(PlayerShipSelectionMode mode) {
    return mode == PlayerShipSelectionMode::Default || mode == PlayerShipSelectionMode::OnlyOneShip ||
           mode == PlayerShipSelectionMode::NoRetreats;
}

enum class AiDifficultyLevel { Easy, Medium, Hard };

enum class AiWeaponCategory { All, Repair, Damage, CaptureDrone, Recharge };

enum class NodeExecutionMode { UntilSucceeds, UntilFails, UntilFinishes, Infinitely, OneTime };

// --- Quests and factions

enum class QuestType { Common, Singleton, Storyline, Temporary, Urgent };

enum class StartCondition {
    Manual,
    Beacon,
    LocalEncounter,
    FactionMission,
    GameStart,
    NewStarExplored,
    ArrivedAtStar,
    Daily
};

enum class QuestOriginType { CurrentStar, CurrentFactionBase, RandomFactionBase, HomeStar, RandomStar };

enum class RequiredViewMode { Any, StarSystem, StarMap, GalaxyMap };

enum class FactionFilterType { AllButList, ListOnly, StarOwnersAndList, AllAvailable };

enum class SkillType {
    Undefined,
    ShipAttack,
    ShipDefense,
    StarbaseAttack,
    StarbaseDefense,
    QuickLearning,
    BetterPrices,
    BetterLoot,
    CommandPoints,
    SalvageDrones,
    Engineer
};

// --- Kinds of records that come in several forms

enum class BulletControllerType { Projectile, Homing, Beam, Parametric, Harpoon, AuraEmitter, StickyMine };

enum class BulletEffectType { None, PlaySfx, SpawnBullet, Detonate, SpawnStaticSfx, GravityField };

enum class ObjectPrefabType { Undefined, WormTailSegment, CircularSpriteObject, CircularOutlineObject };

// Not the numbers of ItemType, where Component, Ship and Satellite are 1, 6 and 7 instead of 0, 1
// and 2.
enum class TechType { Component, Ship, Satellite };

enum class BehaviorNodeType {
    Success,
    // Stands beside its counterpart but has number 9, the one left free between Execute (8) and
    // ParallelSequence (10).
    Failure = 9,
    // The count has to start again at 1 here; without the explicit value SubTree would follow
    // Failure as 10 and clash with ParallelSequence.
    SubTree = 1,
    Selector,
    Sequence,
    Parallel,
    RandomSelector,
    Invertor,
    Cooldown,
    Execute,
    ParallelSequence = 10,
    PreserveTarget,
    IfThenElse,
    // Conditions begin at 50, actions at 100, mothership nodes at 200, and messages, values and
    // saved targets at 300. The blocks are a habit of numbering, not a rule: TargetDistance is 62,
    // among the conditions.
    HasEnoughEnergy = 50,
    IsLowOnHp,
    IsNotControledByPlayer,
    HasIncomingThreat,
    HasAdditionalTargets,
    IsFasterThanTarget,
    HasMainTarget,
    MainTargetIsAlly,
    MainTargetIsEnemy,
    MainTargetLowHp,
    MainTargetWithinAttackRange,
    HasMothership,
    TargetDistance,
    HasLongerAttackRange,
    FindEnemy = 100,
    MoveToAttackRange,
    AttackMainTarget,
    SelectWeapon,
    SpawnDrones,
    Ram,
    DetonateShip,
    Vanish,
    MaintainAttackRange,
    Wait,
    LookAtTarget,
    LookForAdditionalTargets,
    LookForThreats,
    MatchVelocityWithTarget,
    ActivateDevice,
    RechargeEnergy,
    SustainAim,
    ChargeWeapons,
    Chase,
    AvoidThreats,
    SlowDown,
    UseRecoil,
    DefendWithFronalShield,
    TrackControllableAmmo,
    KeepDistance,
    ForgetMainTarget,
    EscapeTargetAttackRadius,
    AttackAdditionalTargets,
    TargetAllyStarbase,
    TargetEnemyStarbase,
    BypassObstacles,
    AttackTurretTargets,
    HoldHarpoon,
    FindDamagedAlly,
    EnginePropulsionForce = 150,
    MotherShipRetreated = 200,
    MotherShipDestroyed,
    FlyAroundMothership,
    GoBerserk,
    TargetMothership,
    MothershipLowHp,
    MothershipDistanceExceeded,
    MakeTargetMothership,
    MothershipLowEnergy,
    MothershipLowShield,
    ShowMessage = 300,
    DebugLog,
    SetValue,
    GetValue,
    SendMessage,
    MessageReceived,
    TargetMessageSender,
    SaveTarget,
    LoadTarget,
    HasSavedTarget,
    ForgetSavedTarget
};

enum class BehaviorRequirementType {
    Empty,
    Any,
    All,
    None,
    AiLevel = 5,
    MinAiLevel,
    SizeClass,
    HasDevice = 10,
    HasDrones = 12,
    // Out of numeric order: 11 stands after 12. That is why the next line needs its explicit 13,
    // as counting on from here would give 12, which HasDrones already has.
    HasAnyWeapon = 11,
    CanRepairAllies = 13,
    HasHighRecoilWeapon,
    HasChargeableWeapon,
    HasRemotelyControlledWeapon,
    HasLongRangeWeapon,
    HasEngine,
    HasHarpoon,
    CanRechargeAllies,
    IsDrone = 50,
    HasKineticResistance = 100,
    HasHighManeuverability,
    HasHighRammingDamage
};

enum class NodeType {
    Undefined,
    ComingSoon,
    ShowDialog = 10,
    OpenShipyard,
    OpenWorkshop,
    Switch = 15,
    Random,
    Condition,
    AttackFleet = 20,
    AttackOccupants,
    AttackStarbase,
    DestroyOccupants = 25,
    SuppressOccupants,
    Retreat = 30,
    ReceiveItem = 35,
    RemoveItem,
    Trade,
    CompleteQuest = 40,
    FailQuest,
    CancelQuest,
    StartQuest,
    SetCharacterRelations = 50,
    SetFactionRelations,
    SetFactionStarbasePower,
    // The Change nodes repeat the three Set nodes in the same order, five numbers higher:
    // SetFactionRelations is 51, ChangeFactionRelations 56.
    ChangeCharacterRelations = 55,
    ChangeFactionRelations,
    ChangeFactionStarbasePower,
    CaptureStarBase = 60,
    LiberateStarBase,
    ChangeFaction
};

// Empty, Any, All and None have the same numbers as in BehaviorRequirementType, but the agreement
// ends there: 6 is PlayerPosition here and MinAiLevel there.
enum class RequirementType {
    Empty,
    Any,
    All,
    None,
    PlayerPosition = 6,
    RandomStarSystem,
    AggressiveOccupants,
    QuestCompleted,
    QuestActive,
    CharacterRelations = 15,
    FactionRelations,
    StarbaseCaptured,
    FactionStarbasePower,
    IsHostileFaction,
    Faction,
    HaveQuestItem = 25,
    HaveItem,
    HaveItemById,
    ComeToOrigin = 30,
    TimeSinceQuestStart = 40,
    TimeSinceLastCompletion
};

// Kinds of loot have their own numbers, although several share a name with an ItemType: Ship is 30
// here and 6 there, QuestItem 25 and 20.
enum class LootItemType {
    None,
    SomeMoney,
    Fuel,
    Money,
    Stars,
    StarMap,
    RandomComponents = 10,
    RandomItems = 20,
    AllItems,
    ItemsWithChance,
    QuestItem = 25,
    Ship = 30,
    EmptyShip,
    Component = 35,
    Blueprint = 40,
    ResearchPoints,
    Satellite = 45
};

// The kind's name, or the number where it has none.
std::string ToString(ItemType type);

} // namespace GameDatabase
