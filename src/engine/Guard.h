#pragma once

#include "common/Failures.h"

#include <exception>

namespace Engine {

// Runs a callback. What it throws is logged under the name that `thrower` gives, and the frame goes on.
// Says whether the callback came to its end.
template <class Call, class Name> bool Guard(Call&& call, Name&& thrower) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        Common::LogFailure(thrower(), error);
        return false;
    }
}

// The same, with a failure named after the function in which the callback was written.
template <class Call> bool Guard(Call&& call) {
    return Guard(call, [&] {
        if constexpr (requires { call.target_type(); })
            return Common::TypeName(call.target_type());
        else
            return Common::TypeName(typeid(call));
    });
}

} // namespace Engine
