#include "support/LogWatcher.h"

#include <gmock/gmock.h>

// The leak checker names the graphics driver's functions at the end, so the driver has to stay loaded.
extern "C" int dlclose(void*) noexcept {
    return 0;
}

// A failure of one test must not count as a repeat in the next.
class FailureFlusher : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { Common::FlushFailures(); }
};

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new FailureFlusher);
    const auto listening = Common::LineLogged().Subscribe(&LogWatcher::Check);
    return RUN_ALL_TESTS();
}
