#pragma once

#include "common/math/Wrap.h"
#include "database/records/Forward.h"
#include "database/Types.h"

namespace Session {

// The achievement of having taken a base from a faction, whatever flag the base has flown since. Old games may hold
// lower numbers with other meanings.
constexpr std::int32_t BaseTakenFrom(GameDatabase::ItemId<GameDatabase::Faction> faction) {
    return Common::Wrap(std::int64_t{1000} + faction.Value);
}

} // namespace Session
