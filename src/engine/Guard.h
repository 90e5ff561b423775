#pragma once

#include "common/Trace.h"

#include <exception>

namespace Engine {

// Runs what somebody else wrote. A failure is logged and the frame goes on.
template <class Call> void Guard(Call&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
}

} // namespace Engine
