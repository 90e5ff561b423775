/*
 * Turns the bytes of a reader back into typed values, each stored either plainly or as Elias gamma
 * bits. The integer and bool methods hand the matching plain read to one template, which takes the
 * result type from it and chooses the decoding by that type. The encoding of the previous call is
 * remembered, because bits are shared within a run of gamma values but not across a plain one.
 */
#pragma once

#include "common/EliasGamma.h"

#include <type_traits>

namespace Common {

// Reads the values of a saved game in the order and the encodings in which a SessionDataWriter wrote them. A number
// that is too large for its type keeps its low bits.
class SessionDataReader {
public:
    explicit SessionDataReader(ByteReader& reader) : _reader(reader) {}
    SessionDataReader(const SessionDataReader&) = delete;

    bool ReadBool(EncodingType encoding) { return Read(encoding, &ByteReader::ReadBool); }
    std::uint8_t ReadByte(EncodingType encoding) { return Read(encoding, &ByteReader::ReadByte); }
    std::int8_t ReadSbyte(EncodingType encoding) { return Read(encoding, &ByteReader::ReadSbyte); }
    std::int16_t ReadShort(EncodingType encoding) { return Read(encoding, &ByteReader::ReadShort); }
    std::uint16_t ReadUshort(EncodingType encoding) { return Read(encoding, &ByteReader::ReadUshort); }
    std::int32_t ReadInt(EncodingType encoding) { return Read(encoding, &ByteReader::ReadInt); }
    std::uint32_t ReadUint(EncodingType encoding) { return Read(encoding, &ByteReader::ReadUint); }
    std::int64_t ReadLong(EncodingType encoding) { return Read(encoding, &ByteReader::ReadLong); }
    std::uint64_t ReadUlong(EncodingType encoding) { return Read(encoding, &ByteReader::ReadUlong); }
    // The argument is ignored, as floats are stored plainly. Noting Plain matters all the same: it
    // makes the next gamma value start a new run.
    float ReadFloat(EncodingType = EncodingType::Plain) {
        _encoding = EncodingType::Plain;
        return _reader.ReadFloat();
    }
    std::string ReadString(EncodingType = EncodingType::Plain) {
        _encoding = EncodingType::Plain;
        return _reader.ReadString();
    }

private:
    template <class Value> Value Read(EncodingType encoding, Value (ByteReader::*readPlain)()) {
        // Flushes at the start of a gamma run and not inside it. For gamma, gamma, plain, gamma,
        // that is before the first and the fourth value.
        if (encoding != _encoding && encoding == EncodingType::EliasGamma) _decoder.Flush();
        _encoding = encoding;

        if (encoding == EncodingType::Plain) return (_reader.*readPlain)();
        // This must come before the sign test: bool counts as unsigned and would otherwise be read
        // as a number instead of one bit.
        if constexpr (std::is_same_v<Value, bool>) {
            return _decoder.ReadBit();
        } else if constexpr (std::is_signed_v<Value>) {
            return static_cast<Value>(_decoder.ReadSigned());
        } else {
            return static_cast<Value>(_decoder.ReadUnsigned());
        }
    }

    // Not owned; it must outlive this object.
    ByteReader& _reader;
    // Must stay below _reader, since members are initialized in the order of their declaration.
    EliasGammaDecoder _decoder{_reader, 4};
    EncodingType _encoding = EncodingType::Plain;
};

} // namespace Common
