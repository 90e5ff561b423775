#pragma once

#include "common/Signal.h"

#include <string>

namespace Game {

struct ShowMessageSignal : Common::Signal<std::string> {};      // A short message for the player.
struct ShowDebugMessageSignal : Common::Signal<std::string> {}; // A message for the author of a mod.

} // namespace Game
