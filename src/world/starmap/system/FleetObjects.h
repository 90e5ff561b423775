#pragma once

#include "world/starmap/system/OrbitingShip.h"

#include <vector>

namespace Galaxy {

struct Fleet;

// The hulls of a fleet's ships, in their order.
std::vector<const GameDatabase::Ship*> ModelsOf(const Fleet& fleet);

// A group of ships in the view of a star system: the star's guardians, or the escorts of its stations.
class FleetObjects {
public:
    static constexpr float InnerOrbit = 3.2f;

    explicit FleetObjects(Services::ResourceLocator& resources) : _resources(resources) {}

    const std::vector<OrbitingShip>& Ships() const { return _ships; }

    OrbitingShip& CreateShip(const GameDatabase::Ship& model, Common::Vector2 point);
    void Cleanup() { _ships.clear(); }
    // Ships at one point share an orbit around it, and from the eleventh on a second one.
    void FormUp();
    OrbitingShip::Orbit FreeOrbit(Common::Vector2 point) const; // around a point that more of them may circle

    void MoveTo(Common::Vector2 point);
    bool AreEnemiesNearby(Common::Vector2 point) const;
    // The ships at the point scatter to the other planets, if there are any.
    void Escape(Common::Vector2 point, std::vector<Common::Vector2> planets);

    void Update(float elapsedTime);
    void Draw(Engine::Canvas& canvas, const SystemFrame& frame) const;

private:
    Services::ResourceLocator& _resources;
    std::vector<OrbitingShip> _ships;
    float _time = 0; // It goes on when the ships are made again, so that they don't jump.
};

} // namespace Galaxy
