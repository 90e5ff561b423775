#include "engine/audio/Sound.h"

#include "common/Trace.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cstring>

namespace Engine {
namespace {

void Complain(const std::string& name) {
    Common::EngineLog().LogError("The sound " + name + " can't be played: " + Mix_GetError());
}

SDL_RWops* Open(const std::string& file) {
    return SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
}

std::vector<std::int16_t> DecodeFile(const std::string& file) {
    const std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV_RW(Open(file), 1), Mix_FreeChunk);
    if (!chunk) return {};
    std::vector<std::int16_t> samples(chunk->alen / sizeof(std::int16_t));
    std::memcpy(samples.data(), chunk->abuf, samples.size() * sizeof(std::int16_t));
    return samples;
}

// The library has mixed only the music into the stream, since the sounds are not played through it: it changes volumes
// in steps, which are heard as clicks.
void Mix(void* mixer, Uint8* stream, int length) {
    static_cast<Mixer*>(mixer)->Mix(
        {reinterpret_cast<std::int16_t*>(stream), static_cast<std::size_t>(length) / sizeof(std::int16_t)});
}

} // namespace

SoundCard::SoundCard() {
    // In this format whatever the card prefers, since it is the mixer's.
    _exists = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
              Mix_OpenAudioDevice(Mixer::Frequency, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    if (_exists)
        Mix_SetPostMix(Mix, &_mixer);
    else
        Common::EngineLog().LogWarning(std::string("The game stays silent: ") + SDL_GetError());
}

SoundCard::~SoundCard() {
    if (!_exists) return;
    Disconnect();
    Mix_HaltMusic();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundCard::Disconnect() {
    if (_exists) Mix_SetPostMix(nullptr, nullptr);
}

bool SoundCard::Decode(SoundClip& clip) const {
    if (!_exists || clip._isBroken) return false;
    for (auto& take : clip._takes) {
        if (!take.Samples.empty()) continue;
        take.Samples = DecodeFile(take.File);
        clip._isBroken = take.Samples.empty();
        if (!clip._isBroken) continue;
        Complain(clip.Name());
        return false;
    }
    return true;
}

void MusicSource::Play(std::shared_ptr<SoundClip> clip, double fromSecond) {
    Stop();
    if (!_card.Exists() || !clip || clip->_isBroken) return;
    _music = Mix_LoadMUS_RW(Open(clip->_takes.front().File), 1);
    if (!_music || (Mix_FadeInMusicPos(_music, 0, 0, fromSecond) != 0 && Mix_PlayMusic(_music, 0) != 0)) {
        clip->_isBroken = true;
        Complain(clip->Name());
        return Stop(); // it still reads from the clip
    }
    _clip = std::move(clip);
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

double MusicSource::Position() const {
    return _music ? std::max(Mix_GetMusicPosition(_music), 0.0) : 0;
}

} // namespace Engine
