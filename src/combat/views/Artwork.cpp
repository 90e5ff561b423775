/*
 * Looks up the pictures and hull paints of a battle and keeps them in three caches: an array
 * indexed by `Art`, a map by category and id, and a map of materials by rounded colour. Each entry
 * is made at the first request, and callers get a reference into the cache. None of these
 * containers moves its elements when it grows, so the references hold as long as this object
 * lives. New random generators for looks are seeded here too.
 */
#include "combat/views/Artwork.h"

#include "combat/units/Scene.h"
#include "combat/views/drawing/Materials.h"
#include "combat/views/drawing/Trails.h"
#include "services/ResourceLocator.h"

namespace Combat {
namespace {

// A share of 0.5 gives 127.5 and rounds to 128. The clamp keeps the result in 0 to 255, so that
// two results can be packed into one key without overlapping. `fmax` prefers a number to NaN, so
// NaN gives 0.
int ToByte(float share) {
    return static_cast<int>(std::nearbyint(std::fmin(std::fmax(share * 255, 0.0f), 255.0f)));
}

} // namespace

// The one context converts to all three references. What they refer to must outlive this object.
Artwork::Artwork(Engine::Context& scene) : _scene(scene), _trails(scene), _resources(scene) {}

// Needs no instance, as the names are fixed. The views point at literals and stay valid for the
// whole run.
std::string_view Artwork::Path(Art picture) {
    using enum Art;
    switch (picture) {
    case Glow: return "Textures/Effects/glow";
    case Flash: return "Textures/Effects/flash";
    case Orb: return "Textures/Effects/orb";
    case Spark: return "Textures/Effects/spark";
    case Streak: return "Textures/Effects/trail";
    case Smoke: return "Textures/Effects/smoke";
    case Web: return "Textures/Effects/field";
    case Swirl: return "Textures/Effects/gravity";
    case Flame: return "Textures/Effects/engine";
    case Trail: return "Textures/Effects/haze";
    case Lightning: return "Textures/Bullets/lightning";
    case Wave: return "Textures/Effects/wave";
    case WaveThin: return "Textures/Effects/wave_thin";
    case WaveStrong: return "Textures/Effects/wave_strong";
    case Bubble: return "Textures/Effects/shield";
    case ShieldOutline: return "Textures/Effects/shield_outline";
    case FrontalShield: return "Textures/Bullets/wave";
    case Shell: return "Textures/Bullets/shell";
    case Rocket: return "Textures/Bullets/missile";
    case Mine: return "Textures/Bullets/mine";
    case Plasma: return "Textures/Bullets/plasma";
    case Laser: return "Textures/Bullets/laser";
    case EnergyBeam: return "Textures/Bullets/beam";
    case PiercingLaser: return "Textures/Bullets/piercing_laser";
    case Harpoon: return "Textures/Bullets/harpoon";
    case Chain: return "Textures/Bullets/chain";
    case Saw: return "Textures/Bullets/saw";
    case Singularity: return "Textures/Bullets/singularity";
    case Decoy: return "Textures/Stations/beacon";
    case RepairBot: return "Sprites/Satellite/turret_dome";
    case WormSegment: return "Sprites/Satellite/worm_segment";
    case WormJoint: return "Sprites/Satellite/worm_joint";
    case Stone: return "Textures/Planets/ground_barren";
    case BarrenPlanet: return "Textures/Planets/near_barren";
    case GasPlanet: return "Textures/Planets/near_gas";
    case LivingPlanet: return "Textures/Planets/near_terran";
    case Crater: return "Textures/Stations/crater";
    case Crater2: return "Textures/Stations/crater_2";
    case Volcano: return "Textures/Stations/volcano";
    case Volcano2: return "Textures/Stations/volcano_2";
    case Container: return "Textures/Stations/container";
    case Box: return "Textures/Stations/box";
    case Rock: return "Textures/Stations/rock";
    // Not a picture but the size of `_own`. It falls through to the empty path.
    case Count: break;
    }
    return {};
}

// `picture` must be less than `Count`, because the index isn't checked. A sprite that is still
// empty is asked for again at the next call.
const Engine::Sprite& Artwork::operator[](Art picture) {
    auto& sprite = _own[static_cast<std::size_t>(picture)];
    if (!sprite) sprite = _resources.GetSprite(Path(picture));
    return sprite;
}

const Engine::Sprite& Artwork::Picture(const Common::SpriteId& id) {
    // One lookup both finds and reserves the entry. Unlike in `_own`, an empty result is kept as
    // well, so a missing picture is searched for once.
    const auto [place, isNew] = _named[id.Category].try_emplace(id.Id);
    if (isNew) place->second = _resources.GetSprite(id);
    return place->second;
}

const Engine::Sprite& Artwork::Picture(const Common::SpriteId& id, Art fallback) {
    const auto& sprite = Picture(id);
    // Both branches are lvalues of one type, so this returns a reference into a cache and not to a
    // temporary. The fallback is loaded only when it is needed.
    return sprite ? sprite : (*this)[fallback];
}

const Engine::Material& Artwork::Paint(float hue, float saturation) {
    // Hue takes the low byte and saturation the next one: 0.5 and 1 give 128 + 255 * 256 = 65408.
    const int key = ToByte(hue) + ToByte(saturation) * 256;
    // Both shares rounded to 0, so the hull keeps its own colours and uses the common material.
    if (key == 0) return Materials::Hull();
    // The first pair of values to reach a key decides the material for later pairs that round to
    // the same key.
    return _paints.try_emplace(key, Engine::Material::HueShift(hue, saturation)).first->second;
}

// Returned by value, so that the caller can draw as many numbers as it likes without moving the
// scene's generator further.
Common::PcgRandom Artwork::NewRandom() {
    return Common::PcgRandom(_scene.LooksRandom().Next());
}

} // namespace Combat
