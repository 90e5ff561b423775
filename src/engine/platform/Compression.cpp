#include "engine/platform/Compression.h"

#include <zlib.h>

#include <memory>
#include <new>
#include <stdexcept>

namespace Engine {

using Common::Bytes;

Bytes Compress(std::span<const std::uint8_t> bytes) {
    auto size = compressBound(bytes.size());
    Bytes packed(size);
    if (compress(packed.data(), &size, bytes.data(), bytes.size()) != Z_OK) throw std::bad_alloc();
    packed.resize(size);
    return packed;
}

Bytes Decompress(std::span<const std::uint8_t> packed, std::size_t limit) {
    z_stream stream = {};
    if (inflateInit(&stream) != Z_OK) throw std::bad_alloc();
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = const_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());

    Bytes bytes;
    int result = Z_OK;
    while (result == Z_OK && bytes.size() < limit) {
        const auto size = bytes.size();
        bytes.resize(std::min(limit, std::max<std::size_t>(size * 2, 4096)));
        stream.next_out = bytes.data() + size;
        stream.avail_out = static_cast<uInt>(bytes.size() - size);
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(stream.total_out);
    }
    if (result == Z_DATA_ERROR || result == Z_NEED_DICT) throw std::runtime_error("This is no compressed data");
    return bytes;
}

} // namespace Engine
