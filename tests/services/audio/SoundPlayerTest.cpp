#include "services/audio/SoundPlayer.h"
#include "services/audio/MusicPlayer.h"
#include "services/ResourceLocator.h"
#include "services/ServicesContext.h"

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

TEST_F(SoundPlayerTest, ASoundThatRepeatsOutlastsOthersButNotItsScene) {
    _sounds.Play(_beam, 1);
    for (int id = 2; id < 100; ++id) {
        _sounds.Play(_click, id);
        _sounds.Tick(0);
    }
    EXPECT_TRUE(_sounds.IsPlaying(1));

    _sounds.Play(_beam, 2);
    _context.Get<SceneBeforeUnloadSignal>().Fire(GameScene::Combat);
    _sounds.Tick(0);
    EXPECT_FALSE(_sounds.IsPlaying(1) || _sounds.IsPlaying(2));
}

TEST_F(SoundPlayerTest, SilenceAsksForNothing) {
    _sounds.SetVolume(0);
    _sounds.Play(_beam, 1);
    _sounds.SetVolume(1);
    _sounds.Tick(0);
    EXPECT_FALSE(_sounds.IsPlaying(1));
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
    music.SetPlaylist(&playlist);
    music.Tick(0);
    EXPECT_EQ(playlist.Asked, "");
    music.Play(AudioTrackType::Menu);
    music.Tick(0);
    EXPECT_EQ(playlist.Asked, "1"); // it has none, so the game's own menu music plays
    music.Tick(0);
    EXPECT_EQ(playlist.Asked, "1");
    music.Play(AudioTrackType::Menu);
    music.Tick(0);
    EXPECT_EQ(playlist.Asked, "1");
    music.Play(AudioTrackType::Combat);
    music.Tick(0);
    EXPECT_EQ(playlist.Asked, "13");
}

} // namespace
