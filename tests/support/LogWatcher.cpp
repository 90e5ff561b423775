#include "support/LogWatcher.h"

#include <gtest/gtest.h>

#include <mutex>
#include <vector>

namespace {

std::mutex mutex;
std::vector<LogWatcher*> watchers;

} // namespace

LogWatcher::LogWatcher(Claim claim) : _claim(std::move(claim)) {
    Common::FlushFailures(); // Otherwise a failure from before would hide its repeats from this watcher.
    const std::scoped_lock lock(mutex);
    watchers.push_back(this);
}

LogWatcher::~LogWatcher() {
    Common::FlushFailures();
    const std::scoped_lock lock(mutex);
    std::erase(watchers, this);
}

void LogWatcher::Check(Common::LogKind kind, std::string_view line) {
    if (kind == Common::LogKind::Message) return;
    const std::scoped_lock lock(mutex);
    for (auto watcher = watchers.rbegin(); watcher != watchers.rend(); ++watcher)
        if ((*watcher)->_claim(kind, line)) return;
    if (kind != Common::LogKind::Warning) ADD_FAILURE() << "This was logged and not expected: " << line;
}
