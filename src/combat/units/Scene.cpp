/*
 * Runs the units of a battle on two clocks. FixedTick updates them by one step and then lets the
 * physics engine move and collide them; Tick takes in joining units, disposes those removed
 * earlier and updates the views. A unit that is no longer active goes from `_units` to `_removed`
 * and is disposed in a later Tick. While units run, Clear is only noted and follows when RunUnits
 * ends, so that no list is emptied under a loop.
 */
#include "combat/units/Scene.h"

#include "combat/collision/Layers.h"
#include "combat/ships/Ship.h"
#include "common/containers/Sequences.h"
#include "engine/Guard.h"
#include "services/GameSettings.h"

#include <limits>

namespace Combat {
namespace {

constexpr float BoundsCheckInterval = 0.5f;
constexpr int FreePlaceTries = 100;

// With the centre at 100 and a size of 200, a value of 210 becomes 10. It shifts by one size at
// most, so a unit much farther out needs several checks.
float WrapAround(float value, float center, float size) {
    if (value - center > size / 2) return value - size;
    if (value - center < -size / 2) return value + size;
    return value;
}

template <class Call> void GuardUnit(const Unit& unit, Call call) {
    Engine::Guard(call, [&] { return Common::TypeName(typeid(unit)); });
}

} // namespace

// `_looksRandom` has a sequence of its own, seeded with one number from `_random`. So the calls of
// ViewRect don't disturb the numbers that `_random` gives for a fixed seed.
Scene::Scene(Engine::Context& scene)
    : _time(scene),
      _gameSettings(scene),
      _shipCreated(scene),
      _shipDestroyed(scene),
      _settings(scene.Get<SceneSettings>()),
      _physics(CollisionMasks()),
      _random(_settings.Seed ? Common::Random(*_settings.Seed) : Common::Random()),
      _looksRandom(_random.Next()),
      _viewRect(_settings.View, _settings.ScreenAspect) {}

Scene::~Scene() {
    Clear();
}

void Scene::Initialize() {
    if (_gameSettings.CenterOnPlayer.Get()) _settings.PlayerAlwaysInCenter = true;
}

// Tries random places around the player, or around the origin without one, and keeps away only
// from ships hostile to `side`. After 100 failures it answers the centre, where `minDistance` may
// not hold.
Vector2 Scene::FindFreePlace(float minDistance, UnitSide side) {
    const auto center = _playerShip ? _playerShip->Body().WorldPosition() : Vector2{};
    for (int i = 0; i < FreePlaceTries; ++i) {
        const float x = _random.Next(-_settings.AreaWidth / 2, _settings.AreaWidth / 2);
        const float y = _random.Next(-_settings.AreaHeight / 2, _settings.AreaHeight / 2);
        const auto place = center + Vector2{x, y};
        const auto isTooClose = [&](const auto& ship) {
            return IsEnemy(ship->Side(), side) && Distance(ship->Body().WorldPosition(), place) < minDistance;
        };
        if (std::ranges::none_of(_ships, isTooClose)) return place;
    }
    return center;
}

// The list is built when first asked for and kept until units have run or the scene is cleared.
// Its pointers are raw, so a caller must not keep them longer.
const std::vector<UnitPlace>& Scene::Places() const {
    if (!_places.empty()) return _places;
    for (const auto& unit : _units) {
        const auto& body = unit->Body();
        if (!body.Parent()) {
            _places.push_back({body.Position(), false, 0, unit.get()});
            continue;
        }
        const float range = unit->Collider() ? unit->Collider()->MaxRange() : 0;
        _places.push_back({body.WorldPosition(), true, std::max(range, body.Scale() / 2), unit.get()});
    }
    return _places;
}

// The call must not throw.
template <class Call> void Scene::RunUnits(Call call) {
    _areUnitsRunning = true;
    call();
    _areUnitsRunning = false;
    _places.clear();
    if (std::exchange(_isClearDue, false)) Clear();
}

void Scene::Clear() {
    if (_areUnitsRunning) {
        _isClearDue = true;
        return;
    }
    _isClosing = true;
    const auto dispose = [](auto& units) {
        // Each list is moved out first, so a Dispose that reaches back into the scene finds it
        // empty. Units that join meanwhile are caught by the loop over `_joining` below.
        for (const auto& unit : std::exchange(units, {})) GuardUnit(*unit, [&] { unit->Dispose(); });
    };
    dispose(_removed);
    dispose(_units);
    while (!_joining.empty()) dispose(_joining);
    _ships.clear();
    _places.clear();
    _isClosing = false;
}

Common::Rect Scene::ViewRect() {
    const auto shift = Direction(static_cast<float>(_looksRandom.Next(360))) * _disturbance;
    const auto rect = _viewRect.Rect();
    return {rect.X + shift.X, rect.Y + shift.Y, rect.Width, rect.Height};
}

void Scene::FixedTick() {
    ++_step;
    // All that physics has moved is in its place before the first beam looks for it.
    for (const auto& unit : _joining) unit->Body().BeginStep();
    for (const auto& unit : _units) unit->Body().BeginStep();
    for (const auto& unit : _units)
        if (unit->Collider() && unit->Body().Root().Rigid()) unit->Collider()->FollowBody();

    UpdateUnits([](Unit& unit) { unit.UpdatePhysics(StepLength); });
    UpdateEnemies();
    CheckBounds();
    // CheckBounds leaves limbs out, so they follow here, after it has moved the others.
    for (const auto& unit : _units)
        if (unit->Class() == UnitClass::Limb) unit->CatchUp();
    // RunUnits covers the collisions too, so a Clear that they cause waits until the physics step
    // is over. Without the Guard an exception would leave its flag set.
    RunUnits([&] { Engine::Guard([&] { _physics.Step(StepLength); }); });
}

void Scene::Tick(float elapsedTime) {
    while (!_joining.empty()) {
        // The copy keeps the unit alive if a listener clears the scene in OnUnitAdded.
        const auto unit = _units.emplace_back(std::move(_joining.front()));
        _joining.pop_front();
        OnUnitAdded(*unit);
    }
    for (const auto& unit : std::exchange(_removed, {})) GuardUnit(*unit, [&] { unit->Dispose(); });

    UpdateUnits([&](Unit& unit) { unit.UpdateView(elapsedTime); });
    _viewRect.Update(elapsedTime, _playerShip.get(), _enemyShip.get(), _playerInCenter);
    // A frame of 0.02 seconds keeps 96 % of the shaking; from 0.5 seconds on nothing is left, and
    // the maximum stops it from turning negative.
    _disturbance *= std::max(1 - 2 * _time.UnscaledElapsed(), 0.0f);
}

void Scene::Draw(Engine::Canvas& canvas) {
    canvas.Use(Camera);
    for (const auto& unit : _units) unit->Draw(canvas);
}

// A unit that throws is logged, and the others still have their turn.
template <class Update> void Scene::UpdateUnits(Update update) {
    const auto firstRemoved = _removed.size();
    RunUnits([&] {
        for (std::size_t i = 0; i < _units.size();) {
            auto& unit = *_units[i];
            if (unit.IsActive()) GuardUnit(unit, [&] { update(unit); });
            if (unit.IsActive()) {
                ++i;
                continue;
            }
            _removed.push_back(_units[i]);
            Common::QuickRemove(_units, static_cast<int>(i));
        }
    });
    // A listener may clear the scene.
    for (auto i = firstRemoved; i < _removed.size(); ++i) OnUnitRemoved(*std::shared_ptr(_removed[i]));
}

void Scene::OnUnitAdded(Unit& unit) {
    const auto ship = Share(unit.AsShip());
    if (!ship) return;
    _ships.push_back(ship);
    if (ship->Class() == UnitClass::Ship) {
        if (ship->Side() == UnitSide::Enemy && !IsActive(_enemyShip)) _enemyShip = ship;
        if (ship->Side() == UnitSide::Player) {
            // Clear doesn't reset `_playerShip`, so a disposed ship may still be there and has to
            // be replaced.
            if (!IsActive(_playerShip) || _playerShip->IsDisposed()) _playerShip = ship;
            _viewRect.Zoom();
        }
    }
    _shipCreated.Fire(*ship);
}

void Scene::OnUnitRemoved(Unit& unit) {
    // The unit is disposed only in a later Tick, and until then nothing should collide with it.
    if (auto* collider = unit.Collider()) collider->SetEnabled(false);
    auto* ship = unit.AsShip();
    if (!ship) return;
    const auto place = std::ranges::find_if(_ships, [&](const auto& other) { return other.get() == ship; });
    Common::QuickRemove(_ships, static_cast<int>(place - _ships.begin()));
    _shipDestroyed.Fire(*ship);
}

void Scene::UpdateEnemies() {
    if (!_playerShip) return;
    Ship* nearest = nullptr;
    float leastDistance = std::numeric_limits<float>::max();
    int count = 0;
    for (const auto& ship : _ships) {
        if (!ship->IsActive() || ship->Class() != UnitClass::Ship || ship->Side() != UnitSide::Enemy) continue;
        ++count;
        const float distance = SqrDistance(ship->Body().Position(), _playerShip->Body().Position());
        if (distance >= leastDistance) continue;
        leastDistance = distance;
        nearest = ship.get();
    }
    _enemyShip = Share(nearest);
    _playerInCenter = _settings.PlayerAlwaysInCenter || count > 1;
}

// The area has no edge: about twice a second, units more than half its size away from the player
// are moved to the opposite side.
void Scene::CheckBounds() {
    if (!_playerShip) return;
    if (_boundsCooldown > 0) {
        _boundsCooldown -= StepLength;
        return;
    }
    _boundsCooldown = BoundsCheckInterval;

    const auto center = _playerShip->Body().Position();
    for (const auto& unit : _units) {
        auto& body = unit->Body();
        if (body.Parent() || unit->Class() == UnitClass::Limb) continue;
        const Vector2 wrapped{WrapAround(body.Position().X, center.X, _settings.AreaWidth),
                              WrapAround(body.Position().Y, center.Y, _settings.AreaHeight)};
        if (wrapped != body.Position()) body.Move(wrapped);
    }
}

Vector2 InsideUnitCircle(Common::Random& random) {
    const float angle = random.NextFloat() * 360;
    // The root spreads the points evenly over the area: a draw of 0.25 gives a radius of 0.5, and
    // that circle holds a quarter of the area.
    return Direction(angle) * std::sqrt(random.NextFloat());
}

// There is no colour if the settings have no `Sides`, or for a unit that is neither an enemy nor
// an ally of the player.
std::optional<Common::Color> SideColor(const Unit& unit) {
    const auto& sides = unit.Scene().Settings().Sides;
    if (!sides) return {};
    if (unit.Side() == UnitSide::Enemy) return sides->Enemy;
    return IsAlly(unit.Side(), UnitSide::Player) ? std::optional(sides->Own) : std::nullopt;
}

} // namespace Combat
