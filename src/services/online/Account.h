#pragma once

#include "common/Signal.h"
#include "common/values/ResourceIds.h"
#include "engine/Context.h"

#include <string>

namespace Services {

class GameSettings;
class Localization;

enum class AccountStatus { NotConnected, Connecting, Connected, FailedToConnect };
struct AccountStatusChangedSignal : Common::Signal<AccountStatus> {};

// Who plays. A desktop has no service to sign in to, so the account is the installation itself: connected at once,
// known by the id that was made up for it.
class Account : public Engine::Service {
public:
    explicit Account(Engine::Context& context);

    void SignIn();
    void SignOut();
    bool CanSignIn() const { return true; }
    bool CanSignOut() const { return true; }
    AccountStatus Status() const { return _status; }
    std::string DisplayName() const; // the device's user, where it tells
    std::string Id() const;
    Common::SpriteId Icon() const;

private:
    void SetStatus(AccountStatus status);

    GameSettings& _settings;
    const Localization& _localization;
    AccountStatusChangedSignal& _statusChanged;
    AccountStatus _status = AccountStatus::NotConnected;
};

} // namespace Services
