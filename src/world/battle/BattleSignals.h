#pragma once

#include "common/Signal.h"

#include <functional>
#include <memory>
#include <string>

namespace Game {

class CombatModel;

// It runs once, after the reward was granted. By then the state that started the battle is gone.
using CombatCompletedAction = std::function<void(const CombatModel&)>;

// Somebody on the star map wants this battle fought. The action may be empty.
struct StartBattleSignal : Common::Signal<std::shared_ptr<CombatModel>, CombatCompletedAction> {};

// A battle of the campaign has ended, and its reward was granted.
struct CombatCompletedSignal : Common::Signal<const CombatModel&> {};

// It carries whether the battle is an easy one, and the text in which a mod's author names the builds to test.
struct StartQuickBattleSignal : Common::Signal<bool, std::string> {};

// The player must choose the next ship. It fires again every few seconds until `CombatManager::CreateShip` is called.
struct ShipSelectionRequestedSignal : Common::Signal<> {};

} // namespace Game
