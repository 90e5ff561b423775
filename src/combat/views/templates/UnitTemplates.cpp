#include "combat/views/templates/UnitTemplates.h"

#include "combat/views/kinds/AsteroidView.h"
#include "combat/views/kinds/CircleView.h"
#include "combat/views/kinds/ShipSegmentView.h"
#include "combat/views/templates/SpriteStack.h"
#include "database/records/VisualEffects.h"

using Engine::Figure;
using Engine::Sprite;
using GameDatabase::ColorMode;

namespace Combat {
namespace {

using MakeView = decltype(ObjectTemplate::View);
using Turning = SpriteLayer::Turning;

ObjectTemplate Solid(MakeView view) {
    return {.Body = ObjectTemplate::BodyKind::Rigid, .Shape = {.IsSolid = true}, .View = std::move(view)};
}

// What ships fly over.
ObjectTemplate Scenery(MakeView view) {
    return {.Shape = {.IsStatic = true}, .View = std::move(view)};
}

ObjectTemplate Unseen(Artwork&) {
    return {};
}

MakeView Hull(Artwork& artwork, float depth, const Engine::Material& material = Materials::Hull()) {
    return [&artwork, depth, &material](const Sprite& picture) {
        return std::make_unique<HullView>(artwork, picture, depth, material);
    };
}

ObjectTemplate Ship(Artwork& artwork) {
    return Solid(Hull(artwork, Depth::Ships));
}

ObjectTemplate Turret(Artwork& artwork) {
    return {.Collider = ObjectTemplate::ColliderKind::None, .View = Hull(artwork, Depth::Turrets)};
}

// The wind has blown dust around it, and a soft shadow lies at its lower right.
std::vector<SpriteLayer> OnTheGround(Artwork& artwork, const Sprite& picture) {
    const SpriteLayer dust{.Picture = artwork[Art::Glow], .Size = 2, .AlphaScale = 0.35f, .Depth = Depth::Backdrop};
    const SpriteLayer shadow{.Picture = WithMargin(picture),
                             .Color = {{0, 0, 0}, ColorMode::UseMyOwn},
                             .Size = 1.02f,
                             .Drop = {0.12f, -0.17f},
                             .AlphaScale = 0.9f,
                             .Depth = Depth::Backdrop,
                             .Material = &Materials::SoftShadow()};
    return {dust, shadow, {.Picture = picture, .Depth = Depth::Ground}};
}

ObjectTemplate ShipWreck(Artwork& artwork) {
    return Scenery([&artwork](const Sprite& hull) {
        auto layers = OnTheGround(artwork, hull);
        layers.back().Material = &Materials::Wreck();
        return SpriteStack(artwork, std::move(layers))({});
    });
}

MakeView Stone(Artwork& artwork, float depth) {
    return [&artwork, depth](const Sprite&) { return std::make_unique<AsteroidView>(artwork, depth); };
}

// A record's image scale says by how much its picture is larger than what the shield covers.
ColliderOptions ShieldShape(float imageScale) {
    return {.Figure = Figure::Circle(imageScale > 0 ? 0.5f / imageScale : 0.5f), .PreciseHitPoint = true};
}

SpriteLayer ShieldLayer(Sprite picture, float size, float alphaScale) {
    return {.Picture = std::move(picture),
            .Size = size,
            .AlphaScale = alphaScale,
            .Depth = Depth::Shields,
            .Material = &Materials::Glow()};
}

ObjectTemplate Bubble(Artwork& artwork, const Sprite& picture, float imageScale) {
    return {.Shape = ShieldShape(imageScale), .View = SpriteStack(artwork, {ShieldLayer(picture, 1, 3.2f)})};
}

ObjectTemplate Outline(const Sprite& picture, float imageScale, float thickness, float aspect) {
    const float radius = imageScale / 2;
    const auto ring = std::make_shared<const Engine::Shape>(
        CreateRing(picture, radius, thickness, CircleView::Segments(radius, thickness, aspect)));
    return {.Shape = ShieldShape(1), .View = [ring](const Sprite&) { return std::make_unique<CircleView>(ring); }};
}

// It reaches back into the hull, so that a fast shot can't pass it between two steps.
ObjectTemplate FrontalShield(Artwork& artwork) {
    constexpr Vector2 Front[] = {{-0.1f, -0.2f}, {0.25f, -0.55f}, {0.43f, -0.3f}, {0.5f, 0},
                                 {0.43f, 0.3f},  {0.25f, 0.55f},  {-0.1f, 0.2f}};
    return {.Shape = {.Figure = Figure::Polygon(Front), .PreciseHitPoint = true},
            .View = SpriteStack(artwork, {ShieldLayer(artwork[Art::FrontalShield], 1.4f, 1)})};
}

ObjectTemplate Segment(Artwork& artwork, const Sprite& picture, const ShipSegmentView::Joint& joint,
                       const WormTailConfiguration& tail) {
    auto segment = Solid([&artwork, picture, joint](const Sprite&) {
        return std::make_unique<ShipSegmentView>(artwork, picture, joint);
    });
    segment.Shape.Figure = Figure::Circle(0.35f); // Neighbours but one must not touch when the tail bends.
    segment.WormTail = tail;
    return segment;
}

ObjectTemplate Decoy(Artwork& artwork) {
    auto halo = Halo(artwork, {}, 4, 0.8f);
    halo.Flicker = 0.08f;
    return Solid(SpriteStack(artwork, {{.Picture = artwork[Art::Decoy], .Size = 1.3f, .Depth = Depth::Ships}, halo}));
}

ObjectTemplate RepairBot(Artwork& artwork) {
    return Solid(SpriteStack(artwork, {{.Picture = artwork[Art::RepairBot], .Size = 2, .Depth = Depth::Turrets}}));
}

// The planet takes a little of its unit's colour. Its light always comes from the upper left.
ObjectTemplate Planet(Artwork& artwork) {
    return Scenery([&artwork](const Sprite&) {
        constexpr Art Pictures[] = {Art::BarrenPlanet, Art::GasPlanet, Art::LivingPlanet};
        const SpriteLayer globe{.Picture = artwork[Pictures[artwork.NewRandom().NextUint() % std::size(Pictures)]],
                                .Color = {{0.62f, 0.62f, 0.66f}, ColorMode::Blend},
                                .Turns = Turning::Alone,
                                .Depth = Depth::Backdrop};
        return SpriteStack(artwork, {globe})({});
    });
}

// Its picture is only light and shadow, so it looks like a part of the ground. Its light always comes from one side.
template <Art Picture> ObjectTemplate Crater(Artwork& artwork) {
    return Scenery(
        SpriteStack(artwork, {{.Picture = artwork[Picture], .Turns = Turning::Alone, .Depth = Depth::Ground}}));
}

// What the player looks for stands out from the ground by its light.
template <Art Picture, unsigned Light> ObjectTemplate LitLandmark(Artwork& artwork) {
    auto halo = Halo(artwork, {Common::Color::FromRgb(Light), ColorMode::UseMyOwn}, 0.9f, 0.3f);
    halo.Depth = Depth::Ground;
    auto layers = OnTheGround(artwork, artwork[Picture]);
    layers.push_back(halo);
    return Scenery(SpriteStack(artwork, std::move(layers)));
}

SpriteLayer Gas(const Sprite& picture, float size, float alphaScale, float spin) {
    return {.Picture = picture,
            .Size = size,
            .AlphaScale = alphaScale,
            .Turns = Turning::Alone,
            .Spin = spin,
            .Depth = Depth::Ground};
}

ObjectTemplate Vortex(Artwork& artwork) {
    return Scenery(
        SpriteStack(artwork, {Gas(artwork[Art::Smoke], 1.4f, 0.8f, -0.02f), Gas(artwork[Art::Swirl], 1.2f, 2, -0.12f),
                              Gas(artwork[Art::Swirl], 0.7f, 2, -0.25f)}));
}

ObjectTemplate GasCloud(Artwork& artwork) {
    auto outer = Gas(artwork[Art::Smoke], 1.5f, 1, 0.01f);
    outer.Turns = Turning::Rolling;
    outer.Depth = Depth::Smoke;
    return Scenery(SpriteStack(artwork, {Gas(artwork[Art::Smoke], 1.3f, 1, -0.006f), outer}));
}

struct UnitKind {
    std::string_view Path;
    ObjectTemplate (*Build)(Artwork&);
};

constexpr UnitKind UnitKinds[] = {
    {"Combat/Ships/Default", Ship},
    {"Combat/Satellites/default", Ship},
    {"Combat/Guns/turret", Turret},
    {"Combat/Objects/Area", Unseen},
    {"Combat/Objects/Gravitation", Unseen},
    {"Combat/Objects/DeceleratingField", Unseen},
    {"Combat/Objects/Camera", Unseen},
    {"Combat/Objects/PointDefense",
     [](Artwork&) { return ObjectTemplate{.Collider = ObjectTemplate::ColliderKind::Search}; }},
    {"Combat/Objects/EnergyShield", [](Artwork& artwork) { return Bubble(artwork, artwork[Art::Bubble], 1); }},
    {"Combat/Objects/EnergyShieldOutline",
     [](Artwork& artwork) { return Outline(artwork[Art::ShieldOutline], 1, 0.08f, 1); }},
    {"Combat/Objects/FrontalShield", FrontalShield},
    {"Combat/Objects/WormSegment",
     [](Artwork& artwork) { return Segment(artwork, artwork[Art::WormSegment], {artwork[Art::WormJoint]}, {}); }},
    {"Combat/Objects/Decoy", Decoy},
    {"Combat/Objects/RepairBot", RepairBot},
    {"Combat/Objects/Asteroid", [](Artwork& artwork) { return Solid(Stone(artwork, Depth::Ships)); }},
    {"Combat/Objects/Planet", Planet},
    {"Combat/Exploration/Crater", Crater<Art::Crater>},
    {"Combat/Exploration/Crater2", Crater<Art::Crater2>},
    {"Combat/Exploration/Rock", LitLandmark<Art::Rock, 0xFFE0A0>},
    {"Combat/Exploration/Volcano", LitLandmark<Art::Volcano, 0xFF9030>},
    {"Combat/Exploration/Volcano2", LitLandmark<Art::Volcano2, 0xA0FF40>},
    {"Combat/Exploration/Container", LitLandmark<Art::Container, 0x60E0FF>},
    {"Combat/Exploration/Box", LitLandmark<Art::Box, 0x60E0FF>},
    {"Combat/Exploration/Asteroid", [](Artwork& artwork) { return Scenery(Stone(artwork, Depth::Ground)); }},
    {"Combat/Exploration/Vortex", Vortex},
    {"Combat/Exploration/GasCloud", GasCloud},
    {"Combat/Exploration/ShipWreck", ShipWreck},
};

} // namespace

std::optional<ObjectTemplate> BuildUnit(Artwork& artwork, std::string_view path) {
    const auto* kind = std::ranges::find(UnitKinds, path, &UnitKind::Path);
    if (kind == std::end(UnitKinds)) return std::nullopt;
    return kind->Build(artwork);
}

std::optional<ObjectTemplate> BuildUnit(Artwork& artwork, const GameDatabase::GameObjectPrefab& record) {
    if (const auto* tail = record.Form.As<GameDatabase::GameObjectPrefab_WormTailSegment>()) {
        return Segment(
            artwork, artwork.Picture(tail->BodyImage),
            {artwork.Picture(tail->JointImage), tail->JointImageScale, tail->JointImageOffset},
            {tail->HeadOffset, tail->JointOffset, tail->BoneLength, tail->MaxRotation, tail->MaxHeadRotation});
    }
    if (const auto* bubble = record.Form.As<GameDatabase::GameObjectPrefab_CircularSpriteObject>())
        return Bubble(artwork, artwork.Picture(bubble->Image, Art::Bubble), bubble->ImageScale);
    if (const auto* ring = record.Form.As<GameDatabase::GameObjectPrefab_CircularOutlineObject>()) {
        return Outline(artwork.Picture(ring->Image, Art::ShieldOutline), ring->ImageScale, ring->Thickness,
                       ring->AspectRatio);
    }
    return std::nullopt;
}

} // namespace Combat
