#include "session/Serializer.h"

#include "common/Trace.h"
#include "session/legacy/FirstModel.h"
#include "session/legacy/keyed/KeyedSections.h"
#include "session/model/Coding.h"

namespace Session {
namespace {

constexpr std::uint32_t Magic = 0x5AFE5AFE;
constexpr std::int32_t Format = 1;
constexpr std::uint32_t EndMarker = 0xDEADC0DE;

// How many sections the games of each version have, the first version's first. Those are of `Legacy::FirstModel`.
constexpr std::size_t SectionCounts[] = {19, 19, 20};
constexpr std::int32_t NewestVersion = std::size(SectionCounts);
static_assert(SectionCounts[NewestVersion - 1] == Model::SaveGameData::Fields::Count,
              "Games with another number of sections need a version of their own.");

std::unique_ptr<Model::SaveGameData> ReadModel(Common::ByteReader& bytes, int version) {
    if (version < 1 || version > NewestVersion) return nullptr;
    SessionDataReader source(bytes);
    auto model = std::make_unique<Model::SaveGameData>();
    Model::Reader reader(source, model.get());
    if (version == 1) {
        Legacy::FirstModel old(*model);
        old.Read(reader);
        old.Upgrade();
    } else {
        reader.Read(*model, SectionCounts[version - 1]);
    }
    return model;
}

} // namespace

Common::Bytes Serialize(const Model::SaveGameData& model) {
    Common::ByteWriter bytes;
    bytes.WriteUint(Magic);
    bytes.WriteInt(Format);
    bytes.WriteInt(NewestVersion << 16); // the low half counts changes that old readers don't notice
    SessionDataWriter target(bytes);
    Model::Writer(target).Write(model);
    target.Finish();
    bytes.WriteUint(EndMarker);
    return bytes.Take();
}

std::unique_ptr<Model::SaveGameData> Deserialize(std::span<const std::uint8_t> bytes,
                                                 const GameDatabase::Database& database) {
    try {
        Common::ByteReader reader(bytes);
        if (reader.ReadUint() != Magic) return Legacy::ReadKeyedSections(bytes, database);
        if (const auto format = reader.ReadInt(); format != Format) {
            Common::Trace::LogError("SessionSerializer: savegame format is not supported - " + std::to_string(format));
            return nullptr;
        }
        auto model = ReadModel(reader, reader.ReadInt() >> 16);
        if (reader.ReadUint() == EndMarker && model) return model;
        Common::Trace::LogError("SessionSerializer: EoF marker was not found");
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
    return nullptr;
}

} // namespace Session
