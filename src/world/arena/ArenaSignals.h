#pragma once

#include "common/Signal.h"
#include "services/scenes/Messenger.h"
#include "world/arena/ArenaPlayer.h"

namespace Game {

enum class ArenaStatus { Unknown, NotLoggedIn, ShipNotAllowed, Ready, Connecting, ConnectionError };

struct MultiplayerStatusChangedSignal : Common::Signal<ArenaStatus> {};
struct EnemyFoundSignal : Common::Signal<const ArenaPlayer&> {};
struct EnemyFleetLoadedSignal : Common::Signal<const ArenaPlayer&> {};

} // namespace Game

namespace Services {
template <> struct Payload<EventType::MultiplayerStatusChanged> : Carries<Game::ArenaStatus> {};
template <> struct Payload<EventType::ArenaEnemyFound> : Carries<const Game::ArenaPlayer&> {};
template <> struct Payload<EventType::EnemyFleetLoaded> : Carries<const Game::ArenaPlayer&> {};
} // namespace Services
