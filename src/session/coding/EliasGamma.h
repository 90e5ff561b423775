#pragma once

#include "common/streams/ByteStream.h"

namespace Session {

// How a session value is stored: as plain bytes, or as bits that take less room the smaller the number is.
enum class EncodingType : std::int32_t { Plain, EliasGamma };

// Numbers as bits: as many ones as the number has sections, a zero, the sign where there is one, then the sections.
// Bits fill each byte from its lowest. Zero is a single zero bit.
class EliasGammaEncoder {
public:
    explicit EliasGammaEncoder(Common::ByteWriter& writer, unsigned sectionSize)
        : _writer(writer),
          _sectionSize(sectionSize) {
        if (sectionSize == 0) throw std::invalid_argument("A section needs at least one bit");
    }

    void WriteBit(bool value) { WriteBinary(value, 1); }
    void WriteUnary(unsigned numberOfBits) {
        for (; numberOfBits >= 32; numberOfBits -= 32) WriteBinary(~0u, 32);
        WriteBinary((std::uint64_t(1) << numberOfBits) - 1, numberOfBits + 1);
    }
    void WriteBinary(std::uint64_t value, unsigned numberOfBits) {
        while (numberOfBits > 0) {
            const unsigned step = std::min(numberOfBits, 32u);
            _data |= (value & ((std::uint64_t(1) << step) - 1)) << _length;
            for (_length += step; _length >= 8; _length -= 8, _data >>= 8) _writer.WriteByte(_data & 255);
            value >>= step;
            numberOfBits -= step;
        }
    }

    void WriteUnsigned(std::uint64_t value) {
        const unsigned sections = NumberOfSections(value);
        WriteUnary(sections);
        WriteBinary(value, sections * _sectionSize);
    }
    void WriteSigned(std::int64_t value) {
        const auto magnitude = value < 0 ? -static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value);
        const unsigned sections = NumberOfSections(magnitude);
        WriteUnary(sections);
        if (sections > 0) WriteBit(value < 0);
        WriteBinary(magnitude, sections * _sectionSize);
    }

    // Completes the last byte with zeros.
    void Flush() {
        if (_length > 0) _writer.WriteByte(_data & 255);
        _data = 0;
        _length = 0;
    }

    static unsigned NumberOfBits(std::uint64_t value) { return std::bit_width(value); }

private:
    unsigned NumberOfSections(std::uint64_t value) const {
        return (NumberOfBits(value) + _sectionSize - 1) / _sectionSize;
    }

    Common::ByteWriter& _writer;
    unsigned _sectionSize;
    std::uint64_t _data = 0; // bits that don't fill a byte yet
    unsigned _length = 0;
};

class EliasGammaDecoder {
public:
    explicit EliasGammaDecoder(Common::ByteReader& reader, unsigned sectionSize)
        : _reader(reader),
          _sectionSize(sectionSize) {
        if (sectionSize == 0) throw std::invalid_argument("A section needs at least one bit");
    }

    bool ReadBit() { return ReadBinary(1); }
    std::uint64_t ReadUnary() {
        for (std::uint64_t ones = 0;; _length = 0) {
            Refill();
            const unsigned run = std::countr_one(_data);
            ones += std::min(run, _length);
            if (run >= _length) continue;
            Drop(run + 1);
            return ones;
        }
    }
    // Bits beyond the 64th, which only damaged data has, fall on the first ones again.
    std::uint64_t ReadBinary(std::uint64_t numberOfBits) {
        std::uint64_t value = 0;
        for (std::uint64_t done = 0; done < numberOfBits;) {
            Refill();
            const auto step = static_cast<unsigned>(std::min<std::uint64_t>(_length, numberOfBits - done));
            value |= std::rotl(std::uint64_t(_data & ((1u << step) - 1)), static_cast<int>(done & 63));
            Drop(step);
            done += step;
        }
        return value;
    }

    std::uint64_t ReadUnsigned() { return ReadBinary(ReadUnary() * _sectionSize); }
    std::int64_t ReadSigned() {
        const auto sections = ReadUnary();
        if (sections == 0) return 0;
        const bool negative = ReadBit();
        const auto magnitude = ReadBinary(sections * _sectionSize);
        return static_cast<std::int64_t>(negative ? -magnitude : magnitude);
    }

    // The next value begins with the next byte.
    void Flush() { _length = 0; }

private:
    void Refill() {
        if (_length > 0) return;
        _data = _reader.ReadByte();
        _length = 8;
    }
    void Drop(unsigned bits) {
        _data >>= bits;
        _length -= bits;
    }

    Common::ByteReader& _reader;
    unsigned _sectionSize;
    unsigned _data = 0; // bits of the current byte that are still to be read
    unsigned _length = 0;
};

} // namespace Session
