#pragma once

#include "session/model/SaveGameData.h"

#include <memory>
#include <span>

namespace Session {

// The saved game as bytes: a magic number, the format, the version, all sections one after another, an end marker.
Common::Bytes Serialize(const Model::SaveGameData& model);

// Also reads what earlier versions wrote; the oldest ships need the database. The bytes may go on behind the end
// marker. None when they are no saved game. A damaged one gives none too, and a line in the log.
std::unique_ptr<Model::SaveGameData> Deserialize(std::span<const std::uint8_t> bytes,
                                                 const GameDatabase::Database& database);

} // namespace Session
