#pragma once

#include "session/model/SaveGameData.h"

#include <memory>
#include <span>

namespace Session::Legacy {

// Reads a game of the first versions, which kept each section as a block under a key:
//
//     1, the number of entries, then for each entry: key, length, block
//
// A section that is missing or empty keeps its defaults, and of two blocks with one key the later one counts. Gives
// none when the bytes are in another format, and throws when they are damaged.
std::unique_ptr<Model::SaveGameData> ReadKeyedSections(std::span<const std::uint8_t> bytes,
                                                       const GameDatabase::Database& database);

} // namespace Session::Legacy
