#include "database/sources/ArchiveSource.h"

#include "common/Trace.h"
#include "database/sources/ModLimits.h"
#include "database/Types.h"
#include "engine/platform/Compression.h"
#include "services/saves/Scrambler.h"

#include <algorithm>
#include <fstream>

namespace GameDatabase {
namespace {

using Common::ByteReader;
using Common::Bytes;

constexpr std::uint32_t Magic = 0xDA7ABA5E; // the oldest archives begin without it
constexpr std::size_t HeaderLimit = 64 * 1024;
constexpr std::size_t ContentLimit = 512 * 1024 * 1024;
constexpr int MaxLoggedFaults = 100;

enum class Tag : std::uint8_t { Record = 1, Image = 2, Localization = 3, Wav = 4, Ogg = 5 };

// A length beyond the end belongs to a file that was cut off; nothing is left then.
std::string_view ReadData(ByteReader& reader) {
    const auto length = static_cast<std::size_t>(std::max(reader.ReadInt(), 0));
    const bool isWhole = length <= reader.Remaining();
    const auto bytes = reader.Read(std::min(length, reader.Remaining()));
    return {reinterpret_cast<const char*>(bytes.data()), isWhole ? bytes.size() : 0};
}

struct Entry {
    Tag Kind;
    std::string_view Name; // Records have none.
    std::string_view Data;
};

// The whole archive is held to the limits before anything of it is loaded.
std::vector<Entry> ReadEntries(const Bytes& bytes, ModLimits limits) {
    std::vector<Entry> entries;
    for (ByteReader reader(bytes); reader.Remaining() > 0;) {
        const Tag tag{reader.ReadByte()};
        if (tag < Tag::Record || tag > Tag::Ogg) continue;
        const auto name = tag == Tag::Record ? std::string_view() : ReadData(reader);
        const auto data = ReadData(reader);
        limits.CountFile();
        if (tag == Tag::Record) limits.CountRecord(data, "");
        if (tag == Tag::Localization) limits.CheckLocalization(data, std::string(name));
        entries.push_back({tag, name, data});
    }
    return entries;
}

// The first bytes of a file: as many as can hold `limit` bytes once they are unpacked.
Bytes ReadStart(const std::filesystem::path& path, std::size_t size, std::size_t limit) {
    Bytes bytes(std::min(size, limit + limit / 1000 + 1024));
    std::ifstream file(path, std::ios::binary);
    if (!file.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size())))
        throw DatabaseException("Cannot read " + path.string());
    return bytes;
}

MediaFile ToMedia(std::string_view data) {
    return {[bytes = std::make_shared<std::string>(data)] { return *bytes; }};
}

} // namespace

ArchiveSource::ArchiveSource(std::filesystem::path file) : _file(std::move(file)) {
    Unpack(HeaderLimit, _header);
    if (!IsSafeId(_header.Id)) throw DatabaseException("A mod's id cannot be \"" + _header.Id + '"');
}

Bytes ArchiveSource::Unpack(std::size_t limit, Header& header) const {
    const auto size = file_size(_file);
    const auto start = ReadStart(_file, size, limit);
    const bool isNew = start.size() > sizeof Magic && ByteReader(start).ReadUint() == Magic;
    const auto preamble = isNew ? sizeof Magic : 0;

    const auto packed = Services::Scrambler::DecryptArchive(std::span(start).subspan(preamble), size - preamble);
    auto bytes = Engine::Decompress(packed, limit);
    ByteReader reader(bytes);
    if (isNew) reader.ReadInt(); // reserved
    header.Name = reader.ReadString();
    header.Id = reader.ReadString();
    if (isNew) {
        header.Version.Major = reader.ReadInt();
        header.Version.Minor = reader.ReadInt();
    }
    bytes.erase(bytes.begin(), bytes.begin() + static_cast<std::ptrdiff_t>(reader.Position()));
    return bytes;
}

void ArchiveSource::LoadContent(ContentReceiver& receiver) const {
    Header header;
    const auto bytes = Unpack(HeaderLimit + ContentLimit, header);
    if (bytes.size() >= ContentLimit) throw DatabaseException("The mod is too large - " + _file.string());

    bool hasRecords = false;
    int faults = 0;
    for (const auto& [kind, name, data] : ReadEntries(bytes, ModLimits(_header.Name))) {
        if (kind == Tag::Record) {
            try {
                receiver.LoadJson("", std::string(data));
                hasRecords = true;
            } catch (const std::exception& error) {
                if (++faults <= MaxLoggedFaults) Common::EngineLog().LogException(error);
            }
        } else if (kind == Tag::Image) {
            receiver.LoadImage(std::string(name), ToMedia(data));
        } else if (kind == Tag::Localization) {
            receiver.LoadLocalization(std::string(name), std::string(data));
        } else {
            receiver.LoadAudioClip(std::string(name), ToMedia(data));
        }
    }
    if (faults > MaxLoggedFaults)
        Common::EngineLog().LogError("The mod " + _header.Name + " has " + std::to_string(faults) + " faulty records");
    if (!hasRecords) throw DatabaseException("Invalid database - " + _header.Name);
}

void ArchiveSource::UpdateItem(const std::string&, const std::string&) const {
    throw DatabaseException("FileDatabaseStorage.UpdateItem is not supported");
}

} // namespace GameDatabase
