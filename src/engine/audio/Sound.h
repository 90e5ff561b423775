#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

struct Mix_Chunk;
typedef struct _Mix_Music Mix_Music;

namespace Engine {

// A sound as its file holds it (Ogg, WAV). It is decoded when it is first played as a sound, and streamed as music.
class SoundClip {
public:
    SoundClip(std::string name, std::string file) : _name(std::move(name)), _file(std::move(file)) {}
    ~SoundClip();
    SoundClip(const SoundClip&) = delete;
    SoundClip& operator=(const SoundClip&) = delete;

    const std::string& Name() const { return _name; }

private:
    friend class SoundCard;
    friend class Speakers;
    friend class MusicSource;

    std::string _name;
    std::string _file;
    Mix_Chunk* _decoded = nullptr;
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

private:
    bool _exists = false;
};

// A fixed number of places from which sounds are heard. To be used on the main thread.
class Speakers {
public:
    Speakers(SoundCard& card, int count);

    int Count() const { return static_cast<int>(_sources.size()); }
    void Play(int source, std::shared_ptr<SoundClip> clip, bool loop);
    void Stop(int source);
    bool IsPlaying(int source) const;
    bool IsLooping(int source) const { return _sources[static_cast<std::size_t>(source)].Loop; }
    float TimeLeft(int source) const; // seconds until the clip ends

    void SetVolume(float volume); // 0 to 1, of all of them
    void PauseAll();
    void ResumeAll();

private:
    struct Source {
        std::shared_ptr<SoundClip> Clip; // kept while it may be heard
        bool Loop = false;
        double EndTime = 0;
    };

    SoundCard& _card;
    std::vector<Source> _sources;
};

// Plays one piece at a time, streamed from its file.
class MusicSource {
public:
    explicit MusicSource(SoundCard& card) : _card(card) {}
    ~MusicSource() { Stop(); }

    void Play(std::shared_ptr<SoundClip> clip);
    void Stop();
    bool IsPlaying() const;
    void SetVolume(float volume);
    void SetMuted(bool muted);
    bool IsMuted() const { return _muted; }

private:
    void ApplyVolume();

    SoundCard& _card;
    std::shared_ptr<SoundClip> _clip;
    Mix_Music* _music = nullptr;
    float _volume = 1;
    bool _muted = false;
};

} // namespace Engine
