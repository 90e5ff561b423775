#include "services/online/Account.h"

#include "engine/platform/Platform.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"

namespace Services {

Account::Account(Engine::Context& context) : _settings(context), _localization(context), _statusChanged(context) {}

void Account::SetStatus(AccountStatus status) {
    if (_status == status) return;
    _status = status;
    _statusChanged.Fire(status);
}

void Account::SignIn() {
    _settings.SignedIn = true;
    SetStatus(AccountStatus::Connected);
}

void Account::SignOut() {
    _settings.SignedIn = false;
    SetStatus(AccountStatus::NotConnected);
}

std::string Account::DisplayName() const {
    if (_status != AccountStatus::Connected) return "";
    const auto name = Engine::UserName();
    return name.empty() ? _localization.GetString("$NamelessPlayer") : name;
}

Common::SpriteId Account::Icon() const {
    if (_status != AccountStatus::Connected) return {};
    return {"M_07", Common::SpriteId::Type::AvatarIcon};
}

std::string Account::Id() const {
    return _status == AccountStatus::Connected ? _settings.UniqueId() : "";
}

} // namespace Services
