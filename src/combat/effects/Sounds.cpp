#include "combat/effects/Sounds.h"

#include "combat/units/Scene.h"
#include "services/audio/SoundPlayer.h"

#include <algorithm>
#include <cmath>

namespace Combat {

Sounds::Sounds(Engine::Context& scene) : _player(scene), _scene(scene) {}

void Sounds::Play(const Common::AudioClipId& clip, Vector2 position) {
    if (!clip) return;
    auto once = clip;
    once.Loop = false;
    _player.Play(once, 0, _scene.Settings().GameScene, PlaceOf(position));
}

void Sounds::Announce(const Common::AudioClipId& clip) {
    _player.Announce(clip);
}

void Sounds::Tick(float) {
    for (const auto& [id, source] : *_loops) _player.Move(id, PlaceOf(source->WorldPosition()));
}

Services::SoundPlace Sounds::PlaceOf(Vector2 position) const {
    const Vector2 screen{_scene.Settings().ScreenAspect, 1};
    const auto point = _scene.Camera.ToScreen(position, screen);
    const auto beyond = [](float value, float size) { return std::max({-value, value - size, 0.0f}); };
    return {.Side = std::clamp(2 * point.X / screen.X - 1, -1.0f, 1.0f),
            .Distance = std::hypot(beyond(point.X, screen.X), beyond(point.Y, screen.Y)) / screen.X};
}

Voice::Voice(const Sounds& sounds, const Body* source)
    : _sounds(sounds),
      _player(sounds._player),
      _loops(sounds._loops),
      _source(source),
      _id(Services::SoundPlayer::NewId()) {}

Voice::~Voice() {
    if (_isLooping) Stop();
}

void Voice::Play(const Common::AudioClipId& clip) {
    if (!clip) return;
    std::optional<Services::SoundPlace> place;
    if (_source) place = _sounds.PlaceOf(_source->WorldPosition());
    _player.Play(clip, _id, _sounds._scene.Settings().GameScene, place);
    _isLooping = clip.Loop;
    if (_isLooping && _source) _loops->emplace(_id, _source);
}

void Voice::Stop() {
    _player.Stop(_id);
    _loops->erase(_id);
    _isLooping = false;
}

} // namespace Combat
