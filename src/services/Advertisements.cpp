#include "services/Advertisements.h"

namespace Services {
namespace {

constexpr auto RewardedAd = "rewardedVideo";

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
    if (!_adsEnabled || _status == AdStatus::Busy) return;
    const bool isReady = _status == AdStatus::Ready;
    _autoPlay = !isReady;
    SetStatus(AdStatus::Busy);
    isReady ? _service.Show(RewardedAd) : _service.Load(RewardedAd);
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
