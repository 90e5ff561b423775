#include "session/content/GameData.h"

#include "common/math/Wrap.h"

namespace Session {

void GameData::Regenerate() {
    _game.Seed = Common::Wrap(Engine::Time::UtcTicks());
}

std::int32_t GameData::Counter() {
    const std::int32_t counter = _game.Counter;
    _game.Counter = Common::Wrap(std::int64_t(counter) + 1);
    return counter;
}

} // namespace Session
