#pragma once

#include "session/coding/EliasGamma.h"

#include <type_traits>

namespace Session {

// Writes the values of a saved game, each in the encoding that it is given with. Neighbours in gamma coding share
// bytes; whatever is plain begins with a byte of its own. Texts and fractions are always plain.
class SessionDataWriter {
public:
    explicit SessionDataWriter(Common::ByteWriter& writer) : _writer(writer) {}
    SessionDataWriter(const SessionDataWriter&) = delete;

    void WriteBool(bool value, EncodingType encoding) { Write(value, encoding, &Common::ByteWriter::WriteBool); }
    void WriteByte(std::uint8_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteByte);
    }
    void WriteSbyte(std::int8_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteSbyte);
    }
    void WriteShort(std::int16_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteShort);
    }
    void WriteUshort(std::uint16_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteUshort);
    }
    void WriteInt(std::int32_t value, EncodingType encoding) { Write(value, encoding, &Common::ByteWriter::WriteInt); }
    void WriteUint(std::uint32_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteUint);
    }
    void WriteLong(std::int64_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteLong);
    }
    void WriteUlong(std::uint64_t value, EncodingType encoding) {
        Write(value, encoding, &Common::ByteWriter::WriteUlong);
    }
    void WriteFloat(float value, EncodingType = EncodingType::Plain) {
        Begin(EncodingType::Plain);
        _writer.WriteFloat(value);
    }
    void WriteString(std::string_view value, EncodingType = EncodingType::Plain) {
        Begin(EncodingType::Plain);
        _writer.WriteString(value);
    }

    std::size_t Position() const { return _writer.Position(); } // in complete bytes

    // Ends the values: completes the last byte. What follows may be written to the byte writer directly.
    void Finish() { _encoder.Flush(); }

private:
    void Begin(EncodingType encoding) {
        if (encoding != _encoding && _encoding == EncodingType::EliasGamma) _encoder.Flush();
        _encoding = encoding;
    }

    template <class Value>
    void Write(Value value, EncodingType encoding, void (Common::ByteWriter::*writePlain)(Value)) {
        Begin(encoding);
        if (encoding == EncodingType::Plain) {
            (_writer.*writePlain)(value);
        } else if constexpr (std::is_same_v<Value, bool>) {
            _encoder.WriteBit(value);
        } else if constexpr (std::is_signed_v<Value>) {
            _encoder.WriteSigned(value);
        } else {
            _encoder.WriteUnsigned(value);
        }
    }

    Common::ByteWriter& _writer;
    EliasGammaEncoder _encoder{_writer, 4};
    EncodingType _encoding = EncodingType::Plain;
};

} // namespace Session
