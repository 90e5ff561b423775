#pragma once

#include "common/streams/ByteStream.h"

#include <cstdint>
#include <span>
#include <string>

namespace Services {

// Which game is at hand, and how far it has come.
struct GameIdentity {
    std::int64_t GameId = 0;      // when it was begun, in ticks of 100 ns
    std::int64_t TimePlayed = 0;  // whole seconds
    std::int64_t DataVersion = 0; // rises when the game has changed since it was last saved
    std::string ModId;            // empty for the built-in game
};

// The player's progress as saves and clouds see it: an identity, and bytes that they never look into.
class GameData {
public:
    virtual ~GameData() = default;
    virtual GameIdentity Identity() const = 0;
    virtual Common::Bytes Serialize() = 0;
    // The bytes may go on behind the game's own end. When it fails, the game at hand is still there.
    virtual bool TryDeserialize(const GameIdentity& identity, std::span<const std::uint8_t> bytes) = 0;
};

} // namespace Services
