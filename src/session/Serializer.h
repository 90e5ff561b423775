#pragma once

#include "session/model/SaveGameData.h"

#include <memory>
#include <span>

namespace Session {

// The saved game as bytes: a magic number, the format, the version, all sections one after another, an end marker.
Common::Bytes Serialize(const Model::SaveGameData& model);

// Also reads what earlier versions wrote. The bytes may go on behind the end marker. None, and a line in the log, when
// they are no saved game or a damaged one.
std::unique_ptr<Model::SaveGameData> Deserialize(std::span<const std::uint8_t> bytes);

} // namespace Session
