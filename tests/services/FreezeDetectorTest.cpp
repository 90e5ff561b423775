#include "services/FreezeDetector.h"

#include "services/ServicesContext.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

namespace {

TEST(FreezeDetector, OnlyAnActiveProgramWithoutFramesIsFrozen) {
    RecordingLog log;
    ServicesContext context;
    context.Add<Services::FreezeDetector>();
    auto& detector = context.Get<Services::FreezeDetector>();
    auto& application = context.Get<Services::Application>();
    const auto judge = [&](std::int64_t now) {
        detector.Judge(now);
        return log.Take();
    };
    constexpr std::int64_t Second = 10'000'000;
    const auto before = Engine::Time::UtcTicks();
    EXPECT_EQ(judge(before), "") << "there was no frame yet";

    context.Initialize();
    const auto dialog = application.RequestPause();
    detector.Tick(0);
    EXPECT_EQ(judge(before + 30 * Second), "");
    EXPECT_EQ(judge(Engine::Time::UtcTicks() + 31 * Second), "Freeze detected\n");
    application.OnFocusChanged(false);
    EXPECT_EQ(judge(Engine::Time::UtcTicks() + 31 * Second), "");
}

} // namespace
