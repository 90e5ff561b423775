#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

namespace Session {
struct SessionCreatedSignal;
struct SessionDataLoadedSignal;
} // namespace Session

namespace Game {

// The base of the services that follow the session. After every load, and after every new game, all of them get
// `OnSessionDataLoaded` and then all of them get `OnSessionCreated`, both in the order in which they are listed.
class GameServiceBase : public Engine::Service {
public:
    void Initialize() final; // Override `OnInitialize` instead.

protected:
    explicit GameServiceBase(Engine::Context& context);

    virtual void OnInitialize() {}
    virtual void OnSessionDataLoaded() {}
    virtual void OnSessionCreated() {}

    Common::Subscriptions _subscriptions;

private:
    const Session::SessionDataLoadedSignal& _loaded;
    const Session::SessionCreatedSignal& _created;
};

} // namespace Game
