#pragma once

#include "gui/windows/Screen.h"
#include "services/online/Account.h"
#include "services/saves/CloudStorage.h"

namespace Screens {

// Open for as long as a service says that it is at work.
template <class Signal, auto busy> class StatusWindow : public Gui::Screen {
public:
    explicit StatusWindow(Engine::Context& context) : Screen(context) {
        _statusChanged = context.Get<Signal>().Subscribe(
            [this](auto status) { status == busy ? Open(Gui::WindowArgs()) : Close(Gui::WindowExitCode::Ok); });
    }

private:
    Common::Subscription _statusChanged;
};
using LoadingWindow = StatusWindow<Services::CloudStorageStatusChangedSignal, Services::CloudStorageStatus::Loading>;
using SavingWindow = StatusWindow<Services::CloudStorageStatusChangedSignal, Services::CloudStorageStatus::Saving>;
using SignInWindow = StatusWindow<Services::AccountStatusChangedSignal, Services::AccountStatus::Connecting>;

} // namespace Screens
