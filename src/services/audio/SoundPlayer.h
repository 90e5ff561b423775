#pragma once

#include "common/Signal.h"
#include "common/values/ResourceIds.h"
#include "engine/audio/Sound.h"
#include "engine/Context.h"
#include "services/scenes/GameScene.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <optional>
#include <vector>

namespace Services {

class GameSettings;
class ResourceLocator;

// Plays the game's sounds. Any thread may ask; a request is carried out in the next frame.
//
// A sound may have an id, other than 0, by which a later request replaces or stops it: whoever owns a continuous sound
// takes one from `NewId`.
//
// A loop ends with the scene that it was played for, and one without a scene when any scene ends.
// Other sounds play out.
class SoundPlayer : public Engine::Service {
public:
    explicit SoundPlayer(Engine::Context& context);

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    void Initialize();

    void Play(std::shared_ptr<Engine::SoundClip> clip, int id = 0, bool loop = false,
              GameScene scene = GameScene::Undefined);
    void Play(const Common::AudioClipId& clip, int id = 0, GameScene scene = GameScene::Undefined);
    void Stop(int id);
    bool IsPlaying(int id) const;
    static int NewId();

    void Tick(float elapsedTime);
    void BetweenFrames();

private:
    struct Request {
        std::shared_ptr<Engine::SoundClip> Clip;
        Common::AudioClipId Name; // in place of a clip; neither stops the sound with this id
        int Id = 0;
        bool Loop = false;
        GameScene Scene = GameScene::Undefined;
    };
    struct Owner {
        int Id = 0;
        GameScene Scene = GameScene::Undefined;
    };

    void Enqueue(Request request);
    std::optional<Request> Dequeue();
    std::optional<int> FindSource(int id) const;
    std::optional<int> FreeSource() const;
    void StopLoops(GameScene scene);

    GameSettings& _settings;
    ResourceLocator& _resources;

    Engine::Speakers _speakers;
    std::vector<Owner> _owners; // of the last sound that each source has played
    std::vector<GameScene> _endedScenes;
    std::atomic<float> _volume = 0;
    std::mutex _mutex;
    std::deque<Request> _requests;
    Common::Subscriptions _subscriptions;
};

} // namespace Services
