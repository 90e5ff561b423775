#pragma once

#include "common/streams/ByteStream.h"

namespace Services {

// Keeps casual readers and editors out of saved games and mod archives, and notices damage. This is no encryption.
namespace Scrambler {

// Files made with other values do not read.
inline constexpr std::uint32_t Seed = 521288629;
inline constexpr std::uint32_t Multiplier = 18000;

// Scrambles in place and adds one checksum byte.
void Encrypt(Common::Bytes& bytes);

// Restores in place and takes the checksum byte off. Says whether it fits.
bool TryDecrypt(Common::Bytes& bytes);

// The body of a mod archive: a scrambled region whose checksum nobody reads. `start` may be only the first part of it,
// but the mixing depends on the size of the whole.
Common::Bytes DecryptArchive(std::span<const std::uint8_t> start, std::size_t size);

} // namespace Scrambler
} // namespace Services
