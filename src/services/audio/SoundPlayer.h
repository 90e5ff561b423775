#pragma once

#include "common/math/PcgRandom.h"
#include "common/Signal.h"
#include "common/values/ResourceIds.h"
#include "engine/audio/Sound.h"
#include "engine/Context.h"
#include "services/scenes/GameScene.h"

#include <atomic>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Engine {
class Time;
}

namespace Services {

class GameSettings;
class ResourceLocator;

// Where something in the world sounds, as the player sees it.
struct SoundPlace {
    float Side = 0;     // from -1 at the left edge of the screen to 1 at the right one
    float Distance = 0; // beyond the nearest edge, in widths of the screen
};

// Plays the game's sounds. Any thread may ask; a request is carried out in the next frame.
//
// A sound may have an id, other than 0, by which a later request replaces or stops it: whoever owns a continuous sound
// takes one from `NewId`.
//
// A loop ends with the scene that it was played for, and one without a scene when any scene ends.
// Other sounds play out.
//
// Many copies of one sound are little louder than one of them. When too many sounds play, the quietest goes. A few can
// always be heard beside those of the world: the ones without a place, which are the interface's and warnings.
class SoundPlayer : public Engine::Service {
public:
    explicit SoundPlayer(Engine::Context& context);

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    void Initialize() override;

    void Play(std::shared_ptr<Engine::SoundClip> clip, int id = 0, bool loop = false,
              GameScene scene = GameScene::Undefined);
    void Play(const Common::AudioClipId& clip, int id = 0, GameScene scene = GameScene::Undefined,
              std::optional<SoundPlace> place = std::nullopt);
    // News for the player, each kind at most once in two seconds. To be called on the main thread.
    void Announce(const Common::AudioClipId& clip);
    void Stop(int id);
    void Move(int id, SoundPlace place); // a loop that plays; to be called on the main thread
    bool IsPlaying(int id) const;
    static int NewId();

    void Tick(float elapsedTime) override;
    void BetweenFrames() override;

private:
    struct Request {
        std::shared_ptr<Engine::SoundClip> Clip;
        Common::AudioClipId Name; // in place of a clip; neither stops the sound with this id
        int Id = 0;
        bool Loop = false;
        GameScene Scene = GameScene::Undefined;
        std::optional<SoundPlace> Place;
    };
    struct Sound : Request {
        float Level = 1; // without the volume that the player has chosen
        int Number = 0;  // the mixer's
    };

    void Enqueue(Request request);
    std::optional<Request> Dequeue();
    void Start(Request request);
    float LevelOf(const Sound& sound, std::span<const Sound> older) const;
    float RemainderOf(const Sound& sound) const;
    bool MakeRoom(const Sound& sound);
    Engine::Sides VolumeOf(const Sound& sound) const;
    void UpdateVolumes();
    template <class Condition> void StopIf(Condition condition);
    void StopLoops(GameScene scene);

    const Engine::Time& _time;
    GameSettings& _settings;
    ResourceLocator& _resources;
    Engine::SoundCard& _card;
    Engine::Mixer& _mixer;

    std::vector<Sound> _sounds; // The oldest is first.
    std::vector<GameScene> _endedScenes;
    std::map<std::string, double> _announcements; // when each was last made
    Common::PcgRandom _random;
    std::atomic<float> _volume = 0;
    std::mutex _mutex;
    std::deque<Request> _requests;
    Common::Subscriptions _subscriptions;
};

} // namespace Services
