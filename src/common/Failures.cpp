/*
 * Keeps a failure that recurs in each frame from flooding the log. LogFailure builds a message and
 * logs it unless the same text is already remembered, in which case it only counts. TickFailures
 * ages the remembered messages, drops the quiet ones and reports their totals. One mutex guards
 * the list, and it is never held while logging.
 */
#include "common/Failures.h"

#include "common/Trace.h"

#include <algorithm>
#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <vector>

namespace Common {
namespace {

// This is longer than a frame, because a physics step does not fall into every frame.
constexpr float QuietTime = 1;
// Messages that differ each time must not fill the memory.
constexpr std::size_t MaxRemembered = 256;

struct Failure {
    std::string Message;
    long long Count = 1;
    float TimeSinceLast = 0;
};

std::mutex mutex;
std::vector<Failure> recentFailures;

// Nested exceptions are joined from the outside in, as in "load: parse: bad digit".
// rethrow_if_nested returns normally when there is no cause, which ends the recursion.
std::string MessageWithCauses(const std::exception& error) {
    try {
        std::rethrow_if_nested(error);
    } catch (const std::exception& cause) {
        return error.what() + (": " + MessageWithCauses(cause));
    } catch (...) {
        return error.what() + std::string(": unknown cause");
    }
    return error.what();
}

// Counts the failure and says whether it is a repeat.
bool Count(const std::string& message) {
    const std::scoped_lock lock(mutex);
    const auto known = std::ranges::find(recentFailures, message, &Failure::Message);
    if (known == recentFailures.end()) {
        // When the list is full, a new message is not remembered, so each of its repeats is logged
        // as if it were the first.
        if (recentFailures.size() < MaxRemembered) recentFailures.push_back({message});
        return false;
    }
    ++known->Count;
    known->TimeSinceLast = 0;
    return true;
}

} // namespace

void LogFailure(std::string_view thrower, const std::exception& error) {
    const auto message = std::string(thrower) + ": " + MessageWithCauses(error);
    if (!Count(message)) EngineLog().LogException(std::runtime_error(message));
}

void TickFailures(float elapsedTime) {
    std::vector<Failure> ended;
    {
        const std::scoped_lock lock(mutex);
        // The same test selects what to report and what to erase, so no count is lost or reported
        // twice.
        const auto hasEnded = [](const Failure& failure) { return failure.TimeSinceLast >= QuietTime; };
        for (auto& failure : recentFailures) {
            failure.TimeSinceLast += elapsedTime;
            if (hasEnded(failure)) ended.push_back(failure);
        }
        std::erase_if(recentFailures, hasEnded);
    }
    // The lock is released by now. A listener of the log that calls LogFailure would otherwise
    // lock the mutex a second time on the same thread. A count of 1 needs no line, because the
    // failure was logged when it occurred.
    for (const auto& failure : ended)
        if (failure.Count > 1)
            EngineLog().LogWarning(failure.Message + " (" + std::to_string(failure.Count) + " times)");
}

void FlushFailures() {
    // Ageing by the full quiet time makes every remembered failure count as ended.
    TickFailures(QuietTime);
}

std::string TypeName(const std::type_info& type) {
    // The demangler allocates its result with malloc, hence std::free. It returns null on failure,
    // and the raw name is used instead.
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string name = readable ? readable.get() : type.name();
    constexpr std::string_view Anonymous = "(anonymous namespace)::";
    // This must come before the cut below, which would take the parenthesis of the anonymous
    // namespace for a parameter list.
    for (auto at = name.find(Anonymous); at != name.npos; at = name.find(Anonymous)) name.erase(at, Anonymous.size());
    // "Gui::Stage::Tick(float)::{lambda()#1}" becomes "Gui::Stage::Tick".
    if (const auto parameters = name.find('('); parameters != name.npos && name.find(")::") != name.npos)
        name.erase(parameters);
    return name;
}

} // namespace Common
