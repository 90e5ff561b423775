#pragma once

#include "common/Signal.h"

#include <string_view>

namespace Common {

enum class LogKind { Message, Warning, Error, Exception };

// Fires for every line that reaches the console, from `EngineLog` or from `Trace`, on the thread that logs it.
const Event<LogKind, std::string_view>& LineLogged();

} // namespace Common
