#pragma once

#include "common/math/Variety.h"
#include "common/Signal.h"
#include "engine/audio/Sound.h"
#include "engine/Context.h"

#include <filesystem>
#include <map>
#include <memory>
#include <set>

namespace Engine {
class Assets;
class Time;
} // namespace Engine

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
    Common::PcgRandom _random;
    std::map<AudioTrackType, Common::Variety> _variety;
    std::map<std::filesystem::path, std::shared_ptr<Engine::SoundClip>> _clips;
    std::set<AudioTrackType> _missing; // the player asks every frame, the log is told once
};

// Plays pieces of one kind, one after another, until another kind is asked for. Then the piece fades out. It goes on
// where it stopped when its kind is asked for again, but each battle begins with the opening of another piece.
class MusicPlayer : public Engine::Service {
public:
    explicit MusicPlayer(Engine::Context& context);
    void Initialize() override;

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    void Play(AudioTrackType track);
    void Stop() { Play(AudioTrackType::None); }
    void MakeRoomFor(float seconds) { _quietTime = seconds; } // The music goes down under something that matters more.

    // Comes before the game's own music, which plays whatever this one lacks.
    void SetPlaylist(IMusicPlaylist* playlist);
    IMusicPlaylist& Playlist() const { return _packaged; } // the game's own, whatever comes before it

    void Tick(float elapsedTime) override;

private:
    struct Bookmark {
        std::shared_ptr<Engine::SoundClip> Clip;
        double Seconds = 0;
    };

    void SetActive(bool isActive);
    float Level() const; // that the music should have now
    void Close();
    void StartPiece();

    const Engine::Time& _time;
    GameSettings& _settings;
    PackagedPlaylist& _packaged;
    IMusicPlaylist* _custom = nullptr;

    Engine::MusicSource _source;
    AudioTrackType _track = AudioTrackType::None;   // what was asked for
    AudioTrackType _playing = AudioTrackType::None; // the kind of the piece that plays, or fades out
    std::map<AudioTrackType, Bookmark> _bookmarks;
    float _volume = 0;
    float _fadedTime = 0;
    float _quietTime = 0;
    bool _isActive = true;
    Common::Subscription _activated;
};

} // namespace Services
