#include "world/game/messages/DebugConsoleLogger.h"

#include "database/Database.h"
#include "database/records/InterfaceSettings.h"

#include <algorithm>
#include <utility>

using Common::EngineLog;
using Common::LogKind;
using Common::Trace;

namespace Game {
namespace {

// An error that comes back in every frame must not fill the memory.
constexpr std::size_t MaxRecorded = 10'000;

// It is set while this thread passes on an exception that is already recorded.
thread_local bool isPassingOn = false;

std::string CausesOf(const std::exception& error) {
    try {
        std::rethrow_if_nested(error);
    } catch (const std::exception& cause) {
        const auto deeper = CausesOf(cause);
        return cause.what() + (deeper.empty() ? "" : '\n' + deeper);
    } catch (...) {
        return "unknown cause";
    }
    return "";
}

} // namespace

DebugConsoleLogger::DebugConsoleLogger(Engine::Context& context) : _database(context) {}

DebugConsoleLogger::~DebugConsoleLogger() {
    SetEnabled(false);
}

void DebugConsoleLogger::Initialize() {
    _subscriptions += Common::LineLogged().Subscribe([this](LogKind kind, std::string_view line) {
        if (kind == LogKind::Exception && _enabled && !isPassingOn) Record({std::string(line), "", kind});
    });
    _subscriptions += _database.DatabaseLoading.Subscribe(
        [this](const GameDatabase::Source* source) { SetEnabled(source && source->IsEditable()); });
    _subscriptions += _database.DatabaseLoaded.Subscribe([this] { SetEnabled(IsWantedByDatabase()); });
    SetEnabled(IsWantedByDatabase());
}

bool DebugConsoleLogger::IsWantedByDatabase() const {
    return _database.IsEditable() || _database.Settings<GameDatabase::DebugSettings>().EnableDebugConsole;
}

void DebugConsoleLogger::SetEnabled(bool enabled) {
    if (_enabled.exchange(enabled) == enabled) return;
    if (enabled)
        Trace::SetLogger(this);
    else if (&Trace::Logger() == this)
        Trace::SetLogger(nullptr);
}

void DebugConsoleLogger::Tick(float) {
    if (_enabled && _gotErrorsSinceLastCheck.exchange(false)) MessageReceived.Fire();
}

std::vector<LogEntry> DebugConsoleLogger::GetMessages(std::size_t maxAmount) {
    const std::scoped_lock lock(_mutex);
    const auto all = std::exchange(_messages, {});
    return {all.end() - static_cast<std::ptrdiff_t>(std::min(maxAmount, all.size())), all.end()};
}

void DebugConsoleLogger::Record(LogEntry entry) {
    const std::scoped_lock lock(_mutex);
    if (entry.IsError()) _gotErrorsSinceLastCheck = true;
    if (_messages.size() == MaxRecorded) _messages.pop_front();
    _messages.push_back(std::move(entry));
}

void DebugConsoleLogger::Log(std::string_view message) {
    Record({std::string(message), "", LogKind::Message});
    EngineLog().Log(message);
}

void DebugConsoleLogger::LogWarning(std::string_view message) {
    Record({std::string(message), "", LogKind::Warning});
    EngineLog().LogWarning(message);
}

void DebugConsoleLogger::LogError(std::string_view message) {
    Record({std::string(message), "", LogKind::Error});
    EngineLog().LogError(message);
}

void DebugConsoleLogger::LogException(const std::exception& error) {
    Record({error.what(), CausesOf(error), LogKind::Exception});
    isPassingOn = true;
    EngineLog().LogException(error);
    isPassingOn = false;
}

} // namespace Game
