#include "world/starmap/system/FleetObjects.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "constructor/ship/CommonShip.h"
#include "world/battle/fleets/Fleet.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <map>

using Common::Vector2;

namespace Galaxy {
namespace {

constexpr int SeedStep = 7'919; // Seeds that lie close together would give ships almost the same orbit.

constexpr int ShipsPerOrbit = 10;
constexpr float FleetOrbitDistance = 1.8f;

bool IsNearby(Vector2 first, Vector2 second) {
    return Common::Distance(first, second) <= SystemFrame::Scale;
}

} // namespace

std::vector<const GameDatabase::Ship*> ModelsOf(const Fleet& fleet) {
    std::vector<const GameDatabase::Ship*> models;
    for (const auto& ship : fleet.Ships) models.push_back(&ship->Model().OriginalShip());
    return models;
}

OrbitingShip& FleetObjects::CreateShip(const GameDatabase::Ship& model, Vector2 point) {
    const int seed = static_cast<int>(_ships.size() + 1) * SeedStep;
    return _ships.emplace_back(model, point, seed, _resources, _time);
}

void FleetObjects::FormUp() {
    std::map<std::pair<float, float>, std::vector<OrbitingShip*>> groups;
    for (auto& ship : _ships)
        if (!ship.IsAnchored()) groups[{ship.Point().X, ship.Point().Y}].push_back(&ship);

    for (const auto& [point, group] : groups)
        for (int i = 0; i < std::ssize(group); ++i) {
            const int orbit = i / ShipsPerOrbit;
            const int onOrbit = std::min(int(group.size()) - orbit * ShipsPerOrbit, ShipsPerOrbit);
            group[i]->Join(
                {InnerOrbit + float(orbit) * FleetOrbitDistance, 360 * float(i % ShipsPerOrbit) / float(onOrbit)});
        }
}

OrbitingShip::Orbit FleetObjects::FreeOrbit(Vector2 point) const {
    const auto count = std::ranges::count(_ships, point, &OrbitingShip::Point);
    return {InnerOrbit + float((count + ShipsPerOrbit - 1) / ShipsPerOrbit) * FleetOrbitDistance};
}

void FleetObjects::MoveTo(Vector2 point) {
    for (auto& ship : _ships) ship.MoveTo(point);
    FormUp();
}

bool FleetObjects::AreEnemiesNearby(Vector2 point) const {
    return std::ranges::any_of(_ships, [&](const OrbitingShip& ship) { return IsNearby(ship.Point(), point); });
}

void FleetObjects::Escape(Vector2 point, std::vector<Vector2> planets) {
    std::erase_if(planets, [&](Vector2 planet) { return IsNearby(planet, point); });
    if (planets.empty()) return;
    Common::Random random(static_cast<int>(_ships.size()));
    for (auto& ship : _ships)
        if (IsNearby(ship.Point(), point)) ship.MoveTo(Common::RandomElement(planets, random));
    FormUp();
}

void FleetObjects::Update(float elapsedTime) {
    _time += elapsedTime;
    for (auto& ship : _ships) ship.Update(elapsedTime);
}

void FleetObjects::Draw(Engine::Canvas& canvas, const SystemFrame& frame) const {
    for (const auto& ship : _ships) ship.Draw(canvas, frame, MapDepth::Ships);
}

} // namespace Galaxy
