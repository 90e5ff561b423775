#pragma once

#include "common/math/Random.h"
#include "common/Signal.h"
#include "engine/audio/Sound.h"
#include "engine/Context.h"

#include <filesystem>
#include <map>
#include <memory>
#include <set>

namespace Engine {
class Assets;
}

namespace Services {

class GameSettings;

enum class AudioTrackType { None, Menu, Game, Combat, Exploration };

class IMusicPlaylist {
public:
    virtual ~IMusicPlaylist() = default;
    // A piece of this kind, another one each time, or none.
    virtual std::shared_ptr<Engine::SoundClip> GetAudioClip(AudioTrackType type) = 0;
};

// The music that ships with the game.
class PackagedPlaylist : public Engine::Service, public IMusicPlaylist {
public:
    explicit PackagedPlaylist(Engine::Context& context);
    std::shared_ptr<Engine::SoundClip> GetAudioClip(AudioTrackType type) override;

private:
    const Engine::Assets& _assets;
    Common::Random _random;
    std::map<std::filesystem::path, std::shared_ptr<Engine::SoundClip>> _clips;
    std::set<AudioTrackType> _missing; // the player asks every frame, the log is told once
};

// Plays pieces of one kind, one after another, until another kind is asked for.
class MusicPlayer : public Engine::Service {
public:
    explicit MusicPlayer(Engine::Context& context);
    void Initialize();

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    void Play(AudioTrackType track);
    void Stop() { Play(AudioTrackType::None); }

    // Comes before the game's own music, which plays whatever this one lacks.
    void SetPlaylist(IMusicPlaylist* playlist);
    IMusicPlaylist& Playlist() const { return _packaged; } // the game's own, whatever comes before it

    void Tick(float elapsedTime);

private:
    GameSettings& _settings;
    PackagedPlaylist& _packaged;
    IMusicPlaylist* _custom = nullptr;

    Engine::MusicSource _source;
    AudioTrackType _track = AudioTrackType::None;
    float _volume = 0;
    Common::Subscription _activated;
};

} // namespace Services
