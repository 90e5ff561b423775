#pragma once

#include "session/coding/EliasGamma.h"

#include <type_traits>

namespace Session {

// Reads the values of a saved game in the order and the encodings in which a SessionDataWriter wrote them. A number
// that is too large for its type keeps its low bits.
class SessionDataReader {
public:
    explicit SessionDataReader(Common::ByteReader& reader) : _reader(reader) {}
    SessionDataReader(const SessionDataReader&) = delete;

    bool ReadBool(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadBool); }
    std::uint8_t ReadByte(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadByte); }
    std::int8_t ReadSbyte(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadSbyte); }
    std::int16_t ReadShort(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadShort); }
    std::uint16_t ReadUshort(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadUshort); }
    std::int32_t ReadInt(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadInt); }
    std::uint32_t ReadUint(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadUint); }
    std::int64_t ReadLong(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadLong); }
    std::uint64_t ReadUlong(EncodingType encoding) { return Read(encoding, &Common::ByteReader::ReadUlong); }
    float ReadFloat(EncodingType = EncodingType::Plain) {
        _encoding = EncodingType::Plain;
        return _reader.ReadFloat();
    }
    std::string ReadString(EncodingType = EncodingType::Plain) {
        _encoding = EncodingType::Plain;
        return _reader.ReadString();
    }

private:
    template <class Value> Value Read(EncodingType encoding, Value (Common::ByteReader::*readPlain)()) {
        if (encoding != _encoding && encoding == EncodingType::EliasGamma) _decoder.Flush();
        _encoding = encoding;

        if (encoding == EncodingType::Plain) return (_reader.*readPlain)();
        if constexpr (std::is_same_v<Value, bool>) {
            return _decoder.ReadBit();
        } else if constexpr (std::is_signed_v<Value>) {
            return static_cast<Value>(_decoder.ReadSigned());
        } else {
            return static_cast<Value>(_decoder.ReadUnsigned());
        }
    }

    Common::ByteReader& _reader;
    EliasGammaDecoder _decoder{_reader, 4};
    EncodingType _encoding = EncodingType::Plain;
};

} // namespace Session
