#pragma once

namespace Engine {
class Context;
}

namespace Quests {

// Lists the quest manager, what it works with, and its signals.
void AddQuests(Engine::Context& context);

} // namespace Quests
