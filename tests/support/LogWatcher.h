#pragma once

#include "common/ConsoleLog.h"

#include <functional>
#include <string_view>

// Every error or exception that is logged during a test fails it, unless a watcher claims the line. Tests use
// `ExpectedErrors` or `RecordingLog` for that.
class LogWatcher {
public:
    // The function sees warnings, errors and exceptions from any thread, one at a time. It says whether it claims one.
    using Claim = std::function<bool(Common::LogKind kind, std::string_view line)>;

    explicit LogWatcher(Claim claim);
    ~LogWatcher();
    LogWatcher(const LogWatcher&) = delete;

    // The test program calls this for each line.
    static void Check(Common::LogKind kind, std::string_view line);

private:
    Claim _claim;
};
