/*
 * Describes as data what a weapon fires: its body, what steers it, what sets off further effects
 * and what a hit does. Members are filled by their initializers, which name the key to read;
 * numbers after the key are the default, the lowest and the highest value. Controllers and
 * triggers come in several kinds, where an enum field names the kind and Choice on that same field
 * picks the matching struct out of OneOf. A trigger can point to further Ammunition, so these
 * records may form chains or rings.
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// How a bullet looks.
struct BulletPrefab : Item<BulletPrefab, ItemType::BulletPrefab> {
    BulletShape Shape = Field("Shape");
    // The function needs its namespace here, because the member of the same name hides it.
    SpriteId Image = GameDatabase::Image("Image", SpriteId::Type::Ammunition);
    float Size = Field("Size", 0, 0.01, 100);
    float Margins = Field("Margins", 0, 0, 1);
    float Deformation = Field("Deformation", 0, -100, 100);
    Common::Color MainColor = Field("MainColor");
    // Goes with the colour above it: Apply takes the mode, this own colour and the owner's. Under
    // Multiply, for instance, the two colours are multiplied.
    ColorMode MainColorMode = Field("MainColorMode");
    Common::Color SecondColor = Field("SecondColor");
    ColorMode SecondColorMode = Field("SecondColorMode");
};

struct BulletBody {
    float Size = Field("Size", 0, 0, 1000);
    float Length = Field("Length", 0, 0, 1000);
    float Velocity = Field("Velocity", 0, 0, 1000);
    // With the default of 1 the parent's velocity counts in full; the range also admits negative
    // factors.
    float ParentVelocityEffect = Field("ParentVelocityEffect", 1, -1000, 1000);
    bool AttachedToParent = Field("AttachedToParent");
    float Range = Field("Range", 0, 0, 1e9);
    float Lifetime = Field("Lifetime", 0, 0, 1e9);
    float Weight = Field("Weight", 0, 0, 1e9);
    int HitPoints = Field("HitPoints", 0, 0, 999999999);
    Common::Color Color = Field("Color");
    // Points to a record of its own that several bullets can share; the body doesn't own it.
    const GameDatabase::BulletPrefab* BulletPrefab = Field("BulletPrefab");
    float EnergyCost = Field("EnergyCost", 0, 0, 1e9);
    bool CanBeDisarmed = Field("CanBeDisarmed");
    bool FriendlyFire = Field("FriendlyFire");
    // Unlike the other flags of the body, this one is on when the content says nothing.
    bool DetonateWhenDestroyed = Field("DetonateWhenDestroyed", true);
    GameDatabase::AiBulletBehavior AiBulletBehavior = Field("AiBulletBehavior");
};

// What a hit does to whom it hits.
struct ImpactEffect {
    ImpactEffectType Type = Field("Type");
    GameDatabase::DamageType DamageType = Field("DamageType");
    float Power = Field("Power", 0, 0, 1e9);
    float Factor = Field("Factor", 0, 0, 1e9);
};

struct BulletController_Projectile : Form<BulletControllerType::Projectile> {};
struct BulletController_Homing : Form<BulletControllerType::Homing> {
    // The default of 1 equals what StartingVelocityMultiplier answers for the other controllers,
    // so a homing bullet without this value starts at the same speed as they do.
    float StartingVelocityModifier = Field("StartingVelocityModifier", 1, 0, 1000);
    bool IgnoreRotation = Field("IgnoreRotation");
    bool SmartAim = Field("SmartAim");
};
struct BulletController_Beam : Form<BulletControllerType::Beam> {};

// Flies along a curve of the time t, seconds since the start: an offset in the frame of its starting rotation, a turn
// in degrees, and factors of its size and length.
struct BulletController_Parametric : Form<BulletControllerType::Parametric> {
    // The default formulas change nothing: offsets and turn are 0, and the factors of size and
    // length are 1. Content needs to give just the curves it wants.
    FloatToFloat X = FormulaField("X", "t", "0");
    FloatToFloat Y = FormulaField("Y", "t", "0");
    FloatToFloat Rotation = FormulaField("Rotation", "t", "0");
    FloatToFloat Size = FormulaField("Size", "t", "1");
    FloatToFloat Length = FormulaField("Length", "t", "1");
};
struct BulletController_Harpoon : Form<BulletControllerType::Harpoon> {};
struct BulletController_AuraEmitter : Form<BulletControllerType::AuraEmitter> {};
struct BulletController_StickyMine : Form<BulletControllerType::StickyMine> {
    // A value of its own, apart from the Lifetime in BulletBody, and with a higher upper limit.
    float Lifetime = Field("Lifetime", 0, 0, MaxFloat);
};

// What moves a bullet.
struct BulletController {
    BulletControllerType Type = Field("Type");
    // Reads the same field as `Type`, so the two agree. A new kind needs a struct derived from
    // Form with its enum value, and a place in this list.
    OneOf<BulletController_Projectile, BulletController_Homing, BulletController_Beam, BulletController_Parametric,
          BulletController_Harpoon, BulletController_AuraEmitter, BulletController_StickyMine>
        Form = Choice("Type", "BulletController");

    float StartingVelocityMultiplier() const {
        // As gives null when the controller is of another kind.
        const auto* homing = Form.As<BulletController_Homing>();
        return homing ? homing->StartingVelocityModifier : 1;
    }
    bool Continuous() const { return Type == BulletControllerType::Beam; }
};

// What is seen and heard.
struct BulletSfx {
    const GameDatabase::VisualEffect* VisualEffect = Field("VisualEffect");
    AudioClipId AudioClip = Field("AudioClip");
    Common::Color Color = Field("Color");
    GameDatabase::ColorMode ColorMode = Field("ColorMode");
    float Size = Field("Size", 0, 0, 100);
    float Lifetime = Field("Lifetime", 0, 0, 1000);
    bool OncePerCollision = Field("OncePerCollision");
};

struct BulletTrigger_None : Form<BulletEffectType::None> {};
// Takes the sight and sound fields from BulletSfx, as SpawnStaticSfx does, so a field added there
// reaches both kinds.
struct BulletTrigger_PlaySfx : Form<BulletEffectType::PlaySfx>, BulletSfx {
    bool UseBulletPosition = Field("UseBulletPosition");
    bool SyncLifetimeWithBullet = Field("SyncLifetimeWithBullet");
};

// Fires further bullets; the formulas take the bullet's index i.
struct BulletTrigger_SpawnBullet : Form<BulletEffectType::SpawnBullet> {
    AudioClipId AudioClip = Field("AudioClip");
    // May lead back to the ammunition that holds this trigger, which is where MaxNestingLevel
    // matters.
    const GameDatabase::Ammunition* Ammunition = Field("Ammunition");
    Common::Color Color = Field("Color");
    GameDatabase::ColorMode ColorMode = Field("ColorMode");
    int Quantity = Field("Quantity", 0, 0, 1000);
    float Size = Field("Size", 0, 0, 100);
    float RandomFactor = Field("RandomFactor", 0, 0, 1);
    float PowerMultiplier = Field("PowerMultiplier", 0, 0, MaxFloat);
    int MaxNestingLevel = Field("MaxNestingLevel", 0, 0, 100); // 0 counts as 100
    // Quantity and Size in the default formulas are the fields above. A single bullet gets
    // rotation 0 and offset 0; with Quantity 3 and Size 4 the rotation is random and OffsetX is 2.
    IntToFloat Rotation = FormulaField("Rotation", "i", "IF(Quantity <= 1, 0, RANDOM(0, 360))");
    IntToFloat OffsetX = FormulaField("OffsetX", "i", "IF(Quantity <= 1, 0, Size / 2)");
    IntToFloat OffsetY = FormulaField("OffsetY", "i", "0");

    float GetRotation(int bulletIndex) const { return Rotation(bulletIndex); }
    // The braces make OffsetX run before OffsetY, which parentheses would not promise. That fixes
    // the order of draws if both formulas use RANDOM.
    Vector2 GetOffset(int bulletIndex) const { return Vector2{OffsetX(bulletIndex), OffsetY(bulletIndex)}; }
};
struct BulletTrigger_Detonate : Form<BulletEffectType::Detonate> {};
struct BulletTrigger_SpawnStaticSfx : Form<BulletEffectType::SpawnStaticSfx>, BulletSfx {};
struct BulletTrigger_GravityField : Form<BulletEffectType::GravityField> {
    float Size = Field("Size", 0, 0, 100);
    float PowerMultiplier = Field("PowerMultiplier", 0, 0, MaxFloat);
};

// What happens when something befalls a bullet.
struct BulletTrigger {
    BulletTriggerCondition Condition = Field("Condition");
    BulletEffectType EffectType = Field("EffectType");
    float Cooldown = Field("Cooldown", 0, 0, 1000);
    OneOf<BulletTrigger_None, BulletTrigger_PlaySfx, BulletTrigger_SpawnBullet, BulletTrigger_Detonate,
          BulletTrigger_SpawnStaticSfx, BulletTrigger_GravityField>
        Form = Choice("EffectType", "BulletTrigger");
};

// What a weapon fires.
struct Ammunition : Item<Ammunition, ItemType::Ammunition> {
    BulletBody Body = Field("Body");
    BulletController Controller = Field("Controller");
    // A bullet may have several triggers, also for the same condition, each with its own cooldown.
    List<BulletTrigger> Triggers = Field("Triggers");
    BulletImpactType ImpactType = Field("ImpactType");
    List<ImpactEffect> Effects = Field("Effects");
};

} // namespace GameDatabase
