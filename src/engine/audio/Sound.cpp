#include "engine/audio/Sound.h"

#include "common/Trace.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

constexpr int Frequency = 44100;
constexpr int BytesPerSecond = Frequency * 2 * 2; // 16 bits, two channels

double Now() {
    return static_cast<double>(SDL_GetTicks64()) / 1000;
}

int ToMixerVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

void Complain(const std::string& name) {
    Common::EngineLog().LogError("The sound " + name + " can't be played: " + Mix_GetError());
}

} // namespace

SoundClip::~SoundClip() {
    if (_decoded) Mix_FreeChunk(_decoded);
}

SoundCard::SoundCard() {
    // In this format whatever the card prefers, since the lengths of clips are counted in it.
    _exists = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
              Mix_OpenAudioDevice(Frequency, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    if (!_exists) Common::EngineLog().LogWarning(std::string("The game stays silent: ") + SDL_GetError());
}

SoundCard::~SoundCard() {
    if (!_exists) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool SoundCard::Decode(SoundClip& clip) const {
    if (!_exists || clip._isBroken) return false;
    if (clip._decoded) return true;
    clip._decoded = Mix_LoadWAV_RW(SDL_RWFromConstMem(clip._file.data(), static_cast<int>(clip._file.size())), 1);
    clip._isBroken = !clip._decoded;
    if (clip._isBroken) Complain(clip.Name());
    return !clip._isBroken;
}

Speakers::Speakers(SoundCard& card, int count) : _card(card), _sources(static_cast<std::size_t>(count)) {
    if (_card.Exists()) Mix_AllocateChannels(count);
}

void Speakers::Play(int source, std::shared_ptr<SoundClip> clip, bool loop) {
    if (!clip || !_card.Decode(*clip)) return;
    const auto length = static_cast<double>(clip->_decoded->alen) / BytesPerSecond;
    Mix_PlayChannel(source, clip->_decoded, loop ? -1 : 0);
    _sources[static_cast<std::size_t>(source)] = {std::move(clip), loop, Now() + length};
}

void Speakers::Stop(int source) {
    if (_card.Exists()) Mix_HaltChannel(source);
    _sources[static_cast<std::size_t>(source)] = {};
}

bool Speakers::IsPlaying(int source) const {
    return _card.Exists() && Mix_Playing(source);
}

float Speakers::TimeLeft(int source) const {
    return static_cast<float>(std::max(0.0, _sources[static_cast<std::size_t>(source)].EndTime - Now()));
}

void Speakers::SetVolume(float volume) {
    if (_card.Exists()) Mix_Volume(-1, ToMixerVolume(volume));
}

void Speakers::PauseAll() {
    if (_card.Exists()) Mix_Pause(-1);
}

void Speakers::ResumeAll() {
    if (_card.Exists()) Mix_Resume(-1);
}

void MusicSource::Play(std::shared_ptr<SoundClip> clip) {
    Stop();
    if (!_card.Exists() || !clip || clip->_isBroken) return;
    auto* bytes = SDL_RWFromConstMem(clip->_file.data(), static_cast<int>(clip->_file.size()));
    _music = Mix_LoadMUS_RW(bytes, 1);
    if (!_music || Mix_PlayMusic(_music, 0) != 0) {
        clip->_isBroken = true;
        Complain(clip->Name());
        return Stop(); // it still reads from the clip
    }
    _clip = std::move(clip);
    ApplyVolume();
}

void MusicSource::Stop() {
    if (!_music) return;
    if (_card.Exists()) {
        Mix_HaltMusic();
        Mix_FreeMusic(_music);
    }
    _music = nullptr;
    _clip.reset();
}

bool MusicSource::IsPlaying() const {
    return _music && Mix_PlayingMusic();
}

void MusicSource::SetVolume(float volume) {
    _volume = volume;
    ApplyVolume();
}

void MusicSource::SetMuted(bool muted) {
    _muted = muted;
    ApplyVolume();
}

void MusicSource::ApplyVolume() {
    if (_card.Exists()) Mix_VolumeMusic(_muted ? 0 : ToMixerVolume(_volume));
}

} // namespace Engine
