/*
 * Appends raw bytes to the writer's buffer, with no length in front.
 */
#include "common/streams/ByteStream.h"

namespace Common {

void ByteWriter::Write(std::span<const std::uint8_t> bytes) {
    _bytes.insert(_bytes.end(), bytes.begin(), bytes.end());
}

} // namespace Common
