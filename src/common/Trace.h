#pragma once

#include <exception>
#include <string_view>

namespace Common {

// Where log lines go. Calls may come from any thread.
class Logger {
public:
    virtual ~Logger() = default;
    virtual void Log(std::string_view message) = 0;
    virtual void LogWarning(std::string_view message) = 0;
    virtual void LogError(std::string_view message) = 0;
    virtual void LogException(const std::exception& error) = 0;
};

// The console: what the engine itself writes, and everything else while no other logger is installed.
Logger& EngineLog();

// The game's log. The debug console puts its own logger here while it is switched on.
class Trace {
public:
    static Common::Logger& Logger();
    static void SetLogger(Common::Logger* logger); // none: back to the console

    static void Log(std::string_view message) { Logger().Log(message); }
    static void LogWarning(std::string_view message) { Logger().LogWarning(message); }
    static void LogError(std::string_view message) { Logger().LogError(message); }
    static void LogException(const std::exception& error) { Logger().LogException(error); }
};

} // namespace Common
