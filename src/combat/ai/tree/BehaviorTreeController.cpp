#include "combat/ai/tree/BehaviorTreeController.h"

#include "combat/ships/Ship.h"

#include <utility>

namespace Combat {

using BehaviorTree::NodeState;

BehaviorTreeController::BehaviorTreeController(Ship& ship, BehaviorTree::ShipWeaponList weapons,
                                               BehaviorTree::Node root)
    : Controller(ship),
      _context(ship, std::move(weapons)),
      _root(std::move(root)) {}

void BehaviorTreeController::Update(float deltaTime, const AiOptions& options) {
    auto& controls = _context.Controls;
    controls.Reset(); // A tick that threw has left its orders behind.
    _context.Update(deltaTime, options);
    const NodeState result = _root.Evaluate(_context);

    // A failing tree lets go of the ship once and then leaves it alone. So an autopilot yields to the player.
    if (result == NodeState::Failure) controls.Reset();
    if (result != NodeState::Failure || _lastResult != NodeState::Failure) controls.Apply(_ship);
    _lastResult = result;

    if (options.CeaseFire) _ship.Controls().ClearSystems();
}

} // namespace Combat
