#include "screens/settings/AccountSettings.h"

#include "services/online/Account.h"
#include "services/ResourceLocator.h"

using Services::AccountStatus;

namespace Screens {

AccountSettings::AccountSettings(Form& window, std::string_view name, Engine::Context& context)
    : Widget(window, name),
      _account(context) {
    _signIn.OnClick = [this] { _account.SignIn(); };
    _signOut.OnClick = [this] { _account.SignOut(); };
    _statusChanged = context.Get<Services::AccountStatusChangedSignal>().Subscribe([this](AccountStatus) {
        if (IsShown()) Refresh();
    });
}

void AccountSettings::Refresh() {
    const bool isConnected = _account.Status() == AccountStatus::Connected;
    _signIn.SetActive(!isConnected && _account.CanSignIn());
    _signOut.SetActive(isConnected && _account.CanSignOut());
    _name.SetActive(isConnected);
    _name.Set(_account.DisplayName());
    _picture.SetActive(isConnected);
    _picture.Set(Resources().GetSprite(_account.Icon()));
    _notConnectedText.SetActive(!isConnected);
    _notConnectedIcon.SetActive(!isConnected);
}

} // namespace Screens
