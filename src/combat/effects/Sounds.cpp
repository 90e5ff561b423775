#include "combat/effects/Sounds.h"

#include "combat/units/Scene.h"
#include "services/audio/SoundPlayer.h"

namespace Combat {

Sounds::Sounds(Engine::Context& scene) : _player(scene), _scene(scene.Get<SceneSettings>().GameScene) {}

void Sounds::Play(const Common::AudioClipId& clip) {
    if (!clip) return;
    auto once = clip;
    once.Loop = false;
    _player.Play(once);
}

Voice::Voice(const Sounds& sounds)
    : _player(sounds._player),
      _scene(sounds._scene),
      _id(Services::SoundPlayer::NewId()) {}

Voice::~Voice() {
    if (_isLooping) Stop();
}

void Voice::Play(const Common::AudioClipId& clip) {
    if (!clip) return;
    _player.Play(clip, _id, _scene);
    _isLooping = clip.Loop;
}

void Voice::Stop() {
    _player.Stop(_id);
    _isLooping = false;
}

} // namespace Combat
