#pragma once

#include <cstdint>

namespace Session::Model {
class SaveGameData;
}

namespace Session {

// A device's clock may have run ahead and been put right since. Every stored time that is still to come becomes `now`,
// or all that is counted from it would stand still for as long as the clock was wrong.
void EndFutureTimes(Model::SaveGameData& game, std::int64_t now);

} // namespace Session
