#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <typeinfo>

namespace Common {

// Logs an exception that a boundary has caught (the frame loop, a signal, a control), with the name of whoever threw
// it. The first one is logged at once. Repeats are only counted, and the count is logged when they stop.
// It may be called on any thread.
void LogFailure(std::string_view thrower, const std::exception& error);

// The frame loop calls this once a frame. A failure that has not come back for a second has stopped repeating.
void TickFailures(float elapsedTime);
// Logs all counts now, for example when the program ends.
void FlushFailures();

// The name of a type as the source code has it. A lambda is named after the function that contains it.
std::string TypeName(const std::type_info& type);

} // namespace Common
