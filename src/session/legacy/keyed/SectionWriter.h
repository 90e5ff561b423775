#pragma once

#include "common/streams/ByteStream.h"

#include <string_view>

namespace Session::Legacy {

struct ImportedGame;

// The block of one keyed section in its last version. The game never saves in this format. A field that the import
// drops (the previous position, the exploration ship, the day of the last post) is written with its default.
// It throws for an unknown key.
Common::Bytes SerializeSection(std::string_view key, const ImportedGame& game);

} // namespace Session::Legacy
