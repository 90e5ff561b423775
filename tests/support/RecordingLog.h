#pragma once

#include "support/LogWatcher.h"

#include <gtest/gtest.h>

#include <string>
#include <utility>

// Collects the warnings and errors of both logs while it lives, one a line.
// An error that the test never reads fails it.
class RecordingLog {
public:
    ~RecordingLog() { EXPECT_FALSE(_hasUnreadError) << "This was logged and not looked at:\n" << _lines; }

    std::string Lines() const {
        _hasUnreadError = false;
        return _lines;
    }
    // Gives the lines so far and starts anew.
    std::string Take() {
        _hasUnreadError = false;
        return std::exchange(_lines, "");
    }

private:
    std::string _lines;
    mutable bool _hasUnreadError = false;
    LogWatcher _watcher{[this](Common::LogKind kind, std::string_view line) {
        _lines.append(line).append("\n");
        _hasUnreadError |= kind != Common::LogKind::Warning;
        return true;
    }};
};
