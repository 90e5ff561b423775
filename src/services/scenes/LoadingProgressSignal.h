#pragma once

#include "common/Signal.h"

namespace Services {

// A picture, a sound or a window of a scene is ready. A scene is built within one frame, so this is the loading
// screen's only chance to appear meanwhile.
struct LoadingProgressSignal : Common::Signal<> {};

} // namespace Services
