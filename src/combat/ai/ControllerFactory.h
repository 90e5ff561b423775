#pragma once

#include "combat/ai/Controller.h"
#include "database/records/Forward.h"
#include "engine/Context.h"

namespace Constructor {
enum class DroneBehaviour;
}
namespace GameDatabase {
class Database;
struct CombatSettings;
} // namespace GameDatabase

namespace Combat {

class BehaviorTreeBuilder;
class Mouse;
struct AiSettings;
struct Keyboard;
struct PlayerInputSignal;

// Decides who steers a ship: the player, a behaviour tree if the ship or the combat settings name one, or else one of
// the classic pilots. A tree that is passed in is the ship's own, and may be null. A ship whose tree can't be built
// gets the classic pilot.
class ControllerFactory : public Engine::Service {
public:
    using Tree = GameDatabase::BehaviorTreeModel;

    explicit ControllerFactory(Engine::Context& scene);

    ControllerMaker CreateKeyboardController();
    ControllerMaker CreateDefaultAiController(int aiLevel, const Tree* customAi); // Below level 0 nobody steers.
    ControllerMaker CreateCloneController(const Tree* customAi);
    ControllerMaker CreateStarbaseController(const Tree* customAi, bool combatMode);
    ControllerMaker CreateDroneController(Constructor::DroneBehaviour behaviour, float range, bool improvedAi,
                                          const Tree* behaviorTree);
    ControllerMaker CreateAutopilotController();

private:
    const GameDatabase::CombatSettings& Settings() const;
    ControllerMaker TreeOr(const Tree* tree, AiSettings settings, ControllerMaker withoutTree);

    const GameDatabase::Database& _database;
    BehaviorTreeBuilder& _treeBuilder;
    PlayerInputSignal& _playerInput;
    const Keyboard* _keyboard; // Both are null in a scene without `AddPlayerInput`.
    Mouse* _mouse;
};

} // namespace Combat
