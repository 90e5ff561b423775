#pragma once

#include "world/states/WindowState.h"

namespace Quests {
struct UserInteraction;
}

namespace Game {

// A quest's dialog over the star map, which first changes to the view that the dialog asks for.
class QuestState : public WindowState {
public:
    QuestState(Engine::Context& context, const Quests::UserInteraction& interaction);
};

} // namespace Game
