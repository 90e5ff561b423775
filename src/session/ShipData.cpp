#include "session/ShipData.h"

#include "database/Database.h"
#include "database/records/Components.h"

namespace Session {
namespace {

using Common::ByteReader;
using Common::ByteWriter;
using Model::ShipComponentInfo;

constexpr std::uint8_t ShipVersion = 1;
constexpr std::uint8_t ComponentsVersion = 2;
constexpr std::uint8_t ModificationsVersion = 1;
constexpr std::uint8_t SatelliteVersion = 1;

[[noreturn]] void FailAtVersion(const std::string& record, int version) {
    throw std::invalid_argument(record + ": Unknown version - " + std::to_string(version));
}

void ReadVersion(ByteReader& reader, const char* record, int expected) {
    if (const int version = reader.ReadByte(); version != expected) FailAtVersion(record, version);
}

void WriteComponent(ByteWriter& writer, const ShipComponentInfo& component) {
    writer.WriteInt(component.Id);
    writer.WriteSbyte(component.Quality);
    writer.WriteSbyte(static_cast<std::int8_t>(component.Modification));
    writer.WriteSbyte(component.UpgradeLevel);
    writer.WriteShort(component.X);
    writer.WriteShort(component.Y);
    writer.WriteSbyte(component.BarrelId);
    writer.WriteSbyte(component.KeyBinding);
    writer.WriteSbyte(component.Behaviour);
    writer.WriteBool(component.Locked);
}

ShipComponentInfo ReadComponent(ByteReader& reader, bool hasShortPlaces) {
    ShipComponentInfo component;
    component.Id = reader.ReadInt();
    component.Quality = reader.ReadSbyte();
    component.Modification = reader.ReadSbyte();
    component.UpgradeLevel = reader.ReadSbyte();
    component.X = hasShortPlaces ? reader.ReadSbyte() : reader.ReadShort();
    component.Y = hasShortPlaces ? reader.ReadSbyte() : reader.ReadShort();
    component.BarrelId = reader.ReadSbyte();
    component.KeyBinding = reader.ReadSbyte();
    component.Behaviour = reader.ReadSbyte();
    component.Locked = reader.ReadByte() == 1;
    return component;
}

void WriteComponents(ByteWriter& writer, const std::vector<ShipComponentInfo>& components) {
    writer.WriteByte(ComponentsVersion);
    writer.WriteList(components, [](ByteWriter& to, const auto& component) { WriteComponent(to, component); });
}

std::vector<ShipComponentInfo> ReadComponents(ByteReader& reader) {
    const int version = reader.ReadByte();
    if (version != 1 && version != ComponentsVersion) FailAtVersion("ShipComponentsData", version);
    return reader.ReadList([&](ByteReader& from) { return ReadComponent(from, version == 1); });
}

void WriteSatellite(ByteWriter& writer, const Model::SatelliteInfo& satellite) {
    writer.WriteByte(SatelliteVersion);
    writer.WriteInt(satellite.Id);
    WriteComponents(writer, satellite.Components);
}

Model::SatelliteInfo ReadSatellite(ByteReader& reader) {
    ReadVersion(reader, "SatelliteData", SatelliteVersion);
    const auto id = reader.ReadInt();
    return {id, ReadComponents(reader)};
}

// The first version kept places in a byte: behind the middle of a large hull they were taken for negative ones.
// Real ones reach no further than the cells that were added before the hull's first.
void RestorePlaces(std::vector<ShipComponentInfo>& components, const GameDatabase::Database& database) {
    for (auto& component : components) {
        const auto* record = database.Find<GameDatabase::Component>(component.Id);
        if (!record) continue;
        for (auto* place : {&component.X, &component.Y})
            if (*place < -record->Layout.Size()) *place += 256;
    }
}

} // namespace

void WriteShipData(ByteWriter& writer, const Model::ShipInfo& ship) {
    writer.WriteByte(ShipVersion);
    writer.WriteInt(ship.Id);
    writer.WriteString(ship.Name);
    writer.WriteLong(ship.ColorScheme);
    writer.WriteLong(ship.Experience);
    WriteComponents(writer, ship.Components);
    writer.WriteByte(ModificationsVersion);
    writer.WriteByteArray(ship.LayoutModifications);
    writer.WriteList(ship.Modifications, &ByteWriter::WriteLong);
    WriteSatellite(writer, ship.Satellite1);
    WriteSatellite(writer, ship.Satellite2);
}

Model::ShipInfo ReadShipData(ByteReader& reader) {
    Model::ShipInfo ship;
    ReadVersion(reader, "ShipData", ShipVersion);
    ship.Id = reader.ReadInt();
    ship.Name = reader.ReadString();
    ship.ColorScheme = reader.ReadLong();
    ship.Experience = reader.ReadLong();
    ship.Components = ReadComponents(reader);
    ReadVersion(reader, "ShipModificationsData", ModificationsVersion);
    ship.LayoutModifications = reader.ReadByteArray();
    ship.Modifications = reader.ReadList(&ByteReader::ReadLong);
    ship.Satellite1 = ReadSatellite(reader);
    ship.Satellite2 = ReadSatellite(reader);
    return ship;
}

std::shared_ptr<Constructor::CommonShip> FromShipData(const GameDatabase::Database& database, Model::ShipInfo ship) {
    for (auto* components : {&ship.Components, &ship.Satellite1.Components, &ship.Satellite2.Components})
        RestorePlaces(*components, database);
    return ship.ToShip(database);
}

} // namespace Session
