#pragma once

#include "common/streams/ByteStream.h"
#include "common/Trace.h"
#include "session/Serializer.h"
#include "support/BuiltInContent.h"

#include <string>
#include <utility>
#include <vector>

// Old saved games, written by hand. A number takes the width of its type: 7 is four bytes, Long(7) eight, Byte(7) one.
// A text has its length in front, and bytes stand as they are.
using Byte = std::uint8_t;
using Short = std::int16_t;
using Long = std::int64_t;

template <class... Values> Common::Bytes Fields(const Values&... values) {
    Common::ByteWriter writer;
    const auto write = [&]<class Value>(const Value& value) {
        if constexpr (std::is_arithmetic_v<Value>) {
            writer.Write({reinterpret_cast<const Byte*>(&value), sizeof value});
        } else if constexpr (std::is_same_v<Value, Common::Bytes>) {
            writer.Write(value);
        } else {
            writer.WriteString(value);
        }
    };
    (write(values), ...);
    return writer.Take();
}

using KeyedBlock = std::pair<std::string, Common::Bytes>;

inline Common::Bytes KeyedSave(const std::vector<KeyedBlock>& blocks) {
    auto bytes = Fields(1, int(blocks.size()));
    for (const auto& [key, block] : blocks) bytes = Fields(bytes, key, int(block.size()), block);
    return bytes;
}

inline constexpr Long Hour = 36'000'000'000;
inline constexpr Long Start = 1'000'000 * Hour;

inline KeyedBlock GameBlock(int seed) {
    return {"game", Fields(4, seed, Start, Long(0), Long(0), 0)};
}

inline std::unique_ptr<Session::Model::SaveGameData> Import(const std::vector<KeyedBlock>& blocks) {
    return Session::Deserialize(KeyedSave(blocks), Content());
}

// Takes the game's log while it lives, with the plain messages that `RecordingLog` passes over.
class ImportLog : Common::Logger {
public:
    ImportLog() { Common::Trace::SetLogger(this); }
    ~ImportLog() override { Common::Trace::SetLogger(nullptr); }

    std::string Take() { return std::exchange(_lines, ""); }

private:
    void Log(std::string_view message) override { _lines.append(message).append("\n"); }
    void LogWarning(std::string_view) override {}
    void LogError(std::string_view message) override { Log("error: " + std::string(message)); }
    void LogException(const std::exception& error) override { LogError(error.what()); }

    std::string _lines;
};
