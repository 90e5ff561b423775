#include "common/Trace.h"

#include "common/ConsoleLog.h"

#include <atomic>
#include <cstdio>
#include <string>

namespace Common {
namespace {

class ConsoleLogger : public Logger {
public:
    Event<LogKind, std::string_view> Logged;

    void Log(std::string_view message) override { Write(LogKind::Message, message); }
    void LogWarning(std::string_view message) override { Write(LogKind::Warning, message); }
    void LogError(std::string_view message) override { Write(LogKind::Error, message); }

    // Outermost first, then what caused it.
    void LogException(const std::exception& error) override {
        Write(LogKind::Exception, error.what());
        try {
            std::rethrow_if_nested(error);
        } catch (const std::exception& cause) {
            LogException(cause);
        } catch (...) {
            Write(LogKind::Exception, "unknown");
        }
    }

private:
    // One call a line, so that lines of several threads stay whole.
    void Write(LogKind kind, std::string_view message) {
        constexpr const char* Prefixes[] = {"", "warning: ", "error: ", "exception: "};
        std::string line = Prefixes[static_cast<int>(kind)];
        line.append(message).append("\n");
        std::fwrite(line.data(), 1, line.size(), kind == LogKind::Message ? stdout : stderr);
        Logged.Fire(kind, message);
    }
};

std::atomic<Logger*> currentLogger = nullptr;

// It is never destroyed, so that the destructors of static objects can still log.
ConsoleLogger& Console() {
    static auto* console = new ConsoleLogger;
    return *console;
}

} // namespace

Logger& EngineLog() {
    return Console();
}

const Event<LogKind, std::string_view>& LineLogged() {
    return Console().Logged;
}

Common::Logger& Trace::Logger() {
    auto* logger = currentLogger.load();
    return logger ? *logger : EngineLog();
}

void Trace::SetLogger(Common::Logger* logger) {
    currentLogger = logger;
}

} // namespace Common
