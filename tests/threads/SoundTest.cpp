#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/ServicesContext.h"

#include <gtest/gtest.h>

#include <thread>

using namespace Services;

namespace {

TEST(SoundPlayer, AnyThreadMayAskForASound) {
    ServicesContext context;
    context.Add<ResourceLocator>();
    context.Add<SoundPlayer>();
    context.Initialize();
    auto& sounds = context.Get<SoundPlayer>();
    const auto ask = [&sounds] {
        for (int i = 0; i < 100; ++i) sounds.Play(Common::AudioClipId(i % 2 ? "click" : "beam_loop*"), 1);
    };
    std::thread other(ask);
    for (int frame = 0; frame < 20; ++frame) {
        ask();
        sounds.Tick(0);
    }
    other.join();
    sounds.Tick(0);
    EXPECT_TRUE(sounds.IsPlaying(1));
}

} // namespace
