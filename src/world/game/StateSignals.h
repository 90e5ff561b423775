#pragma once

#include "common/Signal.h"

namespace Game {

enum class StateType {
    Undefined,
    Initialization,
    MainMenu,
    StartingNewGame,
    StarMap,
    Travel,
    Combat,
    CombatReward,
    QuickCombat,
    Quest,
    SkillTree,
    ShipEditor,
    Exploration,
    Dialog,
    ModalDialog,
    Testing,
    DailyReward,
    Starlore,
    TestScene,
};

// A state has become active.
struct GameStateChangedSignal : Common::Signal<StateType> {};
// Somebody wants to leave the present screen. The states that can be left listen.
struct ExitSignal : Common::Signal<> {};
// The last state is gone, the program may end.
struct QuitSignal : Common::Signal<> {};

} // namespace Game
