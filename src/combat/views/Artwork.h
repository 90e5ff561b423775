#pragma once

#include "combat/Forward.h"
#include "common/math/PcgRandom.h"
#include "common/values/ResourceIds.h"
#include "engine/Context.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"

#include <array>
#include <map>
#include <string_view>
#include <unordered_map>

namespace Services {
class ResourceLocator;
}

namespace Combat {

class Trails;

// The pictures that templates and effects show without a record naming them.
enum class Art {
    Glow,
    Flash,
    Orb,
    Spark,
    Streak,
    Smoke,
    Web,
    Swirl,
    Flame,
    Trail,
    Lightning,
    Wave,
    WaveThin,
    WaveStrong,
    Bubble,
    ShieldOutline,
    FrontalShield,
    Shell,
    Rocket,
    Mine,
    Plasma,
    Laser,
    EnergyBeam,
    PiercingLaser,
    Harpoon,
    Chain,
    Saw,
    Singularity,
    Decoy,
    RepairBot,
    WormSegment,
    WormJoint,
    Stone,
    BarrenPlanet,
    GasPlanet,
    LivingPlanet,
    Crater,
    Crater2,
    Volcano,
    Volcano2,
    Container,
    Box,
    Rock,
    Count
};

// What the views and effects of a battle are made from. It keeps each picture and each paint once it was asked for.
class Artwork : public Engine::Service {
public:
    explicit Artwork(Engine::Context& scene);

    static std::string_view Path(Art picture);
    const Engine::Sprite& operator[](Art picture);
    const Engine::Sprite& Picture(const Common::SpriteId& id); // It is empty if there is none.
    const Engine::Sprite& Picture(const Common::SpriteId& id, Art fallback);

    // The material of a painted hull. Paints that differ by less than 1/255 share one.
    const Engine::Material& Paint(float hue, float saturation);

    Combat::Trails& Trails() const { return _trails; }
    Common::PcgRandom NewRandom(); // seeded by the scene's generator for looks

private:
    Scene& _scene;
    Combat::Trails& _trails;
    Services::ResourceLocator& _resources;
    std::array<Engine::Sprite, static_cast<std::size_t>(Art::Count)> _own;
    std::map<Common::SpriteId::Type, std::unordered_map<std::string, Engine::Sprite>> _named;
    std::map<int, Engine::Material> _paints;
};

} // namespace Combat
