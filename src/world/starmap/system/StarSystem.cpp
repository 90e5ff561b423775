#include "world/starmap/system/StarSystem.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "database/Database.h"
#include "engine/graphics/Material.h"
#include "engine/Guard.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/battle/fleets/Fleet.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/player/MotherShip.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/starmap/Fade.h"
#include "world/starmap/MapSignals.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/PlayerShipObject.h"
#include "world/starmap/stars/StarView.h"

#include <cmath>

using Common::Vector2;
using Services::EventType;

namespace Galaxy {
namespace {

constexpr float ArrivalMargin = 2; // The mother ship waits this far outside the next free orbit.
constexpr float SamePlace = 0.1f;
constexpr float FocusShare = 0.75f; // The camera looks at this share of the way from the star to the ship.
constexpr float SunSize = 7.2f;
constexpr float SunSpeed = 1.5f; // degrees a second

} // namespace

StarSystem::StarSystem(Engine::Context& context)
    : _motherShip(context),
      _skills(context),
      _database(context),
      _texts(context),
      _messenger(context),
      _resources(context),
      _encounters(context),
      _objects(context) {}

void StarSystem::Initialize() {
    _sun = _resources.GetSprite("Textures/Planets/sun");
    _glow = _resources.GetSprite("Textures/Effects/glow");
    _subscriptions += _messenger.AddListener<EventType::GuardianDefeated>([this] { _guardians.Cleanup(); });
    _subscriptions += _messenger.AddListener<EventType::PlayerPositionChanged>([this](int) { _playerShip.reset(); });
}

void StarSystem::Open(Star star) {
    _isActive = true;
    _pointed.reset();
    _frame.Origin = PositionOnMap(star);
    _color = GetStarColor(star.Id());
    _guardians.Cleanup();
    // A mod's faulty fleet must not keep the player from the rest of the system.
    Engine::Guard([&] { _objects.Initialize(star, _color); }, [] { return std::string("StarSystem"); });
    CreatePlayerShip(_objects.NextOrbitRadius() + ArrivalMargin, star.Id());
    Engine::Guard([&] { CreateGuardians(star); }, [] { return std::string("StarSystem"); });
}

void StarSystem::CreatePlayerShip(float distance, int seed) {
    const auto* model = FindMotherShipModel(_database);
    if (!_playerShip && model) {
        const auto heading = float(Common::Random(seed).Next(360));
        _playerShip.emplace(*model, Common::RotationHelpers::Direction(heading + 180) * distance, seed, _resources);
        _playerShip->Anchor(heading);
        _playerShip->EnginePower = _skills.MainEnginePower();
    }
}

Vector2 StarSystem::HalfSize() const {
    constexpr float shipSize = 1.6f;
    auto half = _objects.HalfSize();
    if (_playerShip) {
        half.X = std::max(half.X, std::abs(_playerShip->Position().X) + shipSize);
        half.Y = std::max(half.Y, std::abs(_playerShip->Position().Y) + shipSize);
    }
    return half * SystemFrame::Scale;
}

void StarSystem::CreateGuardians(Star star) {
    const Occupants occupant(star.Id(), _encounters);
    if (!occupant.IsExists()) return;

    // The question may turn the occupants passive, and whoever hears of that may open this view again.
    const bool areAggressive = occupant.IsAggressive();
    _guardians.Cleanup();
    const auto planets = PlanetPositions();
    Common::Random random(star.Id());
    for (const auto* model : ModelsOf(occupant.CreateFleet()))
        _guardians.CreateShip(*model, Common::RandomElement(planets, random));
    _guardians.FormUp();
    if (areAggressive && _playerShip) _guardians.MoveTo(_playerShip->Position());
}

void StarSystem::PointAt(std::optional<Vector2> pointOnMap) {
    if (!_isActive || !pointOnMap) return _pointed.reset();
    const auto point = _frame.ToLocal(*pointOnMap);
    if (const auto* planet = _objects.TryGetPlanet(point)) {
        if (!_pointed || _pointed->Planet != planet->Index) _pointed = PointedBody::Of(*planet, _texts);
        _pointed->Position = planet->Position;
    } else if (const auto* object = _objects.TryGetPointOfInterest(point)) {
        if (!_pointed || _pointed->Object != object->Type)
            _pointed = PointedBody::Of(*object, _motherShip.CurrentStar(), _texts);
        _pointed->Position = object->Position;
    } else {
        _pointed.reset();
    }
}

bool StarSystem::OnClick(Vector2 pointOnMap) {
    const auto target = SelectObject(_frame.ToLocal(pointOnMap));
    if (!target) return false;
    if (_playerShip && Common::Distance(_playerShip->Point(), *target) <= SamePlace) return true;

    MoveTo(*target);
    if (_guardians.AreEnemiesNearby(*target)) {
        _guardians.Escape(*target, PlanetPositions());
        Occupants(_motherShip.Position(), _encounters).Attack();
    }
    return true;
}

// The listeners may change the star and with it the objects, so these are copied first.
std::optional<Vector2> StarSystem::SelectObject(Vector2 point) {
    if (const auto* found = _objects.TryGetPlanet(point)) {
        const auto planet = *found;
        _messenger.Broadcast<EventType::ArrivedToPlanet>(planet.Index);
        return planet.Position;
    }
    if (const auto* found = _objects.TryGetPointOfInterest(point)) {
        const auto object = *found;
        _messenger.Broadcast<EventType::ArrivedToObject>(object.Type);
        return object.Position;
    }
    return std::nullopt;
}

void StarSystem::MoveTo(Vector2 target) {
    if (_playerShip) {
        _playerShip->Join(_objects.Escorts().FreeOrbit(target));
        _playerShip->MoveTo(target);
    }
    LookAt(target);
}

void StarSystem::LookAt(Vector2 point) {
    if (OnMoved) OnMoved(_frame.ToWorld(point * FocusShare));
}

std::vector<Vector2> StarSystem::PlanetPositions() const {
    std::vector<Vector2> positions;
    for (const auto& planet : _objects.Planets()) positions.push_back(planet.Position);
    return positions;
}

void StarSystem::Update(float elapsedTime) {
    Fade(_frame.Opacity, _isActive, elapsedTime);
    if (_frame.Opacity <= 0) return;
    _time += elapsedTime;
    _objects.Update(elapsedTime);
    _guardians.Update(elapsedTime);
    if (_playerShip) _playerShip->Update(elapsedTime);
}

void StarSystem::Paint(Engine::Canvas& canvas) const {
    if (_frame.Opacity <= 0) return;
    PaintSun(canvas);
    _objects.Draw(canvas, _frame);
    _guardians.Draw(canvas, _frame);
    if (_playerShip) _playerShip->Draw(canvas, _frame, MapDepth::MotherShip);
}

void StarSystem::PaintMarks(Engine::Canvas& canvas, const MapView& view) const {
    if (_pointed) _pointed->Paint(canvas, view, _frame);
}

void StarSystem::PaintSun(Engine::Canvas& canvas) const {
    const auto* light = &Engine::Material::Light();
    const float pulse = 1 + 0.04f * std::sin(_time);
    canvas.Draw(_glow, _frame.Place({}, 0, 4.4f * SunSize * pulse),
                {_frame.Faded(_color.WithAlpha(0.5f)), MapDepth::Halos, light});
    canvas.Draw(_sun, _frame.Place({}, -_time * SunSpeed, 1.08f * SunSize),
                {_frame.Faded(_color.WithAlpha(0.6f)), MapDepth::Halos, light});
    canvas.Draw(_sun, _frame.Place({}, _time * SunSpeed, SunSize),
                {_frame.Faded(Mix(_color, {1.2f, 1.2f, 1.2f}, 0.7f).WithAlpha(1)), MapDepth::Stars});
}

} // namespace Galaxy
