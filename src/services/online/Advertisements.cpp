#include "services/online/Advertisements.h"

namespace Services {
namespace {

constexpr auto RewardedAd = "rewardedVideo";
constexpr const char* StatusNames[] = {"NotLoaded", "Busy", "Ready", "ShowFailed", "LoadFailed"};

} // namespace

Advertisements::Advertisements(Engine::Context& context)
    : _service(context),
      _statusChanged(context),
      _completed(context) {}

void Advertisements::SetStatus(AdStatus status) {
    if (_status == status) return;
    _status = status;
    _statusChanged.Fire(status);
}

void Advertisements::ShowRewardedVideo() {
    if (!_adsEnabled) return;
    if (_status == AdStatus::Busy) return Common::EngineLog().Log("ShowRewardedVideo: busy");
    const bool isReady = _status == AdStatus::Ready;
    const std::string status = StatusNames[static_cast<int>(_status)];
    if (!isReady) Common::EngineLog().Log("ShowRewardedVideo: ad not ready (" + status + ")");
    _autoPlay = !isReady;
    SetStatus(AdStatus::Busy);
    isReady ? _service.Show(RewardedAd) : _service.Load(RewardedAd);
}

void Advertisements::CancelAd() {
    Common::EngineLog().Log("CancelAd: done");
    _autoPlay = false;
}

void Advertisements::OnLoaded() {
    SetStatus(AdStatus::Ready);
    if (_autoPlay) ShowRewardedVideo();
}

void Advertisements::OnShown(bool toTheEnd) {
    SetStatus(AdStatus::NotLoaded);
    if (toTheEnd) _completed.Fire();
}

} // namespace Services
