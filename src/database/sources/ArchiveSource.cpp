#include "database/sources/ArchiveSource.h"

#include "common/Trace.h"
#include "database/Types.h"
#include "engine/platform/Compression.h"
#include "services/saves/Scrambler.h"

namespace GameDatabase {
namespace {

using Common::ByteReader;
using Common::Bytes;

constexpr std::uint32_t Magic = 0xDA7ABA5E; // the oldest archives begin without it
constexpr std::size_t HeaderLimit = 64 * 1024;
constexpr std::size_t ContentLimit = 512 * 1024 * 1024;

enum Tag : std::uint8_t { Record = 1, Image = 2, Localization = 3, Wav = 4, Ogg = 5 };

// A length beyond the end belongs to a file that was cut off; nothing is left then.
std::string ReadData(ByteReader& reader) {
    const auto length = static_cast<std::size_t>(std::max(reader.ReadInt(), 0));
    const bool isWhole = length <= reader.Remaining();
    const auto bytes = reader.Read(std::min(length, reader.Remaining()));
    return isWhole ? std::string(bytes.begin(), bytes.end()) : std::string();
}

} // namespace

ArchiveSource::ArchiveSource(std::filesystem::path file) : _file(std::move(file)) {
    Unpack(HeaderLimit, _header);
    if (!IsSafeId(_header.Id)) throw DatabaseException("A mod's id cannot be \"" + _header.Id + '"');
}

Bytes ArchiveSource::Unpack(std::size_t limit, Header& header) const {
    const auto file = ReadWhole(_file);
    std::span<const std::uint8_t> region(reinterpret_cast<const std::uint8_t*>(file.data()), file.size());
    const bool isNew = region.size() > sizeof Magic && ByteReader(region).ReadUint() == Magic;
    if (isNew) region = region.subspan(sizeof Magic);

    auto bytes = Engine::Decompress(Services::Scrambler::DecryptArchive(region), limit);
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
    ByteReader reader(bytes);
    const auto readMedia = [&] {
        return MediaFile{[data = std::make_shared<std::string>(ReadData(reader))] { return *data; }};
    };

    bool hasRecords = false;
    while (reader.Remaining() > 0) {
        const auto tag = reader.ReadByte();
        if (tag == Tag::Record) {
            const auto text = ReadData(reader);
            try {
                receiver.LoadJson("", text);
                hasRecords = true;
            } catch (const std::exception& error) {
                Common::EngineLog().LogException(error);
            }
        } else if (tag >= Tag::Image && tag <= Tag::Ogg) {
            const auto name = ReadData(reader);
            if (tag == Tag::Image)
                receiver.LoadImage(name, readMedia());
            else if (tag == Tag::Localization)
                receiver.LoadLocalization(name, ReadData(reader));
            else
                receiver.LoadAudioClip(name, readMedia());
        }
    }
    if (!hasRecords) throw DatabaseException("Invalid database - " + _header.Name);
}

void ArchiveSource::UpdateItem(const std::string&, const std::string&) const {
    throw DatabaseException("FileDatabaseStorage.UpdateItem is not supported");
}

} // namespace GameDatabase
