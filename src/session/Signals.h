#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <cstdint>

namespace Session {

// Another game is at hand, loaded or new: first everybody hears that the data was replaced, then that the session
// stands.
struct SessionDataLoadedSignal : Common::Signal<> {};
struct SessionCreatedSignal : Common::Signal<> {};
// The game is about to be written. Services that hold live state copy it into the session now.
struct SessionAboutToSaveSignal : Common::Signal<> {};

// The player has more or less of something; the new amount.
struct MoneyValueChangedSignal : Common::Signal<std::int64_t> {};
struct StarsValueChangedSignal : Common::Signal<std::int64_t> {};
struct FuelValueChangedSignal : Common::Signal<std::int32_t> {};
struct TokensValueChangedSignal : Common::Signal<std::int32_t> {};
struct ResourcesChangedSignal : Common::Signal<> {};

struct PlayerPositionChangedSignal : Common::Signal<std::int32_t> {}; // the star
struct NewStarSecuredSignal : Common::Signal<std::int32_t> {};        // the star
struct PlayerSkillsResetSignal : Common::Signal<> {};

// What a session's content fires.
struct ContentSignals {
    explicit ContentSignals(Engine::Context& context)
        : Money(context),
          Stars(context),
          Fuel(context),
          Tokens(context),
          Resources(context),
          PlayerPosition(context),
          StarSecured(context),
          SkillsReset(context) {}

    MoneyValueChangedSignal& Money;
    StarsValueChangedSignal& Stars;
    FuelValueChangedSignal& Fuel;
    TokensValueChangedSignal& Tokens;
    ResourcesChangedSignal& Resources;
    PlayerPositionChangedSignal& PlayerPosition;
    NewStarSecuredSignal& StarSecured;
    PlayerSkillsResetSignal& SkillsReset;
};

} // namespace Session
