#pragma once

#include "common/values/Money.h"
#include "engine/Context.h"
#include "services/scenes/Messenger.h"

namespace Combat {
class Ship;
}
namespace GameDatabase {
class Database;
}
namespace Services {
enum class AccountStatus;
enum class AdStatus;
enum class CloudStorageStatus;

template <> struct Payload<EventType::MoneyValueChanged> : Carries<Common::Money> {};
template <> struct Payload<EventType::StarsValueChanged> : Carries<Common::Money> {};
template <> struct Payload<EventType::AccountStatusChanged> : Carries<AccountStatus> {};
template <> struct Payload<EventType::AdStatusChanged> : Carries<AdStatus> {};
template <> struct Payload<EventType::CloudStorageStatusChanged> : Carries<CloudStorageStatus> {};
template <> struct Payload<EventType::CombatShipCreated> : Carries<Combat::Ship&> {};
template <> struct Payload<EventType::CombatShipDestroyed> : Carries<Combat::Ship&> {};
} // namespace Services

namespace Game {

// Services announce what happens through typed signals, and screens listen to the messenger of their scene. This passes
// the signals on as messages.
class SignalsTranslator : public Engine::Service {
public:
    explicit SignalsTranslator(Engine::Context& context);
    void Initialize() override;

private:
    template <Services::EventType type, class Signal> void Forward(const Signal& signal);

    Services::MessengerContext& _messenger;
    const GameDatabase::Database& _database;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
