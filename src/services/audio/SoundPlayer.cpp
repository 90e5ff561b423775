#include "services/audio/SoundPlayer.h"

#include "engine/Time.h"
#include "services/Application.h"
#include "services/audio/Volume.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "services/scenes/SceneManager.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace Services {
namespace {

constexpr int MostSounds = 64;
constexpr int MostInWorld = MostSounds - 4; // The rest is kept for the interface and for warnings.
constexpr int MostWaiting = 3;              // of one clip: a burst of hits in one frame is heard as a few

constexpr float FullLevel = 0.35f; // of a single sound at the volume that the game begins with
constexpr float FirstVolume = 0.5f;
constexpr float LeastLevel = 0.0316f; // -30 dB
constexpr float MostPanning = 0.7f;

constexpr double AnnouncementInterval = 2; // seconds

} // namespace

SoundPlayer::SoundPlayer(Engine::Context& context)
    : _time(context),
      _settings(context),
      _resources(context),
      _card(context),
      _mixer(_card.Mixer()) {
    _subscriptions += context.Get<AppActivatedSignal>().Subscribe([this](bool isActive) { _mixer.Pause(!isActive); });
    _subscriptions +=
        context.Get<SceneBeforeUnloadSignal>().Subscribe([this](GameScene scene) { _endedScenes.push_back(scene); });
}

void SoundPlayer::Initialize() {
    SetVolume(_settings.SoundVolume);
}

void SoundPlayer::SetVolume(float volume) {
    _volume = volume;
    _settings.SoundVolume = volume;
    UpdateVolumes();
}

int SoundPlayer::NewId() {
    static std::atomic<int> last = 0;
    return ++last;
}

void SoundPlayer::Play(std::shared_ptr<Engine::SoundClip> clip, int id, bool loop, GameScene scene) {
    if (_volume > 0) Enqueue({.Clip = std::move(clip), .Id = id, .Loop = loop, .Scene = scene});
}

void SoundPlayer::Play(const Common::AudioClipId& clip, int id, GameScene scene, std::optional<SoundPlace> place) {
    if (_volume > 0) Enqueue({.Name = clip, .Id = id, .Loop = clip.Loop, .Scene = scene, .Place = place});
}

void SoundPlayer::Announce(const Common::AudioClipId& clip) {
    const double now = _time.UnscaledSinceStart();
    const auto [last, isFirst] = _announcements.try_emplace(clip.Id, now);
    if (!isFirst && now - last->second < AnnouncementInterval) return;
    last->second = now;
    Play(clip);
}

void SoundPlayer::Stop(int id) {
    Enqueue({.Id = id});
}

void SoundPlayer::Enqueue(Request request) {
    const std::scoped_lock lock(_mutex);
    const auto isSame = [&](const Request& other) { return other.Clip == request.Clip && other.Name == request.Name; };
    const bool isStop = !request.Clip && !request.Name;
    if (!isStop && std::ranges::count_if(_requests, isSame) >= MostWaiting) return;
    _requests.push_back(std::move(request));
}

std::optional<SoundPlayer::Request> SoundPlayer::Dequeue() {
    const std::scoped_lock lock(_mutex);
    if (_requests.empty()) return std::nullopt;
    auto request = std::move(_requests.front());
    _requests.pop_front();
    return request;
}

bool SoundPlayer::IsPlaying(int id) const {
    return std::ranges::any_of(_sounds,
                               [&](const Sound& sound) { return sound.Id == id && _mixer.IsPlaying(sound.Number); });
}

void SoundPlayer::Move(int id, SoundPlace place) {
    const auto sound = std::ranges::find(_sounds, id, &Sound::Id);
    if (sound != _sounds.end()) sound->Place = place;
}

void SoundPlayer::Tick(float) {
    std::erase_if(_sounds, [this](const Sound& sound) { return !_mixer.IsPlaying(sound.Number); });
    while (auto request = Dequeue()) {
        if (request->Name) request->Clip = _resources.GetAudioClip(request->Name);
        if (request->Id != 0) StopIf([&](const Sound& sound) { return sound.Id == request->Id; });
        if (request->Clip && _card.Decode(*request->Clip)) Start(*std::move(request));
    }
    UpdateVolumes();
}

void SoundPlayer::Start(Request request) {
    Sound sound{std::move(request)};
    sound.Level = LevelOf(sound, _sounds);
    if ((!sound.Loop && sound.Level < LeastLevel) || !MakeRoom(sound)) return;
    sound.Number = _mixer.Start(sound.Clip, sound.Clip->NextTake(_random), sound.Loop, VolumeOf(sound));
    _sounds.push_back(std::move(sound));
}

// What is left of a sound. It counts for less when it is quiet or nearly over.
float SoundPlayer::RemainderOf(const Sound& sound) const {
    return sound.Level * (sound.Loop ? 1 : _mixer.ShareLeft(sound.Number));
}

// A copy that still plays halves the next one, as far as there is something left of it. If all copies counted in full,
// the shots of a machine gun would fade away.
float SoundPlayer::LevelOf(const Sound& sound, std::span<const Sound> older) const {
    float copies = 0;
    for (const auto& other : older)
        if (other.Clip == sound.Clip) copies += RemainderOf(other);
    const float distance = sound.Place ? sound.Place->Distance : 0;
    return std::exp2(-copies - distance);
}

// The quietest sound goes, which may be the new one. Loops are never cut off.
bool SoundPlayer::MakeRoom(const Sound& sound) {
    const bool isInWorld = sound.Place.has_value();
    const auto counts = [&](const Sound& other) { return !isInWorld || other.Place; };
    if (std::ranges::count_if(_sounds, counts) < (isInWorld ? MostInWorld : MostSounds)) return true;

    std::optional<int> quietest;
    float least = isInWorld ? sound.Level : std::numeric_limits<float>::max();
    for (const auto& other : _sounds) {
        if (!counts(other) || other.Loop || RemainderOf(other) > least) continue;
        least = RemainderOf(other);
        quietest = other.Number;
    }
    StopIf([&](const Sound& other) { return other.Number == quietest; });
    return quietest.has_value();
}

Engine::Sides SoundPlayer::VolumeOf(const Sound& sound) const {
    const float volume = sound.Level * FullLevel * GainOf(_volume) / GainOf(FirstVolume);
    const float side = sound.Place ? MostPanning * sound.Place->Side : 0;
    return {volume * std::min(1 - side, 1.0f), volume * std::min(1 + side, 1.0f)};
}

// Loops go where their owners go, and get louder when an older copy ends. The others are over too soon for that.
void SoundPlayer::UpdateVolumes() {
    for (std::size_t i = 0; i < _sounds.size(); ++i) {
        auto& sound = _sounds[i];
        if (sound.Loop) sound.Level = LevelOf(sound, std::span(_sounds).first(i));
        _mixer.SetVolume(sound.Number, VolumeOf(sound));
    }
}

template <class Condition> void SoundPlayer::StopIf(Condition condition) {
    std::erase_if(_sounds, [&](const Sound& sound) {
        const bool ends = condition(sound);
        if (ends) _mixer.Stop(sound.Number);
        return ends;
    });
}

// A scene that is dropped finishes its tick and may still ask for a loop, so its loops are stopped only now.
void SoundPlayer::BetweenFrames() {
    for (const auto scene : std::exchange(_endedScenes, {})) StopLoops(scene);
}

void SoundPlayer::StopLoops(GameScene scene) {
    const auto ends = [scene](const Request& request) {
        return request.Loop && (request.Scene == scene || request.Scene == GameScene::Undefined);
    };
    StopIf(ends);
    const std::scoped_lock lock(_mutex);
    std::erase_if(_requests, ends);
}

} // namespace Services
