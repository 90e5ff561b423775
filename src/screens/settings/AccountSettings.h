#pragma once

#include "common/Signal.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "gui/widgets/Widget.h"

namespace Services {
class Account;
}

namespace Screens {

// The page that shows who is signed in.
class AccountSettings : public Gui::Widget {
public:
    AccountSettings(Form& window, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override { Refresh(); }

private:
    void Refresh();

    Services::Account& _account;
    Common::Subscription _statusChanged;

    Engine::Button _signIn{*this, "SignIn"};
    Engine::Button _signOut{*this, "SignOut"};
    Engine::Text _name{*this, "Name"};
    Engine::Picture _picture{*this, "Picture"};
    Engine::Text _notConnectedText{*this, "NotConnectedText"};
    Engine::Picture _notConnectedIcon{*this, "NotConnectedIcon"};
};

} // namespace Screens
