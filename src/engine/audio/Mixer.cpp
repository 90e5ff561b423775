#include "engine/audio/Mixer.h"

#include "engine/audio/Sound.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

constexpr float LoopFadeIn = 0.02f; // seconds; other sounds begin at once
constexpr float FadeOut = 0.04f;
constexpr float VolumeChange = 0.05f;

} // namespace

void Glide::To(float target, float seconds) {
    if (target == _target && seconds > 0) return;
    _target = target;
    if (seconds <= 0) {
        _value = target;
        _samplesLeft = 0;
        return;
    }
    _samplesLeft = std::max(static_cast<int>(seconds * Mixer::Frequency), 1);
    _step = (_target - _value) / static_cast<float>(_samplesLeft);
}

float Glide::Next() {
    if (_samplesLeft == 0) return _value;
    _value = --_samplesLeft == 0 ? _target : _value + _step;
    return _value;
}

int Mixer::Start(std::shared_ptr<const SoundClip> clip, int take, bool loop, Sides volume) {
    const std::scoped_lock lock(_mutex);
    std::erase_if(_voices, [](const Voice& voice) { return voice.IsOver(); });
    auto& voice = _voices.emplace_back();
    voice.Number = ++_lastNumber;
    voice.Samples = clip->Samples(take);
    voice.Clip = std::move(clip);
    voice.Loop = loop;
    voice.Turn(volume, loop ? LoopFadeIn : 0);
    return voice.Number;
}

const Mixer::Voice* Mixer::Find(int sound) const {
    const auto found = std::ranges::find(_voices, sound, &Voice::Number);
    return found == _voices.end() || found->IsStopping || found->IsOver() ? nullptr : &*found;
}

void Mixer::SetVolume(int sound, Sides volume) {
    const std::scoped_lock lock(_mutex);
    if (auto* voice = Find(sound)) voice->Turn(volume, VolumeChange);
}

void Mixer::Stop(int sound) {
    const std::scoped_lock lock(_mutex);
    auto* voice = Find(sound);
    if (!voice) return;
    voice->IsStopping = true;
    voice->Turn({0, 0}, FadeOut);
}

bool Mixer::IsPlaying(int sound) const {
    const std::scoped_lock lock(_mutex);
    return Find(sound) != nullptr;
}

float Mixer::ShareLeft(int sound) const {
    const std::scoped_lock lock(_mutex);
    const auto* voice = Find(sound);
    return voice ? 1 - static_cast<float>(voice->Place) / static_cast<float>(voice->Samples.size()) : 0;
}

void Mixer::SetMusicVolume(float volume, float fadeTime) {
    const std::scoped_lock lock(_mutex);
    _music.To(volume, fadeTime);
}

void Mixer::Pause(bool isPaused) {
    const std::scoped_lock lock(_mutex);
    _isPaused = isPaused;
    _sounds.To(isPaused ? 0 : 1, FadeOut);
}

void Mixer::Voice::Turn(Sides volume, float seconds) {
    Left.To(volume.Left, seconds);
    Right.To(volume.Right, seconds);
}

void Mixer::Voice::AddTo(std::span<float> sum) {
    for (std::size_t i = 0; i + 1 < sum.size() && !IsOver(); i += 2) {
        sum[i] += Samples[Place] * Left.Next();
        sum[i + 1] += Samples[Place + 1] * Right.Next();
        Place += 2;
        if (Place < Samples.size()) continue;
        Place = 0;
        if (!Loop) Samples = {};
    }
}

void Mixer::Mix(std::span<std::int16_t> stream) {
    const std::scoped_lock lock(_mutex);
    _sum.assign(stream.size(), 0);
    if (!_isPaused || !_sounds.IsSilent())
        for (auto& voice : _voices) voice.AddTo(_sum);

    for (std::size_t i = 0; i + 1 < stream.size(); i += 2) {
        const float music = _music.Next(), sounds = _sounds.Next();
        const auto heard = _limiter.Next({static_cast<float>(stream[i]) * music + _sum[i] * sounds,
                                          static_cast<float>(stream[i + 1]) * music + _sum[i + 1] * sounds});
        stream[i] = static_cast<std::int16_t>(std::lround(heard.Left));
        stream[i + 1] = static_cast<std::int16_t>(std::lround(heard.Right));
    }
}

} // namespace Engine
