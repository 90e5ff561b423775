#pragma once

#include "combat/objects/tails/RegrowingSegment.h"
#include "engine/Context.h"

#include <memory>
#include <vector>

namespace GameDatabase {
struct DeviceStats;
}

namespace Combat {

class EffectFactory;
class Sounds;
class Templates;
class WormSegment;
struct ObjectTemplate;

// Hangs a tail on a ship. The device's size is the number of links, and its power their share of the ship's armour.
class TailFactory : public Engine::Service {
public:
    using DeviceStats = GameDatabase::DeviceStats;

    explicit TailFactory(Engine::Context& scene);

    // The template of the device's links. Where it names none that can hang in a tail, that is logged and this is null.
    const ObjectTemplate* FindTemplate(const DeviceStats& device);

    std::vector<std::shared_ptr<WormSegment>> CreateWormTail(Ship& ship, const DeviceStats& device,
                                                             const ObjectTemplate& look);
    // It makes the first link, which grows the others. A tail of no links is null.
    std::shared_ptr<RegrowingSegment> CreateRegrowingTail(Ship& ship, const DeviceStats& device,
                                                          const ObjectTemplate& look, bool isRespawn);

private:
    template <class Segment, class... Arguments>
    std::shared_ptr<Segment> CreateSegment(const ObjectTemplate& look, Ship& ship, Unit& parent, float weight,
                                           const TailSegment::Hinge& hinge, Arguments... arguments);
    std::shared_ptr<RegrowingSegment> Grow(const ObjectTemplate& look, RegrowingSegment& parent,
                                           const TailSegment::Hinge& hinge, bool isRespawn);

    Scene& _scene;
    Templates& _templates;
    EffectFactory& _effects;
    Sounds& _sounds;
};

} // namespace Combat
