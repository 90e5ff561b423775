/*
 * Flattens values into a run of bytes and reads them back. The bytes carry neither types nor
 * names, so reads must follow the same order and types as the writes did. Numbers, texts and byte
 * arrays pass through Write() on one side and through Read() on the other, which checks the length
 * and moves the position on. Lists and maps are built on top of these, with the caller naming the
 * method for each item.
 */
#pragma once

#include "common/math/Vector2.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <cstring>
#include <functional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_set>
#include <utility>
#include <vector>

namespace Common {

// Numbers are copied just as they lie in memory, so another byte order would read the same data as
// different numbers.
static_assert(std::endian::native == std::endian::little, "Stored numbers begin with their lowest byte");

using Bytes = std::vector<std::uint8_t>;

// Collects numbers, texts and collections as plain bytes. Every length and count is a 32-bit number in front.
class ByteWriter {
public:
    void WriteBool(bool value) { WriteByte(value ? 1 : 0); }
    void WriteByte(std::uint8_t value) { _bytes.push_back(value); }
    void WriteSbyte(std::int8_t value) { WriteNumber(value); }
    void WriteShort(std::int16_t value) { WriteNumber(value); }
    void WriteUshort(std::uint16_t value) { WriteNumber(value); }
    void WriteInt(std::int32_t value) { WriteNumber(value); }
    void WriteUint(std::uint32_t value) { WriteNumber(value); }
    void WriteLong(std::int64_t value) { WriteNumber(value); }
    void WriteUlong(std::uint64_t value) { WriteNumber(value); }
    void WriteFloat(float value) { WriteNumber(value); }
    void WriteVector2(Vector2 value) {
        WriteFloat(value.X);
        WriteFloat(value.Y);
    }

    void Write(std::span<const std::uint8_t> bytes);
    // The text "ab" becomes the bytes 2, 0, 0, 0, 97, 98; no zero follows the last letter.
    void WriteString(std::string_view text) {
        WriteCount(text.size());
        Write({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
    }
    void WriteByteArray(std::span<const std::uint8_t> bytes) {
        WriteCount(bytes.size());
        Write(bytes);
    }

    // writer.WriteList(names, &ByteWriter::WriteString)
    template <class Items, class WriteItem> void WriteList(const Items& items, WriteItem writeItem) {
        // The count goes out before the items, so the collection is walked twice and must allow
        // that.
        WriteCount(std::ranges::distance(items));
        for (const auto& item : items) std::invoke(writeItem, *this, item);
    }

    // writer.WriteMap(quantities, &ByteWriter::WriteLong, &ByteWriter::WriteInt)
    template <class Entries, class WriteKey, class WriteValue>
    void WriteMap(const Entries& entries, WriteKey writeKey, WriteValue writeValue) {
        // A map is stored as a list whose items are a key directly followed by its value. The
        // unnamed writer is this same object.
        WriteList(entries, [&](ByteWriter&, const auto& entry) {
            std::invoke(writeKey, *this, entry.first);
            std::invoke(writeValue, *this, entry.second);
        });
    }

    std::size_t Position() const { return _bytes.size(); }
    const Bytes& Written() const { return _bytes; }
    // Leaves the writer empty, with Position() back at 0, so it can be filled anew.
    Bytes Take() { return std::exchange(_bytes, {}); }

private:
    template <class Number> void WriteNumber(Number value) {
        Write(std::bit_cast<std::array<std::uint8_t, sizeof value>>(value));
    }

    void WriteCount(std::size_t count) {
        // A larger count would turn negative in the 32-bit field and could not be read back.
        if (count > INT32_MAX) throw std::length_error("Too long to be stored");
        WriteInt(static_cast<std::int32_t>(count));
    }

    Bytes _bytes;
};

// Reads back what a ByteWriter wrote, from bytes that somebody else keeps. They may be damaged or made up: whatever
// reaches past their end is an error, found before any memory is taken for it.
class ByteReader {
public:
    // Only a view is kept: the bytes must outlive the reader and every span that Read() returns.
    explicit ByteReader(std::span<const std::uint8_t> bytes) : _bytes(bytes) {}

    bool ReadBool() { return ReadByte() != 0; }
    std::uint8_t ReadByte() {
        if (_position == _bytes.size()) FailAtEnd();
        return _bytes[_position++];
    }
    std::int8_t ReadSbyte() { return ReadNumber<std::int8_t>(); }
    std::int16_t ReadShort() { return ReadNumber<std::int16_t>(); }
    std::uint16_t ReadUshort() { return ReadNumber<std::uint16_t>(); }
    std::int32_t ReadInt() { return ReadNumber<std::int32_t>(); }
    std::uint32_t ReadUint() { return ReadNumber<std::uint32_t>(); }
    std::int64_t ReadLong() { return ReadNumber<std::int64_t>(); }
    std::uint64_t ReadUlong() { return ReadNumber<std::uint64_t>(); }
    float ReadFloat() { return ReadNumber<float>(); }
    Vector2 ReadVector2() {
        const float x = ReadFloat();
        return {x, ReadFloat()};
    }

    // Comparing with what remains, instead of adding to the position, cannot overflow even for a
    // huge count. On failure the position stays where it was.
    std::span<const std::uint8_t> Read(std::size_t count) {
        if (count > Remaining()) FailAtEnd();
        _position += count;
        return _bytes.subspan(_position - count, count);
    }
    std::string ReadString() {
        const auto count = ReadInt();
        if (count < 0) throw std::invalid_argument("A text of negative length");
        const auto bytes = Read(count);
        return {bytes.begin(), bytes.end()};
    }
    Bytes ReadByteArray() {
        // A negative length counts as an empty array here, while ReadString() refuses it.
        const auto bytes = Read(std::max(ReadInt(), 0));
        return {bytes.begin(), bytes.end()};
    }

    // reader.ReadList(&ByteReader::ReadString). A count below 1 stands for no items.
    template <class ReadItem> auto ReadList(ReadItem readItem) {
        // No space is reserved from the stored count, which may be false. The list grows only as
        // items are read, so with items that take up bytes, a count of two billion in a short
        // input soon fails at its end.
        std::vector<std::decay_t<std::invoke_result_t<ReadItem&, ByteReader&>>> items;
        for (auto count = ReadInt(); count > 0; --count) items.push_back(std::invoke(readItem, *this));
        return items;
    }

    // reader.ReadMap(&ByteReader::ReadLong, &ByteReader::ReadInt) gives the entries in their order. No key comes twice.
    template <class ReadKey, class ReadValue> auto ReadMap(ReadKey readKey, ReadValue readValue) {
        // Serves only to notice repeated keys, which therefore must be hashable; the result itself
        // is a list of pairs.
        std::unordered_set<std::decay_t<std::invoke_result_t<ReadKey&, ByteReader&>>> keys;
        return ReadList([&](ByteReader&) {
            // The key is read in a statement of its own because the order in which function
            // arguments are evaluated is not fixed, and the value lies behind it.
            auto key = std::invoke(readKey, *this);
            if (!keys.insert(key).second) throw std::invalid_argument("A key is stored twice");
            return std::pair(std::move(key), std::invoke(readValue, *this));
        });
    }

    std::size_t Position() const { return _position; }
    std::size_t Remaining() const { return _bytes.size() - _position; }

private:
    template <class Number> Number ReadNumber() {
        Number value;
        // Copying works at any position, whereas reading through a cast pointer would need a
        // suitably aligned address.
        std::memcpy(&value, Read(sizeof value).data(), sizeof value);
        return value;
    }

    [[noreturn]] static void FailAtEnd() { throw std::out_of_range("The data ends too early"); }

    std::span<const std::uint8_t> _bytes;
    std::size_t _position = 0;
};

} // namespace Common
