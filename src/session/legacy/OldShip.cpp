#include "session/legacy/OldShip.h"

#include "database/Database.h"
#include "database/LegacyNames.h"
#include "database/records/Ships.h"
#include "session/model/ShipInfo.h"

#include <charconv>

namespace Session::Legacy {
namespace {

using Common::ByteReader;
using Common::ByteWriter;
using Constructor::IntegratedComponent;
using GameDatabase::Database;
using Components = std::vector<IntegratedComponent>;

void WriteComponents(ByteWriter& writer, const Components& components, OldShipVersion version) {
    writer.WriteList(components, [&](ByteWriter&, const IntegratedComponent& component) {
        switch (version) {
        case OldShipVersion::PackedComponents: return writer.WriteLong(component.SerializeToInt64Obsolete());
        case OldShipVersion::ShortComponents: return writer.WriteByteArray(component.SerializeObsolete());
        case OldShipVersion::FullComponents: return writer.WriteByteArray(component.Serialize());
        }
    });
}

Components ReadComponents(ByteReader& reader, const Database& database, OldShipVersion version) {
    return reader.ReadList([&](ByteReader&) {
        if (version == OldShipVersion::PackedComponents)
            return IntegratedComponent::DeserializeFromInt64Obsolete(database, reader.ReadLong());
        const auto bytes = reader.ReadByteArray();
        return version == OldShipVersion::ShortComponents ? IntegratedComponent::DeserializeObsolete(database, bytes)
                                                          : IntegratedComponent::Deserialize(database, bytes);
    });
}

void WriteSatellite(ByteWriter& writer, const OldSatellite& satellite, OldShipVersion version) {
    writer.WriteString(satellite.Id);
    WriteComponents(writer, satellite.Components, version);
}

OldSatellite ReadSatellite(ByteReader& reader, const Database& database, OldShipVersion version) {
    auto id = reader.ReadString();
    return {std::move(id), ReadComponents(reader, database, version)};
}

int ToId(const std::string& text, const GameDatabase::LegacyNames& names) {
    int id = 0;
    const auto* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, id);
    return result.ec == std::errc() && result.ptr == end ? id : names.GetId(text);
}

Constructor::SharedComponents Share(const Components& components) {
    Constructor::SharedComponents shared;
    for (const auto& component : components) shared.push_back(std::make_shared<IntegratedComponent>(component));
    return shared;
}

std::shared_ptr<Constructor::CommonSatellite> ToSatellite(const OldSatellite& old, const Database& database) {
    if (old.Id.empty()) return nullptr;
    const auto* satellite = database.Find<GameDatabase::Satellite>(ToId(old.Id, GameDatabase::LegacySatelliteNames));
    return satellite ? std::make_shared<Constructor::CommonSatellite>(*satellite, Share(old.Components)) : nullptr;
}

} // namespace

void OldShip::Write(ByteWriter& writer, OldShipVersion version) const {
    writer.WriteString(Id);
    writer.WriteString(Name);
    writer.WriteLong(Experience);
    WriteComponents(writer, Components, version);
    writer.WriteList(Modifications, &ByteWriter::WriteLong);
    WriteSatellite(writer, FirstSatellite, version);
    WriteSatellite(writer, SecondSatellite, version);
}

OldShip OldShip::Read(ByteReader& reader, const Database& database, OldShipVersion version) {
    OldShip ship;
    ship.Id = reader.ReadString();
    ship.Name = reader.ReadString();
    ship.Experience = reader.ReadLong();
    ship.Components = ReadComponents(reader, database, version);
    ship.Modifications = reader.ReadList(&ByteReader::ReadLong);
    ship.FirstSatellite = ReadSatellite(reader, database, version);
    ship.SecondSatellite = ReadSatellite(reader, database, version);
    return ship;
}

std::shared_ptr<Constructor::CommonShip> OldShip::ToShip(const Database& database) const {
    const Model::ShipInfo bare{.Id = ToId(Id, GameDatabase::LegacyShipNames),
                               .Name = Name,
                               .ColorScheme = Constructor::ShipColorScheme().Value(),
                               .Experience = Experience,
                               .Modifications = Modifications};
    auto ship = bare.ToShip(database);
    if (!ship) return nullptr;
    ship->Components.Assign(Share(Components));
    ship->SetFirstSatellite(ToSatellite(FirstSatellite, database));
    ship->SetSecondSatellite(ToSatellite(SecondSatellite, database));
    ship->SetDataChanged(false);
    return ship;
}

} // namespace Session::Legacy
