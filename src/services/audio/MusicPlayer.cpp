#include "services/audio/MusicPlayer.h"

#include "engine/platform/Files.h"
#include "services/Application.h"
#include "services/GameSettings.h"

namespace Services {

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
    const auto file = Common::RandomElement(files, _random);
    auto& clip = _clips[file];
    if (!clip) clip = std::make_shared<Engine::SoundClip>(file.stem().string(), Engine::ReadFile(file).value_or(""));
    return clip;
}

MusicPlayer::MusicPlayer(Engine::Context& context)
    : _settings(context),
      _packaged(context),
      _source(context.Get<Engine::SoundCard>()) {
    _activated = context.Get<AppActivatedSignal>().Subscribe([this](bool active) { _source.SetMuted(!active); });
}

void MusicPlayer::Initialize() {
    SetVolume(_settings.MusicVolume);
}

void MusicPlayer::SetVolume(float volume) {
    _volume = volume;
    _source.SetVolume(volume);
    _settings.MusicVolume = volume;
}

void MusicPlayer::Play(AudioTrackType track) {
    if (track == _track) return;
    _track = track;
    _source.Stop();
}

void MusicPlayer::SetPlaylist(IMusicPlaylist* playlist) {
    _custom = playlist;
    _source.Stop();
}

void MusicPlayer::Tick(float) {
    if (_source.IsMuted()) return;
    if (_source.IsPlaying()) {
        if (_volume <= 0) _source.Stop();
        return;
    }
    if (_track == AudioTrackType::None || _volume <= 0) return;
    auto clip = _custom ? _custom->GetAudioClip(_track) : nullptr;
    if (!clip) clip = _packaged.GetAudioClip(_track);
    if (clip) _source.Play(std::move(clip));
}

} // namespace Services
