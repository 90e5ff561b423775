#include "world/SignalsTranslator.h"

#include "combat/units/Scene.h"
#include "database/Database.h"
#include "gui/windows/Window.h"
#include "services/online/Account.h"
#include "services/online/Advertisements.h"
#include "services/saves/CloudStorage.h"
#include "services/text/Localization.h"
#include "session/Signals.h"
#include "world/arena/ArenaSignals.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarData.h"

#include <functional>

using enum Services::EventType;

namespace Game {

template <Services::EventType type, class Signal> void SignalsTranslator::Forward(const Signal& signal) {
    _subscriptions += signal.Subscribe([this](auto&&... values) { _messenger.Broadcast<type>(values...); });
}

SignalsTranslator::SignalsTranslator(Engine::Context& context) : _messenger(context), _database(context) {
    Forward<SessionCreated>(context.Get<Session::SessionCreatedSignal>());
    Forward<PlayerPositionChanged>(context.Get<Session::PlayerPositionChangedSignal>());
    Forward<FuelValueChanged>(context.Get<Session::FuelValueChangedSignal>());
    Forward<MoneyValueChanged>(context.Get<Session::MoneyValueChangedSignal>());
    Forward<StarsValueChanged>(context.Get<Session::StarsValueChangedSignal>());
    Forward<TokensValueChanged>(context.Get<Session::TokensValueChangedSignal>());
    Forward<SpecialResourcesChanged>(context.Get<Session::ResourcesChangedSignal>());

    Forward<AccountStatusChanged>(context.Get<Services::AccountStatusChangedSignal>());
    Forward<CloudDataLoaded>(context.Get<Services::CloudLoadingCompletedSignal>());
    Forward<CloudGamesReceived>(context.Get<Services::CloudSavedGamesReceivedSignal>());
    Forward<CloudStorageStatusChanged>(context.Get<Services::CloudStorageStatusChangedSignal>());
    Forward<AdStatusChanged>(context.Get<Services::AdStatusChangedSignal>());
    Forward<RewardedVideoCompleted>(context.Get<Services::RewardedVideoCompletedSignal>());
    Forward<LocalizationChanged>(context.Get<Services::LocalizationChangedSignal>());
    Forward<EscapeKeyPressed>(context.Get<Gui::EscapeKeyPressedSignal>());

    // A broadcast takes its values as constants, and listeners need the ship itself.
    _subscriptions += context.Get<Combat::ShipCreatedSignal>().Subscribe(
        [this](Combat::Ship& ship) { _messenger.Broadcast<CombatShipCreated>(std::ref(ship)); });
    _subscriptions += context.Get<Combat::ShipDestroyedSignal>().Subscribe(
        [this](Combat::Ship& ship) { _messenger.Broadcast<CombatShipDestroyed>(std::ref(ship)); });

    Forward<MultiplayerStatusChanged>(context.Get<MultiplayerStatusChangedSignal>());
    Forward<ArenaEnemyFound>(context.Get<EnemyFoundSignal>());
    Forward<EnemyFleetLoaded>(context.Get<EnemyFleetLoadedSignal>());

    Forward<QuestListChanged>(context.Get<Quests::QuestListChangedSignal>());
    Forward<StarContentChanged>(context.Get<Galaxy::StarContentChangedSignal>());
    _subscriptions += context.Get<Galaxy::BaseCapturedSignal>().Subscribe(
        [this](Galaxy::Region&) { _messenger.Broadcast<StarMapContentChanged>(); });
}

void SignalsTranslator::Initialize() {
    Forward<DatabaseLoaded>(_database.DatabaseLoaded);
}

} // namespace Game
