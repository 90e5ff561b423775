#pragma once

#include "common/streams/ByteStream.h"
#include "session/containers/ObservableMap.h"
#include "session/containers/ObservableSet.h"

#include <cstdint>
#include <span>
#include <string>
#include <type_traits>

namespace Session::Legacy {

// The bytes of one keyed section: its version, then the fields of that version. Collections grow entry by entry, so a
// made-up count runs into the end of the block before it takes any memory. A count below 1 stands for no entries.
class Block : public Common::ByteReader {
public:
    explicit Block(std::span<const std::uint8_t> bytes) : ByteReader(bytes), _version(ReadInt()) {}

    int Version() const { return _version; }

    // Passes over fields that today's game has no use for. They still have to be there.
    template <class... Fields> void Skip() { Read((sizeof(Fields) + ...)); }

    // Reads a count, then calls `readEntry` that often.
    template <class ReadEntry> void ForEach(ReadEntry readEntry) {
        for (auto count = ReadInt(); count > 0; --count) readEntry();
    }

    // An id that comes twice is held once.
    void ReadInto(ObservableSet<std::int32_t>& ids) {
        ForEach([&] { ids.Add(ReadInt()); });
    }

    // A key that comes twice is an error.
    template <class Key, class Value, class ReadValue>
    void ReadInto(ObservableMap<Key, Value>& map, ReadValue readValue) {
        ForEach([&] {
            const auto key = ReadField<Key>();
            map.Add(key, readValue());
        });
    }
    template <class Key, class Value> void ReadInto(ObservableMap<Key, Value>& map) {
        ReadInto(map, [&] { return ReadField<Value>(); });
    }

    // For a map that only the next version has. The game used to append a count of 0 to such a block and read on, so
    // stray bytes at the block's end are taken for the beginning of the map.
    template <class Key, class Value> void ReadAppendedInto(ObservableMap<Key, Value>& map) {
        Common::ByteWriter upgraded;
        upgraded.WriteInt(_version + 1);
        upgraded.Write(Read(Remaining()));
        upgraded.WriteInt(0);
        Block(upgraded.Written()).ReadInto(map);
    }

private:
    template <class Field> Field ReadField() {
        if constexpr (std::is_same_v<Field, std::int32_t>) {
            return ReadInt();
        } else if constexpr (std::is_same_v<Field, std::int64_t>) {
            return ReadLong();
        } else {
            return ReadString();
        }
    }

    int _version;
};

} // namespace Session::Legacy
