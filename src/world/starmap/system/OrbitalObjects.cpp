#include "world/starmap/system/OrbitalObjects.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "database/Database.h"
#include "database/records/Ships.h"
#include "engine/graphics/Material.h"
#include "services/ResourceLocator.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/ActiveObjects.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/fights/Boss.h"
#include "world/encounters/fights/Ruins.h"
#include "world/encounters/fights/XmasTree.h"
#include "world/galaxy/regions/Region.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>

using Common::Color;
using Common::Vector2;
using GameDatabase::ShipType;

namespace Galaxy {
namespace {

using Type = StarObjectType;

constexpr float MinOrbitRadius = 5;
constexpr float OrbitDistance = 2.2f;
constexpr float MaxPlanetSize = 1.5f;
constexpr float StationSize = 1.35f;
constexpr float BeaconSize = 0.85f;
constexpr float PictureSize = 2.4f; // of a body of size 1
constexpr float OrbitThickness = 0.24f;
constexpr float BeltThickness = 2;
constexpr float BeltSpeed = 0.8f; // degrees a second, as are the next two
constexpr float StationSpeed = 4;
constexpr float VortexSpeed = -70;
constexpr std::size_t MaxCapitalEscort = 20;

// In the order in which they get their orbits.
constexpr struct {
    StarObjectType Kind;
    const char* NameKey;
    const char* Picture;
    bool ShowsOrbit = false;
} Objects[] = {
    {Type::StarBase, "$ObjectStarBase", "starbase", true},
    {Type::Boss, "$ObjectBoss", nullptr},
    {Type::Wormhole, "$ObjectWormhole", "gate"},
    {Type::Ruins, "$ObjectRuins", "ruins", true},
    {Type::Xmas, "$ObjectXmas", "christmas", true},
    {Type::Arena, "$ObjectArena", "arena"},
    {Type::Military, "$ObjectMilitary", "military"},
    {Type::Challenge, "$ObjectChallenge", "challenge"},
    {Type::Survival, "$ObjectSurvival", "survival"},
    {Type::BlackMarket, "$ObjectBlackMarket", "black_market"},
    {Type::Hive, "$ObjectHive", "hive"},
    {Type::Event, "$ObjectEvent", "beacon"},
};

} // namespace

Common::SpriteId GetObjectImage(StarObjectType type) {
    for (const auto& object : Objects)
        if (object.Kind == type && object.Picture) return {std::string("Textures/Stations/") + object.Picture};
    return {};
}

const char* GetObjectNameKey(StarObjectType type) {
    for (const auto& object : Objects)
        if (object.Kind == type) return object.NameKey;
    return "";
}

std::string GetObjectHintKey(StarObjectType type, Star star) {
    if (type != StarObjectType::StarBase) return GetObjectNameKey(type) + std::string("Hint");

    // A base promises only what is open to this player.
    constexpr const char* Offers[] = {"$StarBaseHintMissions", "$StarBaseHintMarket", "$StarBaseHintWorkshop",
                                      "$ObjectStarBaseHint"};
    const auto& region = star.Region();
    const int services = region.OpenServices();
    return services == 0 && region.Faction().NoMissions ? "$StarBaseHintClosed" : Offers[services];
}

Color GetPlanetLight(Color starColor) {
    return Mix(starColor, {1, 1, 1, 0}, 0.6f);
}

OrbitalObjects::OrbitalObjects(Engine::Context& context)
    : _planetFactory(context),
      _encounters(context),
      _database(context),
      _resources(context) {}

void OrbitalObjects::Initialize(Star star, Color starColor) {
    _planets.clear();
    _objects.clear();
    _orbits.clear();
    _belts.clear();
    _escortOrbits.clear();
    _escorts.Cleanup();
    _orbitRadius = MinOrbitRadius;
    _lastAngle = 0;

    _light = GetPlanetLight(starColor);
    _shade = _resources.GetSprite("Textures/Planets/shade");
    _air = _resources.GetSprite("Textures/Planets/air");
    _vortex = _resources.GetSprite("Textures/Effects/gravity");
    CreatePlanets(star.Id());
    CreatePointsOfInterest(star);
    _escorts.FormUp();
}

Vector2 OrbitalObjects::HalfSize() const {
    const float outerOrbit = _orbitRadius - OrbitDistance + 0.5f;
    Vector2 half{outerOrbit, outerOrbit};
    for (const auto& ship : _escorts.Ships()) {
        const float reach = _escorts.FreeOrbit(ship.Point()).Radius;
        half.X = std::max(half.X, std::abs(ship.Point().X) + reach);
        half.Y = std::max(half.Y, std::abs(ship.Point().Y) + reach);
    }
    return half;
}

void OrbitalObjects::CreatePlanets(int starId) {
    Common::Random random(starId);
    for (const auto& planet : _planetFactory.CreatePlanets(starId)) {
        if (planet.Type == PlanetType::Asteroids) {
            _belts.emplace_back(_resources.GetSprite("Textures/GUI/Map/belt"), _orbitRadius, BeltThickness);
            _orbitRadius += OrbitDistance;
            continue;
        }
        CreateOrbit();
        auto& body = _planets.emplace_back();
        body.Index = planet.Index;
        body.Type = planet.Type;
        body.Name = planet.Name();
        body.Picture = _resources.GetSprite(GetPlanetImage(planet.Type, planet.Seed));
        body.Size = (planet.Size + 1) / 2 * MaxPlanetSize;
        body.Position = PlaceOnNextOrbit(random);
        body.Rotation = float(random.Next(360));
    }
}

void OrbitalObjects::CreatePointsOfInterest(Star star) {
    Common::Random random(star.Id() / 2 + 1);
    const auto present = star.Objects();
    for (const auto& object : Objects) {
        if (!present.Contain(object.Kind) || !IsActive(object.Kind, star.Id(), _encounters)) continue;
        if (object.ShowsOrbit) CreateOrbit();
        if (object.Kind == Type::Boss)
            CreateBoss(star, random);
        else
            CreateEscort(star, object.Kind, CreateObject(object.Kind, random));
    }
}

Vector2 OrbitalObjects::CreateObject(StarObjectType type, Common::Random& random) {
    auto& object = _objects.emplace_back();
    object.Type = type;
    object.Picture = _resources.GetSprite(GetObjectImage(type));
    object.Size = type == Type::Event ? BeaconSize : StationSize;
    object.Position = PlaceOnNextOrbit(random);
    return object.Position;
}

void OrbitalObjects::CreateEscort(Star star, StarObjectType type, Vector2 point) {
    std::vector<const GameDatabase::Ship*> escort;
    if (type == Type::Ruins) escort = ModelsOf(Ruins(star.Id(), _encounters).CreateFleet());
    if (type == Type::Xmas) escort = ModelsOf(XmasTree(star.Id(), _encounters).CreateFleet());
    if (type == Type::StarBase && !star.Region().IsCaptured()) {
        escort = ModelsOf(Fleets::Capital(star.Region(), _database));
        escort.resize(std::min(escort.size(), MaxCapitalEscort));
    }
    for (const auto* model : escort)
        if (model->ShipType != ShipType::Starbase) _escorts.CreateShip(*model, point);
    if (escort.empty()) return;
    const auto orbit = _resources.GetSprite("Textures/GUI/Map/reach");
    _escortOrbits.emplace_back(point, Ring(orbit, FleetObjects::InnerOrbit, OrbitThickness / 2));
}

void OrbitalObjects::CreateBoss(Star star, Common::Random& random) {
    const auto fleet = ModelsOf(Boss(star.Id(), _encounters).CreateFleet());
    const auto point = CreateObject(Type::Boss, random);
    if (fleet.empty()) return;

    for (const auto* model : fleet)
        if (model->ShipType != ShipType::Flagship && model->ShipType != ShipType::Starbase)
            _escorts.CreateShip(*model, point);
    const auto flagship = std::ranges::find(fleet, ShipType::Flagship, &GameDatabase::Ship::ShipType);
    _escorts.CreateShip(flagship != fleet.end() ? **flagship : *fleet.front(), point).Anchor(float(random.Next(360)));
}

void OrbitalObjects::CreateOrbit() {
    _orbits.emplace_back(_resources.GetSprite("Textures/GUI/Map/orbit"), _orbitRadius, OrbitThickness);
}

// Neighbouring orbits have their objects at least 60 degrees apart.
Vector2 OrbitalObjects::PlaceOnNextOrbit(Common::Random& random) {
    _lastAngle += random.Next(240) + 60;
    const auto position = Common::RotationHelpers::Direction(float(_lastAngle)) * _orbitRadius;
    _orbitRadius += OrbitDistance;
    return position;
}

const OrbitalObjects::PlanetBody* OrbitalObjects::TryGetPlanet(Vector2 point) const {
    for (const auto& planet : _planets)
        if (Common::Distance(planet.Position, point) <= 2 * planet.Size) return &planet;
    return nullptr;
}

const OrbitalObjects::PointOfInterest* OrbitalObjects::TryGetPointOfInterest(Vector2 point) const {
    for (const auto& object : _objects)
        if (Common::Distance(object.Position, point) <= 2 * MaxPlanetSize) return &object;
    return nullptr;
}

void OrbitalObjects::Update(float elapsedTime) {
    _time += elapsedTime;
    _escorts.Update(elapsedTime);
}

void OrbitalObjects::Draw(Engine::Canvas& canvas, const SystemFrame& frame) const {
    constexpr Color orbitColor{0.5f, 0.75f, 1, 0.3f};
    for (const auto& orbit : _orbits) orbit.Draw(canvas, frame.Origin, SystemFrame::Scale, 0, frame.Faded(orbitColor));
    for (const auto& [center, orbit] : _escortOrbits)
        orbit.Draw(canvas, frame.ToWorld(center), SystemFrame::Scale, 0, frame.Faded(orbitColor));
    for (const auto& belt : _belts)
        belt.Draw(canvas, frame.Origin, SystemFrame::Scale, _time * BeltSpeed, frame.Faded());
    for (const auto& planet : _planets) DrawPlanet(canvas, frame, planet);
    for (const auto& object : _objects) DrawObject(canvas, frame, object);
    _escorts.Draw(canvas, frame);
}

// The night side faces away from the star, and the day side has a rim of its light.
void OrbitalObjects::DrawPlanet(Engine::Canvas& canvas, const SystemFrame& frame, const PlanetBody& planet) const {
    constexpr float airSize = 1.16f;
    const float size = planet.Size * PictureSize;
    const float outward = Common::RotationHelpers::Angle(planet.Position);
    canvas.Draw(planet.Picture, frame.Place(planet.Position, planet.Rotation, size), {frame.Faded(), MapDepth::Bodies});
    canvas.Draw(_shade, frame.Place(planet.Position, outward, size), {frame.Faded(), MapDepth::Shadows});
    canvas.Draw(_air, frame.Place(planet.Position, outward, size * airSize),
                {frame.Faded(_light), MapDepth::Rims, &Engine::Material::Light()});
}

void OrbitalObjects::DrawObject(Engine::Canvas& canvas, const SystemFrame& frame, const PointOfInterest& object) const {
    if (!object.Picture) return;
    const float size = object.Size * PictureSize;
    canvas.Draw(object.Picture, frame.Place(object.Position, _time * StationSpeed, size),
                {frame.Faded(_light.WithAlpha(1)), MapDepth::Bodies});
    if (object.Type == Type::Wormhole)
        canvas.Draw(_vortex, frame.Place(object.Position, _time * VortexSpeed, size),
                    {frame.Faded({0.75f, 0.55f, 1, 2}), MapDepth::Rims, &Engine::Material::Light()});
}

} // namespace Galaxy
