#pragma once

#include "engine/controls/display/Blinker.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/layout/Form.h"
#include "services/online/Advertisements.h"

#include <string_view>

namespace Screens {

// Offers a video to watch, and says whether it is loading or could not be played.
class RewardedVideoItem : public Engine::Form {
public:
    RewardedVideoItem(Form& parent, std::string_view name, Services::Advertisements& ads) : Form(parent, name) {
        _show.OnClick = _refresh.OnClick = [&ads] { ads.ShowRewardedVideo(); };
    }

    void Show(Services::AdStatus status) {
        using enum Services::AdStatus;
        const bool hasFailed = status == ShowFailed || status == LoadFailed;
        const bool canPlay = status == NotLoaded || status == Ready;
        _show.SetActive(canPlay);
        _refresh.SetActive(hasFailed);
        _notAvailable.SetActive(hasFailed);
        _watch.SetActive(!hasFailed);
        _waiter.SetActive(status == Busy);
    }

private:
    Engine::Button _show{*this, "ShowAd"};
    Engine::Button _refresh{*this, "RefreshAd"};
    Engine::Text _notAvailable{*this, "AdNotAvailableText"};
    Engine::Text _watch{*this, "WatchAdText"};
    Engine::Blinker _waiter{*this, "AdWaiter"};
};

} // namespace Screens
