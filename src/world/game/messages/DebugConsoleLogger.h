#pragma once

#include "common/ConsoleLog.h"
#include "common/Signal.h"
#include "common/Trace.h"
#include "engine/Context.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <string>
#include <vector>

namespace GameDatabase {
class Database;
}

namespace Game {

struct LogEntry {
    std::string Message;
    std::string StackTrace; // The exceptions that caused this one, a line each.
    Common::LogKind Type = Common::LogKind::Message;

    bool IsError() const { return Type != Common::LogKind::Message; }
};

// Keeps the game's log in memory for the debug console. It is enabled while the loaded database is a mod's folder, or
// asks for the console in its debug settings. Lines may come from any thread.
class DebugConsoleLogger : public Engine::Service, public Common::Logger {
public:
    explicit DebugConsoleLogger(Engine::Context& context);
    ~DebugConsoleLogger() override;
    void Initialize() override;
    void Tick(float elapsedTime) override;

    // It fires on the main thread, in the frame after a warning, an error or an exception.
    Common::Signal<> MessageReceived;

    // Gives the newest entries, the oldest of them first, and empties the record.
    std::vector<LogEntry> GetMessages(std::size_t maxAmount);

    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);

    void Log(std::string_view message) override;
    void LogWarning(std::string_view message) override;
    void LogError(std::string_view message) override;
    void LogException(const std::exception& error) override;

private:
    bool IsWantedByDatabase() const;
    void Record(LogEntry entry);

    const GameDatabase::Database& _database;

    std::atomic<bool> _enabled = false;
    std::atomic<bool> _gotErrorsSinceLastCheck = false;
    std::mutex _mutex; // It guards the messages.
    std::deque<LogEntry> _messages;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
