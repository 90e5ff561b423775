#pragma once

#include "common/Trace.h"

#include <string>

// Collects what the game's log is told while it lives, one complaint a line.
class RecordingLog : public Common::Logger {
public:
    RecordingLog() { Common::Trace::SetLogger(this); }
    ~RecordingLog() override { Common::Trace::SetLogger(nullptr); }

    void Log(std::string_view) override {}
    void LogWarning(std::string_view message) override { Add(message); }
    void LogError(std::string_view message) override { Add(message); }
    void LogException(const std::exception& error) override { Add(error.what()); }

    std::string Lines() const { return _lines; }

private:
    void Add(std::string_view message) { _lines.append(message).append("\n"); }

    std::string _lines;
};
