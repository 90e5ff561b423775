#include "world/game/GameServiceBase.h"

#include "session/Signals.h"

namespace Game {

GameServiceBase::GameServiceBase(Engine::Context& context) : _loaded(context), _created(context) {}

void GameServiceBase::Initialize() {
    _subscriptions += _loaded.Subscribe([this] { OnSessionDataLoaded(); });
    _subscriptions += _created.Subscribe([this] { OnSessionCreated(); });
    OnInitialize();
}

} // namespace Game
