#include "engine/audio/Sound.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>

using namespace Engine;

namespace {

constexpr int Second = Mixer::Frequency;

void Append(std::string& file, std::uint32_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) file += static_cast<char>(value >> 8 * i);
}

// A file of a level that never changes, so that every step which is heard comes from the mixer.
std::string SteadyWave(float seconds, int level) {
    const auto size = static_cast<std::uint32_t>(seconds * Second) * 4;
    std::string file = "RIFF";
    Append(file, 36 + size, 4);
    file += "WAVEfmt ";
    for (const auto& [value, bytes] : {std::pair{16, 4}, {1, 2}, {2, 2}, {Second, 4}, {4 * Second, 4}, {4, 2}, {16, 2}})
        Append(file, static_cast<std::uint32_t>(value), bytes);
    file += "data";
    Append(file, size, 4);
    for (std::uint32_t i = 0; i < size; i += 2) Append(file, static_cast<std::uint32_t>(level), 2);
    return file;
}

struct MixerTest : testing::Test {
    MixerTest() { Card.Disconnect(); }

    std::shared_ptr<SoundClip> Steady(float seconds, int level = 10000) {
        auto clip = std::make_shared<SoundClip>("steady", SteadyWave(seconds, level));
        EXPECT_TRUE(Card.Decode(*clip));
        return clip;
    }

    // Mixes a tenth of a second over music of this level, and keeps the largest step between two samples.
    std::pair<int, int> Hear(int music = 0) {
        std::vector<std::int16_t> stream(2 * Second / 10, static_cast<std::int16_t>(music));
        Card.Mixer().Mix(stream);
        for (std::size_t i = 0; i < stream.size(); i += 2) {
            LargestStep = std::max(LargestStep, std::abs(stream[i] - _last));
            _last = stream[i];
        }
        return {stream.end()[-2], stream.end()[-1]};
    }

    SoundCard Card;
    int LargestStep = 0;

private:
    int _last = 0;
};

TEST_F(MixerTest, LoopsAndMusicComeAndGoWithoutAClick) {
    auto& mixer = Card.Mixer();
    const int loop = mixer.Start(Steady(0.03f), 0, true, {});
    EXPECT_EQ(Hear(), std::pair(10000, 10000));
    mixer.SetVolume(loop, {0.5f, 1});
    EXPECT_EQ(Hear(), std::pair(5000, 10000));
    mixer.Pause(true);
    EXPECT_EQ(Hear(), std::pair(0, 0));
    mixer.Pause(false);
    EXPECT_EQ(Hear(), std::pair(5000, 10000));
    mixer.Stop(loop);
    EXPECT_FALSE(mixer.IsPlaying(loop));
    EXPECT_EQ(Hear(), std::pair(0, 0));

    mixer.SetMusicVolume(0, 0);
    Hear(8000);
    mixer.SetMusicVolume(1, 0.05f);
    EXPECT_EQ(Hear(8000), std::pair(8000, 8000));
    EXPECT_LT(LargestStep, 20);
}

TEST_F(MixerTest, ASoundPlaysOnceAndAPauseKeepsItsPlace) {
    auto& mixer = Card.Mixer();
    const int sound = mixer.Start(Steady(0.25f), 0, false, {});
    Hear();
    EXPECT_NEAR(mixer.ShareLeft(sound), 0.6f, 0.01f);
    mixer.Pause(true);
    for (int i = 0; i < 10; ++i) Hear();
    EXPECT_TRUE(mixer.IsPlaying(sound));
    mixer.Pause(false);
    for (int i = 0; i < 2; ++i) Hear();
    EXPECT_FALSE(mixer.IsPlaying(sound));
    EXPECT_EQ(Hear(), std::pair(0, 0));
}

TEST(Limiter, TurnsLoudMomentsDownAndLeavesTheRestAlone) {
    Limiter limiter;
    const auto wave = [](int sample) {
        const bool isLoud = sample / 3000 % 3 == 1;
        const float tone = std::sin(static_cast<float>(sample) * 440 * 2 * std::numbers::pi_v<float> / Second);
        return tone * (isLoud ? 100000.0f : 10000.0f);
    };
    float peak = 0;
    for (int i = 0; i < Second; ++i) {
        const auto heard = limiter.Next({wave(i), -wave(i)});
        if (i >= Limiter::Delay && i < 2900) {
            EXPECT_FLOAT_EQ(heard.Left, wave(i - Limiter::Delay));
        }
        peak = std::max({peak, std::abs(heard.Left), std::abs(heard.Right)});
    }
    EXPECT_LE(peak, Limiter::Ceiling * 1.0001f);
    EXPECT_GT(peak, Limiter::Ceiling * 0.9f);
}

} // namespace
