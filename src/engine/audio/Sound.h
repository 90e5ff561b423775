#pragma once

#include "common/math/Variety.h"
#include "engine/audio/Mixer.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

typedef struct _Mix_Music Mix_Music;

namespace Engine {

// A sound as its file holds it (Ogg, WAV). It is decoded when it is first played as a sound, and streamed as music.
// One that is heard often has several takes, so that no shot is the exact copy of the last one.
class SoundClip {
public:
    SoundClip(std::string name, std::string file) : _name(std::move(name)) { AddTake(std::move(file)); }
    SoundClip(const SoundClip&) = delete;
    SoundClip& operator=(const SoundClip&) = delete;

    void AddTake(std::string file) { _takes.push_back({std::move(file), {}}); }
    int NextTake(Common::PcgRandom& random) { return _variety.Next(static_cast<int>(_takes.size()), random); }

    const std::string& Name() const { return _name; }
    // The samples of both sides in turn. There are none before the clip is decoded.
    std::span<const std::int16_t> Samples(int take) const { return _takes[static_cast<std::size_t>(take)].Samples; }

private:
    friend class SoundCard;
    friend class MusicSource;

    struct Take {
        std::string File;
        std::vector<std::int16_t> Samples;
    };

    std::string _name;
    std::vector<Take> _takes;
    Common::Variety _variety;
    bool _isBroken = false;
};

// The sound card. Without one the game runs silently: nothing plays, and nothing fails.
class SoundCard {
public:
    SoundCard();
    ~SoundCard();
    SoundCard(const SoundCard&) = delete;
    bool Exists() const { return _exists; }

    // Makes a clip ready to play, once. Says whether it can be played.
    bool Decode(SoundClip& clip) const;

    Engine::Mixer& Mixer() { return _mixer; }
    // From now on only the caller of `Mixer::Mix` hears the game, as fast as it likes. This is for recordings.
    void Disconnect();

private:
    Engine::Mixer _mixer;
    bool _exists = false;
};

// Plays one piece at a time, streamed from its file.
class MusicSource {
public:
    explicit MusicSource(SoundCard& card) : _card(card) {}
    ~MusicSource() { Stop(); }

    void Play(std::shared_ptr<SoundClip> clip, double fromSecond = 0);
    void Stop(); // Fade the volume out before, or a click is heard.
    bool IsPlaying() const;
    double Position() const; // in seconds
    const std::shared_ptr<SoundClip>& Clip() const { return _clip; }

    void SetVolume(float volume, float fadeTime = 0) { _card.Mixer().SetMusicVolume(volume, fadeTime); }

private:
    SoundCard& _card;
    std::shared_ptr<SoundClip> _clip;
    Mix_Music* _music = nullptr;
};

} // namespace Engine
