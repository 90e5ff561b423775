#include "services/audio/SoundPlayer.h"

#include "services/Application.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "services/scenes/SceneManager.h"

#include <algorithm>
#include <utility>

namespace Services {
namespace {

constexpr int SourceCount = 24;
constexpr int MostWaiting = 3; // of one clip: a burst of hits in one frame is heard as a few

} // namespace

SoundPlayer::SoundPlayer(Engine::Context& context)
    : _settings(context),
      _resources(context),
      _speakers(context.Get<Engine::SoundCard>(), SourceCount),
      _owners(SourceCount) {
    _subscriptions += context.Get<AppActivatedSignal>().Subscribe(
        [this](bool active) { active ? _speakers.ResumeAll() : _speakers.PauseAll(); });
    _subscriptions +=
        context.Get<SceneBeforeUnloadSignal>().Subscribe([this](GameScene scene) { _endedScenes.push_back(scene); });
}

void SoundPlayer::Initialize() {
    SetVolume(_settings.SoundVolume);
}

void SoundPlayer::SetVolume(float volume) {
    _volume = volume;
    _settings.SoundVolume = volume;
    _speakers.SetVolume(volume);
}

int SoundPlayer::NewId() {
    static std::atomic<int> last = 0;
    return ++last;
}

void SoundPlayer::Play(std::shared_ptr<Engine::SoundClip> clip, int id, bool loop, GameScene scene) {
    if (_volume > 0) Enqueue({.Clip = std::move(clip), .Id = id, .Loop = loop, .Scene = scene});
}

void SoundPlayer::Play(const Common::AudioClipId& clip, int id, GameScene scene) {
    if (_volume > 0) Enqueue({.Name = clip, .Id = id, .Loop = clip.Loop, .Scene = scene});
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
    const auto source = FindSource(id);
    return source && _speakers.IsPlaying(*source);
}

void SoundPlayer::Tick(float) {
    while (auto request = Dequeue()) {
        if (request->Name) request->Clip = _resources.GetAudioClip(request->Name);
        auto source = request->Id != 0 ? FindSource(request->Id) : std::nullopt;
        if (!request->Clip) {
            if (!source) continue;
            _speakers.Stop(*source);
            _owners[static_cast<std::size_t>(*source)] = {};
            continue;
        }
        if (!source) source = FreeSource();
        if (!source) continue;
        _speakers.Play(*source, request->Clip, request->Loop);
        _owners[static_cast<std::size_t>(*source)] = {request->Id, request->Scene};
    }
}

std::optional<int> SoundPlayer::FindSource(int id) const {
    const auto found = std::ranges::find(_owners, id, &Owner::Id);
    if (found == _owners.end()) return std::nullopt;
    return static_cast<int>(found - _owners.begin());
}

// A silent one, else the one that is silent soonest. Sounds that repeat are never cut off.
std::optional<int> SoundPlayer::FreeSource() const {
    std::optional<int> best;
    for (int i = 0; i < _speakers.Count(); ++i) {
        if (!_speakers.IsPlaying(i)) return i;
        if (!_speakers.IsLooping(i) && (!best || _speakers.TimeLeft(i) < _speakers.TimeLeft(*best))) best = i;
    }
    return best;
}

// A scene that is dropped finishes its tick and may still ask for a loop, so its loops are stopped only now.
void SoundPlayer::BetweenFrames() {
    for (const auto scene : std::exchange(_endedScenes, {})) StopLoops(scene);
}

void SoundPlayer::StopLoops(GameScene scene) {
    const auto ends = [scene](GameScene owner) { return owner == scene || owner == GameScene::Undefined; };
    for (int i = 0; i < _speakers.Count(); ++i) {
        auto& owner = _owners[static_cast<std::size_t>(i)];
        if (!_speakers.IsLooping(i) || !ends(owner.Scene)) continue;
        _speakers.Stop(i);
        owner = {};
    }
    const std::scoped_lock lock(_mutex);
    std::erase_if(_requests, [&](const Request& request) { return request.Loop && ends(request.Scene); });
}

} // namespace Services
