#pragma once

#include "session/model/SaveGameData.h"

#include <memory>
#include <span>

namespace Session::Legacy {

// The games of the first versions, which kept their sections under names. They can't be read yet: always none.
std::unique_ptr<Model::SaveGameData> ReadKeyedSections(std::span<const std::uint8_t> bytes);

} // namespace Session::Legacy
