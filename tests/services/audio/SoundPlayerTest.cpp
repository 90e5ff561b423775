#include "services/audio/SoundPlayer.h"
#include "services/audio/MusicPlayer.h"
#include "services/audio/Volume.h"
#include "services/ResourceLocator.h"
#include "services/ServicesContext.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

using namespace Services;

namespace {

struct SoundContext : ServicesContext {
    SoundContext() {
        Add<ResourceLocator>();
        Add<SoundPlayer>();
        Add<PackagedPlaylist>();
        Add<MusicPlayer>();
        Get<SoundPlayer>().Initialize();
        Get<MusicPlayer>().Initialize();
    }
};

class SoundPlayerTest : public testing::Test {
protected:
    SoundContext _context;
    SoundPlayer& _sounds = _context.Get<SoundPlayer>();
    const Common::AudioClipId _click{"click"}, _beam{"beam_loop*"};
};

TEST_F(SoundPlayerTest, ASoundWithAnIdIsReplacedAndStopped) {
    const ExpectedErrors errors{"There is no sound nobody knows it"};
    const int id = SoundPlayer::NewId();
    _sounds.Play(_beam, id);
    EXPECT_FALSE(_sounds.IsPlaying(id));
    _sounds.Tick(0);
    EXPECT_TRUE(_sounds.IsPlaying(id));
    _sounds.SetVolume(0.3f);
    _sounds.Stop(id);
    _sounds.Play(_beam, id); // in the same frame
    _sounds.Tick(0);
    EXPECT_TRUE(_sounds.IsPlaying(id));
    _sounds.Play(Common::AudioClipId("nobody knows it"), id);
    _sounds.Tick(0);
    EXPECT_FALSE(_sounds.IsPlaying(id));
}

TEST_F(SoundPlayerTest, ABurstIsHeardAsAFew) {
    for (int id = 1; id <= 9; ++id) _sounds.Play(_click, id);
    _sounds.Tick(0);
    EXPECT_TRUE(_sounds.IsPlaying(3));
    EXPECT_FALSE(_sounds.IsPlaying(4));
}

TEST_F(SoundPlayerTest, ASoundThatRepeatsOutlastsOthers) {
    _sounds.Play(_beam, 1);
    for (int id = 2; id < 100; ++id) {
        _sounds.Play(_click, id);
        _sounds.Tick(0);
    }
    EXPECT_TRUE(_sounds.IsPlaying(1));
}

TEST_F(SoundPlayerTest, LoopsEndWithTheirSceneAndTheRestPlaysOut) {
    _sounds.Play(_beam, 1, GameScene::Combat);
    _sounds.Play(_beam, 2, GameScene::StarMap);
    _sounds.Play(_beam, 3);
    _sounds.Tick(0);
    _sounds.Play(Common::AudioClipId("explosion_large"), 4, GameScene::Combat);
    _sounds.Tick(0);
    _sounds.Play(Common::AudioClipId("defeat"), 5, GameScene::Combat);
    _context.Get<SceneBeforeUnloadSignal>().Fire(GameScene::Combat);
    _sounds.Play(Common::AudioClipId("engine_loop*"), 6, GameScene::Combat); // The scene finishes its tick.
    _sounds.BetweenFrames();
    _sounds.Tick(0);

    std::string playing;
    for (int id = 1; id <= 6; ++id)
        if (_sounds.IsPlaying(id)) playing += std::to_string(id);
    EXPECT_EQ(playing, "245");
}

TEST_F(SoundPlayerTest, SilenceAsksForNothing) {
    _sounds.SetVolume(0);
    _sounds.Play(_beam, 1);
    _sounds.SetVolume(1);
    _sounds.Tick(0);
    EXPECT_FALSE(_sounds.IsPlaying(1));
}

// A sound from the right is quieter on the left, and far copies of it don't matter.
TEST_F(SoundPlayerTest, SoundsHaveAPlaceAndCopiesAddLittle) {
    auto& card = _context.Get<Engine::SoundCard>();
    card.Disconnect();
    const auto loudness = [&](int copies, SoundPlace place) {
        for (int i = 1; i <= copies; ++i) {
            _sounds.Play(_beam, i, GameScene::Combat, place);
            _sounds.Tick(0);
        }
        std::vector<std::int16_t> stream(Engine::Mixer::Frequency);
        card.Mixer().Mix(stream);
        Engine::Sides sum{0, 0};
        for (std::size_t i = 0; i < stream.size(); i += 2) {
            sum.Left += std::abs(stream[i]);
            sum.Right += std::abs(stream[i + 1]);
        }
        for (int i = 1; i <= copies; ++i) _sounds.Stop(i);
        _sounds.Tick(0);
        card.Mixer().Mix(stream);
        return sum;
    };
    const auto near = loudness(1, {});
    const auto right = loudness(1, {.Side = 1});
    EXPECT_NEAR(right.Left / near.Left, 0.3f, 0.05f);
    EXPECT_NEAR(right.Right / near.Right, 1, 0.05f);
    EXPECT_NEAR(loudness(1, {.Distance = 1}).Left / near.Left, 0.5f, 0.05f);
    EXPECT_LT(loudness(20, {}).Left / near.Left, 4);
}

TEST_F(SoundPlayerTest, WarningsAreHeardThroughAnyNumberOfOtherSounds) {
    for (int id = 1; id <= 80; ++id) {
        _sounds.Play(_beam, id, GameScene::Combat, SoundPlace{});
        _sounds.Tick(0);
    }
    EXPECT_FALSE(_sounds.IsPlaying(80));
    _sounds.Play(Common::AudioClipId("alarm*"), 100);
    _sounds.Tick(0);
    EXPECT_TRUE(_sounds.IsPlaying(100));
}

TEST_F(SoundPlayerTest, EachTenthOfTheVolumeIsTheSameStep) {
    for (int tenth = 1; tenth < 10; ++tenth) {
        const auto volume = static_cast<float>(tenth) / 10;
        EXPECT_NEAR(GainOf(volume + 0.1f) / GainOf(volume), GainOf(1) / GainOf(0.9f), 0.001f);
    }
    EXPECT_EQ(GainOf(1), 1);
    EXPECT_EQ(GainOf(0), 0);
}

TEST_F(SoundPlayerTest, MusicFollowsItsKindAndAPlaylistComesFirst) {
    struct Playlist : IMusicPlaylist {
        std::shared_ptr<Engine::SoundClip> GetAudioClip(AudioTrackType type) override {
            Asked += std::to_string(static_cast<int>(type));
            return nullptr;
        }
        std::string Asked;
    } playlist;
    auto& music = _context.Get<MusicPlayer>();
    const auto ask = [&](AudioTrackType track) {
        music.Play(track);
        for (int frame = 0; frame < 100; ++frame) {
            _context.Clock.Advance(0.01f);
            music.Tick(0);
        }
        return playlist.Asked;
    };
    music.SetPlaylist(&playlist);
    EXPECT_EQ(ask(AudioTrackType::None), "");
    EXPECT_EQ(ask(AudioTrackType::Menu), "1"); // It has none, so the game's own menu music plays.
    EXPECT_EQ(ask(AudioTrackType::Menu), "1");
    EXPECT_EQ(ask(AudioTrackType::Combat), "13") << "The old piece fades out for less than a second";
    EXPECT_EQ(ask(AudioTrackType::Menu), "13") << "The menu's piece goes on where it stopped";
    EXPECT_EQ(ask(AudioTrackType::Combat), "133");
}

} // namespace
