#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <string>

namespace Services {

enum class AdStatus { NotLoaded, Busy, Ready, ShowFailed, LoadFailed };
struct AdStatusChangedSignal : Common::Signal<AdStatus> {};
struct RewardedVideoCompletedSignal : Common::Signal<> {};

// The device's service for videos. It answers by calling the manager's events.
class AdService {
public:
    virtual ~AdService() = default;
    virtual bool Start() = 0; // whether there will ever be a video
    virtual void Load(const std::string& placement) = 0;
    virtual void Show(const std::string& placement) = 0;
};

// A desktop has none.
class NoAdService : public AdService {
public:
    bool Start() override { return false; }
    void Load(const std::string&) override {}
    void Show(const std::string&) override {}
};

// Videos that the player may watch for a reward.
class Advertisements : public Engine::Service {
public:
    explicit Advertisements(Engine::Context& context);
    void Initialize() override { _adsEnabled = _service.Start(); }

    bool AdsEnabled() const { return _adsEnabled; }
    AdStatus Status() const { return _status; }
    void ShowRewardedVideo(); // loads one first when none is ready
    void CancelAd();          // a video that is still loading waits for the next request

    void OnLoaded();
    void OnLoadFailed() { SetStatus(AdStatus::LoadFailed); }
    void OnShowStarted() { SetStatus(AdStatus::Busy); }
    void OnShowFailed() { SetStatus(AdStatus::ShowFailed); }
    void OnShown(bool toTheEnd);

private:
    void SetStatus(AdStatus status);

    AdService& _service;
    AdStatusChangedSignal& _statusChanged;
    RewardedVideoCompletedSignal& _completed;
    AdStatus _status = AdStatus::NotLoaded;
    bool _adsEnabled = false;
    bool _autoPlay = false; // the player waits for the video
};

} // namespace Services
