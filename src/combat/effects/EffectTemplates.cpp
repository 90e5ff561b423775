#include "combat/effects/EffectTemplates.h"

#include "combat/effects/kinds/FlickerEffect.h"
#include "combat/effects/kinds/LaserEffect.h"
#include "combat/effects/kinds/LightningEffect.h"
#include "combat/effects/kinds/OutlineEffect.h"
#include "combat/effects/kinds/ShadowEffect.h"
#include "combat/effects/kinds/SmokeEffect.h"
#include "combat/effects/kinds/SparkEffect.h"
#include "combat/effects/kinds/SpriteEffect.h"
#include "combat/effects/kinds/TrailEffect.h"
#include "combat/effects/kinds/WaveEffect.h"
#include "combat/effects/kinds/WreckEffect.h"
#include "database/records/VisualEffects.h"

using Engine::Material;
using Engine::Sprite;
using std::make_unique;

namespace Combat {
namespace {

using Made = std::unique_ptr<Effect>;

constexpr float WaveThickness = 0.42f;
constexpr int CloudPuffs = 4;
constexpr std::string_view FireballSheet = "explosion_sheet"; // the one picture that holds 4 x 4 frames

Made Flash(const Sprite& picture) {
    return make_unique<SpriteEffect>(SpriteEffect::Options{.Picture = picture});
}

Made Light(const Sprite& picture) {
    return make_unique<SpriteEffect>(SpriteEffect::Options{.Picture = picture, .Material = &Materials::Glow()});
}

Made Fireball(const Sprite& sheet) {
    return make_unique<SpriteEffect>(
        SpriteEffect::Options{.Picture = sheet, .Material = &Material::Light(), .FramesPerSide = 4});
}

Made Steady(const Sprite& picture) {
    return make_unique<SpriteEffect>(SpriteEffect::Options{.Picture = picture, .LifeAffectsOpacity = false});
}

Made Puff(Artwork& artwork, const Sprite& picture, const Material* material, float randomFactor = 1) {
    return make_unique<SmokeEffect>(SmokeEffect::Options{picture, material, 1, randomFactor}, artwork.NewRandom());
}

Made Cloud(Artwork& artwork, const Sprite& picture, const Material* material) {
    return make_unique<SmokeEffect>(
        SmokeEffect::Options{
            .Picture = picture, .Material = material, .Puffs = CloudPuffs, .AlphaScale = 0.45f, .FadesIn = false},
        artwork.NewRandom());
}

Made Bolt(Artwork& artwork, const Sprite& picture, LightningEffect::Kind kind, float thickness = 0.9f) {
    return make_unique<LightningEffect>(kind, picture, thickness, artwork.NewRandom());
}

Made Outline(Artwork& artwork, const Sprite& hull, OutlineEffect::Kind kind) {
    return make_unique<OutlineEffect>(hull, artwork[Art::Bubble], kind);
}

struct Kind {
    std::string_view Name;
    Art Picture;
    Made (*Build)(Artwork&, const Sprite&);
};

constexpr Kind Kinds[] = {
    {"Flash", Art::Flash, [](Artwork&, const Sprite& picture) { return Flash(picture); }},
    {"FlashAdditive", Art::Flash, [](Artwork&, const Sprite& picture) { return Light(picture); }},
    {"OrbAdditive", Art::Orb, [](Artwork&, const Sprite& picture) { return Light(picture); }},
    {"EnergyField", Art::Web, [](Artwork&, const Sprite& picture) { return Light(picture); }},
    {"Sprite", Art::Glow, [](Artwork&, const Sprite& picture) { return Steady(picture); }},
    {"Wave", Art::Wave,
     [](Artwork&, const Sprite& picture) -> Made { return make_unique<WaveEffect>(picture, WaveThickness, 1); }},
    {"WaveThin", Art::WaveThin,
     [](Artwork&, const Sprite& picture) -> Made { return make_unique<WaveEffect>(picture, 0.15f, 1); }},
    {"WaveStrong", Art::WaveStrong,
     [](Artwork&, const Sprite& picture) -> Made { return make_unique<WaveEffect>(picture, 0.5f, 1); }},
    {"SmokeSimple", Art::Smoke, [](Artwork& art, const Sprite& picture) { return Puff(art, picture, nullptr); }},
    {"SmokeSimpleAdditive", Art::Smoke,
     [](Artwork& art, const Sprite& picture) { return Puff(art, picture, &Material::Light()); }},
    {"Smoke", Art::Smoke, [](Artwork& art, const Sprite& picture) { return Cloud(art, picture, nullptr); }},
    {"SmokeAdditive", Art::Smoke,
     [](Artwork& art, const Sprite& picture) { return Cloud(art, picture, &Material::Light()); }},
    {"Spark", Art::Spark,
     [](Artwork& art, const Sprite& picture) -> Made {
         return make_unique<SparkEffect>(art, SparkEffect::Options{picture});
     }},
    {"Lightning", Art::Lightning,
     [](Artwork& art, const Sprite& picture) { return Bolt(art, picture, LightningEffect::Kind::Aimed); }},
    {"LightningStrike", Art::Lightning,
     [](Artwork& art, const Sprite& picture) { return Bolt(art, picture, LightningEffect::Kind::Strike); }},
    {"Laser", Art::Laser, [](Artwork&, const Sprite& picture) -> Made { return make_unique<LaserEffect>(picture); }},
    {"EngineLight", Art::Flame, [](Artwork& art, const Sprite&) -> Made { return make_unique<FlickerEffect>(art); }},
    {"ShipTrail", Art::Trail,
     [](Artwork& art, const Sprite&) -> Made { return make_unique<TrailEffect>(art.Trails(), 1.1f); }},
    {"DroneTrail", Art::Trail,
     [](Artwork& art, const Sprite&) -> Made { return make_unique<TrailEffect>(art.Trails(), 0.5f); }},
    {"BrokenShipTrail", Art::Trail,
     [](Artwork& art, const Sprite&) -> Made { return make_unique<TrailEffect>(art.Trails(), 1.1f, true); }},
    {"BrokenDroneTrail", Art::Trail,
     [](Artwork& art, const Sprite&) -> Made { return make_unique<TrailEffect>(art.Trails(), 0.5f, true); }},
    {"Shadow", Art::Glow, [](Artwork&, const Sprite& hull) -> Made { return make_unique<ShadowEffect>(hull, false); }},
    {"HighShadow", Art::Glow,
     [](Artwork&, const Sprite& hull) -> Made { return make_unique<ShadowEffect>(hull, true); }},
    {"MainShield", Art::Glow,
     [](Artwork& art, const Sprite& hull) { return Outline(art, hull, OutlineEffect::Kind::Shield); }},
    {"OwnOutline", Art::Glow,
     [](Artwork& art, const Sprite& hull) { return Outline(art, hull, OutlineEffect::Kind::Whole); }},
    {"EnemyOutline", Art::Glow,
     [](Artwork& art, const Sprite& hull) { return Outline(art, hull, OutlineEffect::Kind::Broken); }},
    {"Wreck", Art::Rock, [](Artwork&, const Sprite& hull) -> Made { return make_unique<WreckEffect>(hull); }},
};

} // namespace

std::unique_ptr<Effect> BuildEffect(Artwork& artwork, std::string_view name, const Sprite& sprite) {
    const auto* kind = std::ranges::find(Kinds, name, &Kind::Name);
    return kind == std::end(Kinds) ? nullptr : kind->Build(artwork, sprite ? sprite : artwork[kind->Picture]);
}

std::unique_ptr<Effect> BuildEffect(Artwork& artwork, const GameDatabase::VisualEffectElement& element) {
    using Type = GameDatabase::VisualEffectType;
    const auto& picture = artwork.Picture(element.Image);
    const float particle = element.ParticleSize;
    switch (element.Type) {
    case Type::Flash: return Flash(picture);
    case Type::FlashAdditive: return element.Image.Id == FireballSheet ? Fireball(picture) : Light(picture);
    case Type::Sprite: return Steady(picture);
    case Type::Shockwave: return make_unique<WaveEffect>(picture, WaveThickness, 0.5f);
    case Type::Smoke: return Puff(artwork, picture, nullptr, particle);
    case Type::SmokeAdditive: return Puff(artwork, picture, &Material::Light(), particle);
    case Type::Spark:
        return make_unique<SparkEffect>(artwork,
                                        SparkEffect::Options{picture, element.Size, particle, element.TurnRate});
    case Type::Lightning: return Bolt(artwork, picture, LightningEffect::Kind::Crackling, particle);
    case Type::LightningStrike: return Bolt(artwork, picture, LightningEffect::Kind::Strike, particle);
    case Type::Shake: break;
    }
    return make_unique<Effect>();
}

} // namespace Combat
