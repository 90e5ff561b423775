#include "support/LogWatcher.h"

#include <gmock/gmock.h>

// A single request beyond 256 MB ends the test program: no damaged file may cause one.
// GCC 12's leak checker misreads a library's thread-local block that happens to lie 16 bytes into a page, and crashes
// at exit. It finds those blocks without watching `__tls_get_addr`, too.
extern "C" const char* __asan_default_options() {
    return "max_allocation_size_mb=256:intercept_tls_get_addr=0";
}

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
