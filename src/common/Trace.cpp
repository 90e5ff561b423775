#include "common/Trace.h"

#include <atomic>
#include <cstdio>
#include <string>

namespace Common {
namespace {

class ConsoleLogger : public Logger {
public:
    void Log(std::string_view message) override { Write(stdout, "", message); }
    void LogWarning(std::string_view message) override { Write(stderr, "warning: ", message); }
    void LogError(std::string_view message) override { Write(stderr, "error: ", message); }

    // Outermost first, then what caused it.
    void LogException(const std::exception& error) override {
        Write(stderr, "exception: ", error.what());
        try {
            std::rethrow_if_nested(error);
        } catch (const std::exception& cause) {
            LogException(cause);
        } catch (...) {
            Write(stderr, "exception: ", "unknown");
        }
    }

private:
    // One call a line, so that lines of several threads stay whole.
    static void Write(std::FILE* stream, std::string_view kind, std::string_view message) {
        std::string line;
        line.append(kind).append(message).append("\n");
        std::fwrite(line.data(), 1, line.size(), stream);
    }
};

std::atomic<Logger*> currentLogger = nullptr;

} // namespace

Logger& EngineLog() {
    static ConsoleLogger console;
    return console;
}

Common::Logger& Trace::Logger() {
    auto* logger = currentLogger.load();
    return logger ? *logger : EngineLog();
}

void Trace::SetLogger(Common::Logger* logger) {
    currentLogger = logger;
}

} // namespace Common
