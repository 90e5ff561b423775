#include "services/audio/SoundPlayer.h"
#include "services/audio/MusicPlayer.h"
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
