#pragma once

#include "common/streams/ByteStream.h"

namespace Engine {

Common::Bytes Compress(std::span<const std::uint8_t> bytes);

// At most `limit` bytes come out, and of data that was cut off what there is. Throws when the data is something else.
Common::Bytes Decompress(std::span<const std::uint8_t> packed, std::size_t limit);

} // namespace Engine
