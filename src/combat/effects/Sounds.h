#pragma once

#include "common/values/ResourceIds.h"
#include "engine/Context.h"
#include "services/scenes/GameScene.h"

namespace Services {
class SoundPlayer;
}

namespace Combat {

// The sounds of a battle. An empty clip is silent.
class Sounds : public Engine::Service {
public:
    explicit Sounds(Engine::Context& scene);

    void Play(const Common::AudioClipId& clip); // once, even if it is a loop, because nobody could stop it

private:
    friend class Voice;

    Services::SoundPlayer& _player;
    const Services::GameScene _scene;
};

// One sound at a time from one owner: a new one replaces the last. A loop ends with its voice, and other sounds play
// out. A voice may outlive the battle's services.
class Voice {
public:
    explicit Voice(const Sounds& sounds);
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;
    ~Voice();

    void Play(const Common::AudioClipId& clip);
    void Stop();
    bool IsLooping() const { return _isLooping; }

private:
    Services::SoundPlayer& _player;
    const Services::GameScene _scene;
    const int _id;
    bool _isLooping = false;
};

} // namespace Combat
