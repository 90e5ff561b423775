#include "world/starmap/system/FleetObjects.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "constructor/ship/CommonShip.h"
#include "world/battle/fleets/Fleet.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>

using Common::Vector2;

namespace Galaxy {
namespace {

constexpr int SeedStep = 7'919; // Seeds that lie close together would give ships almost the same orbit.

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
    return _ships.emplace_back(model, point, seed, _resources);
}

void FleetObjects::MoveTo(Vector2 point) {
    for (auto& ship : _ships) ship.MoveTo(point);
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
}

void FleetObjects::Update(float elapsedTime) {
    for (auto& ship : _ships) ship.Update(elapsedTime);
}

void FleetObjects::Draw(Engine::Canvas& canvas, const SystemFrame& frame) const {
    for (const auto& ship : _ships) ship.Draw(canvas, frame, MapDepth::Ships);
}

} // namespace Galaxy
