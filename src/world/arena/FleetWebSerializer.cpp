#include "world/arena/FleetWebSerializer.h"

#include "common/streams/Base64.h"
#include "common/Trace.h"
#include "engine/platform/Compression.h"
#include "services/online/ArenaService.h"
#include "session/legacy/OldShip.h"
#include "session/ShipData.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

using Common::ByteReader;
using Common::Bytes;
using Common::Trace;

namespace Game::FleetWebSerializer {
namespace {

constexpr int CurrentVersion = 4;
constexpr std::size_t LongestText = Services::ArenaService::LongestFleetText;
constexpr std::size_t LargestBody = 256 << 10; // more than a full hangar of ships with a thousand parts each

bool IsKnown(int version) {
    return version >= 1 && version <= CurrentVersion;
}

// `Decompress` gives what there is of a stream that is cut or too large. The checksum at the stream's end tells.
Bytes Inflate(const Bytes& packed) {
    auto body = Engine::Decompress(packed, LargestBody);
    std::uint32_t checksum = 0;
    for (const auto byte : std::span(packed).last(std::min(packed.size(), sizeof checksum)))
        checksum = checksum << 8 | byte;
    if (checksum != adler32(1, body.data(), static_cast<uInt>(body.size())))
        throw std::runtime_error("The compressed data is cut or too large");
    return body;
}

// A body that was never compressed is taken as it is.
Bytes Unpack(std::string_view text) {
    text = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);
    if (text.size() > LongestText) throw std::length_error("The text is too long");
    auto bytes = Common::FromBase64(DecodeUrlBase64(std::string(text)));
    try {
        return Inflate(bytes);
    } catch (const std::runtime_error& error) {
        if (!IsKnown(ByteReader(bytes).ReadInt())) throw;
        Trace::LogError(std::string("DeserializeFleet: ") + error.what());
        return bytes;
    }
}

Player::SharedShip ReadShip(ByteReader& reader, const GameDatabase::Database& database, int version) {
    using namespace Session::Legacy;
    if (version == CurrentVersion) return Session::FromShipData(database, Session::ReadShipData(reader));
    return OldShip::Read(reader, database, OldShipVersion{version}).ToShip(database);
}

} // namespace

std::string SerializeFleet(std::span<const Player::SharedShip> ships) {
    Common::ByteWriter writer;
    writer.WriteInt(CurrentVersion);
    writer.WriteList(ships, [](Common::ByteWriter& to, const Player::SharedShip& ship) {
        Session::WriteShipData(to, Session::Model::ShipInfo::From(*ship));
    });

    auto text = EncodeUrlBase64(Common::ToBase64(Engine::Compress(writer.Written())));
    if (text.size() > LongestText) {
        Trace::LogError("SerializeFleet: Size is too big");
        return {};
    }
    Trace::LogWarning("SerializeFleet: " + std::to_string(text.size()) + " bytes");
    return text;
}

Result DeserializeFleet(const GameDatabase::Database& database, std::string_view text) {
    Result result;
    try {
        const auto body = Unpack(text);
        ByteReader reader(body);
        const int version = reader.ReadInt();
        if (!IsKnown(version)) return result;
        for (int left = std::min(reader.ReadInt(), MaxShips); left > 0; --left)
            if (auto ship = ReadShip(reader, database, version)) result.Ships.push_back(std::move(ship));
    } catch (const std::exception& error) {
        result.Error = error.what();
    }
    return result;
}

std::string EncodeUrlBase64(std::string text) {
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    while (text.ends_with('=')) text.pop_back();
    return text;
}

std::string DecodeUrlBase64(std::string text) {
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    while (text.size() % 4 != 0) text += '=';
    return text;
}

} // namespace Game::FleetWebSerializer
