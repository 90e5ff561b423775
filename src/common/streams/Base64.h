#pragma once

#include "common/streams/ByteStream.h"

namespace Common {

// Bytes as letters, digits and two signs, for places that take only text.
std::string ToBase64(std::span<const std::uint8_t> bytes);

// Also reads the form for web addresses: "-" and "_" as the two signs, nothing behind the last letter. Throws when
// there is anything else.
Bytes FromBase64(std::string_view text);

} // namespace Common
