#include "combat/views/templates/BulletTemplates.h"

#include "combat/views/drawing/Materials.h"
#include "combat/views/kinds/ArcView.h"
#include "combat/views/kinds/BeamView.h"
#include "combat/views/kinds/ComplexView.h"
#include "combat/views/kinds/ParticleSystemView.h"
#include "combat/views/kinds/RopeView.h"
#include "combat/views/kinds/TrailView.h"
#include "combat/views/templates/SpriteStack.h"
#include "database/records/Ammunition.h"

using Engine::Sprite;
using GameDatabase::BulletShape;

namespace Combat {
namespace {

// What a record says of a bullet's look.
struct Design {
    Sprite Picture;
    BaseColor Main;
    BaseColor Second;
    float Size = 1;
    float Margins = 0;
    float Deformation = 0;
};

// A picture that is larger than the bullet trails behind it, so that its nose doesn't reach into what it hasn't hit.
float NoseOffset(const Design& design) {
    return -std::max(design.Size - 1, 0.0f) / 2;
}

SpriteLayer Solid(const Design& design) {
    return {.Picture = design.Picture, .Color = design.Main, .Size = design.Size};
}

ObjectTemplate Projectile(Artwork& artwork, const Design& design) {
    auto halo = Halo(artwork, design.Main, {2.2f + design.Size * 0.6f, 2.6f}, 0.55f);
    halo.Offset = NoseOffset(design) / 2;
    auto body = Solid(design);
    body.Offset = NoseOffset(design);
    body.LifeAffectsOpacity = true;
    auto core = body;
    core.Material = &Materials::Glow();
    core.AlphaScale = 0.8f;
    return {.View = SpriteStack(artwork, {halo, body, core})};
}

ObjectTemplate Rocket(Artwork& artwork, const Design& design) {
    auto body = Solid(design);
    body.Offset = NoseOffset(design);
    const float nozzle = body.Offset - std::max(design.Margins, design.Size * 0.42f);
    SpriteLayer flame{.Picture = artwork[Art::Flame],
                      .Color = design.Second,
                      .Size = {2.4f, 2.6f},
                      .Offset = nozzle,
                      .LifeAffectsSize = true,
                      .Flicker = 0.15f,
                      .Depth = Depth::Shields,
                      .Material = &Materials::Glow()};
    flame.Picture.Pivot.X = 0.92f;
    auto halo = Halo(artwork, design.Second, 2.4f, 0.6f);
    halo.Offset = nozzle;
    return {.View = [&artwork, sprites = SpriteStack(artwork, {halo, flame, body}), color = design.Second,
                     nozzle](const Sprite&) {
        return std::make_unique<ComplexView>(sprites({}),
                                             std::make_unique<TrailView>(artwork.Trails(), color, nozzle - 0.1f));
    }};
}

ObjectTemplate Mine(Artwork& artwork, const Design& design) {
    auto body = Solid(design);
    body.Turns = SpriteLayer::Turning::Rolling;
    body.Spin = 0.3f;
    return {.View = SpriteStack(artwork, {Halo(artwork, {}, design.Size * 2.2f, 0.6f), body})};
}

ObjectTemplate Saw(Artwork& artwork, const Design& design) {
    auto blade = Solid(design);
    blade.Turns = SpriteLayer::Turning::Alone;
    blade.Spin = -2.3f; // It keeps the teeth from standing still at 30 or 60 frames a second.
    return {.View = SpriteStack(artwork, {Halo(artwork, {}, design.Size * 1.8f, 0.4f), blade})};
}

ObjectTemplate Hook(Artwork& artwork, const Design& design) {
    return {.Body = ObjectTemplate::BodyKind::Rigid,
            .View = [sprites = SpriteStack(artwork, {Halo(artwork, design.Main, 2, 0.3f), Solid(design)}),
                     chain = artwork[Art::Chain], color = design.Second.Color](const Sprite&) {
                return std::make_unique<ComplexView>(sprites({}), std::make_unique<RopeView>(chain, color));
            }};
}

template <BeamView::Kind Kind, bool Pierces = false> ObjectTemplate Ray(Artwork& artwork, const Design& design) {
    const BeamView::Options options{Kind, design.Picture, design.Main, design.Size, design.Margins};
    return {.Collider = Pierces ? ObjectTemplate::ColliderKind::PiercingRay : ObjectTemplate::ColliderKind::Ray,
            .View = [&artwork, options](const Sprite&) { return std::make_unique<BeamView>(artwork, options); }};
}

template <ParticleSystemView::Kind Kind> ObjectTemplate Swarm(Artwork& artwork, const Design& design) {
    const ParticleSystemView::Options options{Kind, design.Picture, design.Main, design.Size};
    return {
        .View = [&artwork, options](const Sprite&) { return std::make_unique<ParticleSystemView>(artwork, options); }};
}

ObjectTemplate Arc(Artwork& artwork, const Design& design) {
    const auto options = std::make_shared<const ArcView::Options>(
        ArcView::Options{design.Picture, design.Main, TraceArc(design.Margins), design.Deformation});
    return {.Shape = {.Figure = Engine::Figure::Polygon(options->Points)},
            .View = [&artwork, options](const Sprite&) { return std::make_unique<ArcView>(artwork, options); }};
}

// The picture, the size and the margins are what a template has when no record describes it.
struct BulletKind {
    BulletShape Shape;
    std::string_view Name;
    ObjectTemplate (*Build)(Artwork&, const Design&);
    Art Picture;
    float Size;
    float Margins = 0.2f;
};

constexpr BulletKind BulletKinds[] = {
    {BulletShape::Projectile, "CommonProjectile", Projectile, Art::Shell, 3},
    {BulletShape::Projectile, "Plasma2", Projectile, Art::Plasma, 1.5f},
    {BulletShape::Rocket, "CommonRocket", Rocket, Art::Rocket, 1.6f},
    {BulletShape::LaserBeam, "Laser", Ray<BeamView::Kind::Laser>, Art::Laser, 1.2f},
    {BulletShape::LightningBolt, "Lightning", Ray<BeamView::Kind::Lightning>, Art::Lightning, 2.5f},
    {BulletShape::EnergyBeam, "EnergyBeam", Ray<BeamView::Kind::Stream>, Art::EnergyBeam, 1.2f},
    {BulletShape::Spark, "Spark", Swarm<ParticleSystemView::Kind::Spark>, Art::Spark, 2},
    {BulletShape::Mine, "Mine", Mine, Art::Mine, 1.2f},
    {BulletShape::Wave, "Arc", Arc, Art::EnergyBeam, 1},
    {BulletShape::BlackHole, "WormHole", Swarm<ParticleSystemView::Kind::WormHole>, Art::Singularity, 1.5f},
    {BulletShape::Harpoon, "Hook", Hook, Art::Harpoon, 1.6f},
    {BulletShape::CircularSaw, "CircularSaw", Saw, Art::Saw, 1.2f},
    {BulletShape::PiercingLaser, "PiercingLaserBeam", Ray<BeamView::Kind::Laser, true>, Art::PiercingLaser, 1.5f},
};

} // namespace

std::optional<ObjectTemplate> BuildBullet(Artwork& artwork, const GameDatabase::BulletPrefab& record) {
    const auto* kind = std::ranges::find(BulletKinds, record.Shape, &BulletKind::Shape);
    if (kind == std::end(BulletKinds)) return std::nullopt;
    return kind->Build(artwork, {artwork.Picture(record.Image, kind->Picture),
                                 {record.MainColor, record.MainColorMode},
                                 {record.SecondColor, record.SecondColorMode},
                                 record.Size,
                                 record.Margins,
                                 record.Deformation});
}

std::optional<ObjectTemplate> BuildBullet(Artwork& artwork, std::string_view name) {
    if (name == "AreaOfEffect") return ObjectTemplate();
    const auto* kind = std::ranges::find(BulletKinds, name, &BulletKind::Name);
    if (kind == std::end(BulletKinds)) return std::nullopt;
    return kind->Build(artwork, {.Picture = artwork[kind->Picture], .Size = kind->Size, .Margins = kind->Margins});
}

} // namespace Combat
