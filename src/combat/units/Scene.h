#pragma once

#include "combat/units/Unit.h"
#include "combat/units/ViewRect.h"
#include "common/math/Random.h"
#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/graphics/Canvas.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/Time.h"
#include "services/scenes/GameScene.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <vector>

namespace Services {
class GameSettings;
}

namespace Combat {

// Both fire for drones and decoys too, and the second whenever a ship leaves, destroyed or not.
struct ShipCreatedSignal : Common::Signal<Ship&> {};
struct ShipDestroyedSignal : Common::Signal<Ship&> {};

// The outline and the trail of a ship and the numbers of its damage show in these colours whose it is.
struct SideColors {
    Common::Color Own;
    Common::Color Enemy;
};

// The context has these before the scene is built.
struct SceneSettings {
    // Whatever leaves this area around the player's ship comes back on the other side.
    float AreaWidth = 200;
    float AreaHeight = 200;
    bool PlayerAlwaysInCenter = false;
    ViewRect::Kind View = ViewRect::Kind::Battle;
    float ScreenAspect = 16.0f / 9;
    std::optional<int> Seed; // The same seed gives the same battle. Without one, each is different.
    Services::GameScene GameScene = Services::GameScene::Combat; // Looping sounds end with it.
    std::optional<SideColors> Sides;                             // Where nobody fights, ships have their own colours.
};

// Where a unit is, in a form that is quick to search.
struct UnitPlace {
    Vector2 Position; // in the world
    bool IsAttached;  // to another body
    float Reach;      // An attached unit touches nothing that is farther from there.
    Combat::Unit* Unit;
};

// Holds all units of a battle, moves them 50 times a second and draws them.
class Scene : public Engine::Service {
public:
    static constexpr float StepLength = Engine::Time::FixedStep;

    explicit Scene(Engine::Context& scene);
    ~Scene() override;
    void Initialize() override;

    // The unit can touch and be touched at once. It joins the lists, and gets its updates, with the next frame.
    void AddUnit(std::shared_ptr<Unit> unit) { _joining.push_back(std::move(unit)); }
    const std::vector<std::shared_ptr<Unit>>& Units() const { return _units; }
    const std::vector<std::shared_ptr<Ship>>& Ships() const { return _ships; } // with drones and decoys
    Ship* PlayerShip() const { return _playerShip.get(); }                     // It may no longer be active.
    Ship* EnemyShip() const { return _enemyShip.get(); }                       // the one nearest to the player
    Vector2 FindFreePlace(float minDistance, UnitSide side);                   // that far from the side's enemies

    // Those of `Units()`, in their order. They are taken at the first call after a step or a frame, so this is for the
    // pilots, whose pass moves nothing.
    const std::vector<UnitPlace>& Places() const;

    // Disposes all units without a signal. While it does, nothing new may be made. Called from a unit's update or from
    // a contact, it waits until all units or contacts have had their turn.
    void Clear();
    bool IsClosing() const { return _isClosing; }

    const SceneSettings& Settings() const { return _settings; }
    Engine::PhysicsWorld& Physics() { return _physics; }
    Common::Random& Random() { return _random; }           // for all that the battle leaves to chance
    Common::Random& LooksRandom() { return _looksRandom; } // for what is only seen or heard

    std::int64_t Step() const { return _step; } // the number of physics steps so far
    double Clock() const { return static_cast<double>(_step) * StepLength; }
    float SinceStep() const { return _time.SinceFixedStep(); }

    void Shake(float amplitude) { _disturbance = std::max(_disturbance, amplitude); }
    Vector2 ViewPoint() const { return _viewRect.Center(); }
    Common::Rect ViewRect(); // It is shaken anew with each call.
    Engine::Camera Camera;   // The units are drawn through it. Whoever follows the view rectangle moves it.

    void FixedTick() override;
    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    template <class Call> void RunUnits(Call call); // No unit is disposed under the call.
    template <class Update> void UpdateUnits(Update update);
    void OnUnitAdded(Unit& unit);
    void OnUnitRemoved(Unit& unit);
    void UpdateEnemies();
    void CheckBounds();

    const Engine::Time& _time;
    const Services::GameSettings& _gameSettings;
    ShipCreatedSignal& _shipCreated;
    ShipDestroyedSignal& _shipDestroyed;

    SceneSettings _settings;
    Engine::PhysicsWorld _physics;
    Common::Random _random;
    Common::Random _looksRandom;
    Combat::ViewRect _viewRect;

    std::deque<std::shared_ptr<Unit>> _joining;
    std::vector<std::shared_ptr<Unit>> _units;
    std::vector<std::shared_ptr<Unit>> _removed; // They wait to be disposed.
    std::vector<std::shared_ptr<Ship>> _ships;
    mutable std::vector<UnitPlace> _places; // It is emptied whenever the units move, come or go.
    std::shared_ptr<Ship> _playerShip;
    std::shared_ptr<Ship> _enemyShip;

    std::int64_t _step = 0;
    float _boundsCooldown = 0;
    float _disturbance = 0;
    bool _playerInCenter = false;
    bool _areUnitsRunning = false;
    bool _isClearDue = false;
    bool _isClosing = false;
};

Vector2 InsideUnitCircle(Common::Random& random);

// The colour of the unit's side, if it has one here.
std::optional<Common::Color> SideColor(const Unit& unit);

} // namespace Combat
