#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/PricePanel.h"
#include "gui/windows/Screen.h"
#include "services/online/Account.h"
#include "services/saves/CloudStorage.h"
#include "services/text/Localization.h"

#include <string>
#include <vector>

namespace Session {
class SessionData;
}

namespace Screens {

// A text and its answers: message boxes and confirmations.
class MessageDialog : public Gui::Screen {
public:
    explicit MessageDialog(Engine::Context& context) : Screen(context), _localization(context) {}

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    const Services::Localization& _localization;
    Text _text{*this, "Text"};
};

// The same with a price. What the player can't pay can only be declined.
class BuyConfirmationDialog : public MessageDialog {
public:
    explicit BuyConfirmationDialog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    const Session::SessionData& _session;
    Gui::PricePanel _price{*this, "Price"};
    Button _confirm{*this, "Confirm"};
};

// Collects messages for people who make mods.
class DebugLogWindow : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Closed() override { _messages.clear(); }

private:
    struct Line : Engine::Form {
        Text Message{*this, "Message"};
    };
    std::vector<std::string> _messages;
    Engine::List<Line> _lines{*this, "Lines"};
};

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
