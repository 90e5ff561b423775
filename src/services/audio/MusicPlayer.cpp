#include "services/audio/MusicPlayer.h"

#include "engine/platform/Files.h"
#include "engine/Time.h"
#include "services/Application.h"
#include "services/audio/Volume.h"
#include "services/GameSettings.h"

#include <algorithm>
#include <utility>

namespace Services {
namespace {

constexpr float FadeTime = 0.8f;   // seconds
constexpr float CardDelay = 0.1f;  // until a change can be heard
constexpr float SliderTime = 0.1f; // The ear follows the player's hand.
constexpr float QuietLevel = 0.25f;

} // namespace

PackagedPlaylist::PackagedPlaylist(Engine::Context& context) : _assets(context) {}

std::shared_ptr<Engine::SoundClip> PackagedPlaylist::GetAudioClip(AudioTrackType type) {
    constexpr const char* folders[] = {"", "Music/Menu", "Music/Game", "Music/Combat", "Music/Exploration"};
    if (type == AudioTrackType::None || _missing.contains(type)) return nullptr;
    const std::string folder = folders[static_cast<int>(type)];
    const auto files = _assets.List(folder);
    if (files.empty()) {
        _missing.insert(type);
        Common::EngineLog().LogError("There is no music in " + folder);
        return nullptr;
    }
    const int choice = _variety[type].Next(static_cast<int>(files.size()), _random);
    const auto& file = files[static_cast<std::size_t>(choice)];
    auto& clip = _clips[file];
    if (!clip) clip = std::make_shared<Engine::SoundClip>(file.stem().string(), Engine::ReadFile(file).value_or(""));
    return clip;
}

MusicPlayer::MusicPlayer(Engine::Context& context)
    : _time(context),
      _settings(context),
      _packaged(context),
      _source(context.Get<Engine::SoundCard>()) {
    _activated = context.Get<AppActivatedSignal>().Subscribe([this](bool isActive) { SetActive(isActive); });
}

void MusicPlayer::Initialize() {
    SetVolume(_settings.MusicVolume);
}

void MusicPlayer::SetVolume(float volume) {
    _volume = volume;
    _settings.MusicVolume = volume;
    _source.SetVolume(Level(), SliderTime);
}

void MusicPlayer::SetActive(bool isActive) {
    _isActive = isActive;
    _source.SetVolume(Level(), SliderTime);
}

void MusicPlayer::Play(AudioTrackType track) {
    _track = track;
}

void MusicPlayer::SetPlaylist(IMusicPlaylist* playlist) {
    _custom = playlist;
    _playing = AudioTrackType::None; // The piece fades out, and the next one comes from the new list.
    _bookmarks.clear();
}

float MusicPlayer::Level() const {
    if (!_isActive || _track == AudioTrackType::None || _playing != _track) return 0;
    return GainOf(_volume) * (_quietTime > 0 ? QuietLevel : 1);
}

// It goes by the unscaled time, since the music also changes while the game is paused.
void MusicPlayer::Tick(float) {
    const float elapsedTime = _time.UnscaledElapsed();
    _quietTime = std::max(_quietTime - elapsedTime, 0.0f);
    if (!_isActive) return;
    if (_source.IsPlaying()) {
        _source.SetVolume(Level(), FadeTime);
        _fadedTime = Level() > 0 ? 0 : _fadedTime + elapsedTime;
        if (_fadedTime < FadeTime + CardDelay) return;
        Close();
    }
    if (_track != AudioTrackType::None && _volume > 0) StartPiece();
}

void MusicPlayer::Close() {
    if (_playing != AudioTrackType::None && _playing != AudioTrackType::Combat)
        _bookmarks[_playing] = {_source.Clip(), _source.Position()};
    _source.Stop();
    _fadedTime = 0;
}

void MusicPlayer::StartPiece() {
    _playing = _track;
    auto bookmark = std::exchange(_bookmarks[_track], {});
    const bool goesOn = bookmark.Clip != nullptr;
    if (!goesOn && _custom) bookmark.Clip = _custom->GetAudioClip(_track);
    if (!bookmark.Clip) bookmark.Clip = _packaged.GetAudioClip(_track);
    if (!bookmark.Clip) return;
    _source.SetVolume(goesOn ? 0 : Level());
    _source.Play(std::move(bookmark.Clip), bookmark.Seconds);
    _source.SetVolume(Level(), FadeTime);
}

} // namespace Services
