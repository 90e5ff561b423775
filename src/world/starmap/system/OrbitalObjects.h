#pragma once

#include "world/galaxy/Planet.h"
#include "world/galaxy/stars/Star.h"
#include "world/starmap/Ring.h"
#include "world/starmap/system/FleetObjects.h"

#include <vector>

namespace Common {
class Random;
}

namespace Galaxy {

class Encounters;

// The picture of what a star holds. A boss has none, because its flagship stands for it.
Common::SpriteId GetObjectImage(StarObjectType type);
const char* GetObjectNameKey(StarObjectType type);
std::string GetObjectHintKey(StarObjectType type, Star star); // what the object is good for

// The light that a star of this colour casts on its planets.
Common::Color GetPlanetLight(Common::Color starColor);

// All that circles a star: planets, asteroid belts, stations and their escorts. Each has an orbit of its own.
class OrbitalObjects {
public:
    struct Body {
        Engine::Sprite Picture;
        Common::Vector2 Position;
        float Size = 1;
        float Rotation = 0;
    };
    struct PlanetBody : Body {
        int Index = 0;
        PlanetType Type = PlanetType::Barren;
        std::string Name;
    };
    struct PointOfInterest : Body {
        StarObjectType Type = StarObjectType::Undefined;
    };

    explicit OrbitalObjects(Engine::Context& context);

    void Initialize(Star star, Common::Color starColor);

    const std::vector<PlanetBody>& Planets() const { return _planets; } // Asteroid belts are not among them.
    const std::vector<PointOfInterest>& PointsOfInterest() const { return _objects; }
    const FleetObjects& Escorts() const { return _escorts; }
    float NextOrbitRadius() const { return _orbitRadius; }
    Common::Vector2 HalfSize() const; // of the room that all orbits and escorts take

    // What lies under a point of the system, or null.
    const PlanetBody* TryGetPlanet(Common::Vector2 point) const;
    const PointOfInterest* TryGetPointOfInterest(Common::Vector2 point) const;

    void Update(float elapsedTime);
    void Draw(Engine::Canvas& canvas, const SystemFrame& frame) const;

private:
    void CreatePlanets(int starId);
    void CreatePointsOfInterest(Star star);
    void CreateBoss(Star star, Common::Random& random);
    Common::Vector2 CreateObject(StarObjectType type, Common::Random& random);
    void CreateEscort(Star star, StarObjectType type, Common::Vector2 point);
    void CreateOrbit();
    Common::Vector2 PlaceOnNextOrbit(Common::Random& random);

    void DrawPlanet(Engine::Canvas& canvas, const SystemFrame& frame, const PlanetBody& planet) const;
    void DrawObject(Engine::Canvas& canvas, const SystemFrame& frame, const PointOfInterest& object) const;

    const Planet::Factory& _planetFactory;
    const Encounters& _encounters;
    const GameDatabase::Database& _database;
    Services::ResourceLocator& _resources;

    std::vector<PlanetBody> _planets;
    std::vector<PointOfInterest> _objects;
    std::vector<Ring> _orbits;
    std::vector<Ring> _belts;
    std::vector<std::pair<Common::Vector2, Ring>> _escortOrbits; // with their centres
    FleetObjects _escorts{_resources};
    Engine::Sprite _shade;
    Engine::Sprite _air;
    Engine::Sprite _vortex;
    Common::Color _light;
    float _orbitRadius = 0;
    int _lastAngle = 0;
    float _time = 0;
};

} // namespace Galaxy
