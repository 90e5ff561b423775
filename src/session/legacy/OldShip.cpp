/*
 * Reads and writes ships in three older layouts, which differ only in how a component is encoded,
 * and converts them to today's forms. ToShipInfo gives the form for saving and ToShip a ship to
 * play with. Both start from WithoutEquipment and add components and satellites in their own way.
 * Text ids become numbers only in these conversions, so Read followed by Write keeps them as they
 * were.
 */
#include "session/legacy/OldShip.h"

#include "database/Database.h"
#include "database/LegacyNames.h"
#include "database/records/Ships.h"

#include <charconv>
#include <string_view>

namespace Session::Legacy {
namespace {

using Common::ByteReader;
using Common::ByteWriter;
using Constructor::IntegratedComponent;
using GameDatabase::Database;
using Components = std::vector<IntegratedComponent>;

// The version is not written along with the components. Whoever reads them has to pass the same
// one.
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
        // The two later layouts both store a component as a byte array and differ only in what is
        // inside, while the packed one is a bare 64-bit number.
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
    // The id comes before the components in the data, so it is read in a statement of its own.
    auto id = reader.ReadString();
    return {std::move(id), ReadComponents(reader, database, version)};
}

// A number may have a sign, and blanks around it. Any other text is a name.
int ToId(const std::string& text, const GameDatabase::LegacyNames& names) {
    constexpr auto Blanks = " \t\n\v\f\r";
    std::string_view number = text;
    // If the text is all blanks, nothing is found and npos + 1 wraps to 0, which leaves the number
    // empty.
    number = number.substr(0, number.find_last_not_of(Blanks) + 1);
    if (!number.empty()) number.remove_prefix(number.find_first_not_of(Blanks));
    // from_chars takes a minus but no plus, so a plus is removed. In "+-5" it stays, as otherwise
    // the text would pass for -5.
    if (number.starts_with('+') && !number.starts_with("+-")) number.remove_prefix(1);

    int id = 0;
    const auto* end = number.data() + number.size();
    const auto result = std::from_chars(number.data(), end, id);
    // The whole text must be used up: " +12 " gives 12, while "12a", an empty text and a number
    // too large for an int are looked up as names, with their blanks still on.
    return result.ec == std::errc() && result.ptr == end ? id : names.GetId(text);
}

// Each component is copied, so later changes to the ship's own components don't reach the old
// ship.
Constructor::SharedComponents Share(const Components& components) {
    Constructor::SharedComponents shared;
    for (const auto& component : components) shared.push_back(std::make_shared<IntegratedComponent>(component));
    return shared;
}

const GameDatabase::Satellite* FindSatellite(const OldSatellite& old, const Database& database) {
    // Without this check the empty id would be looked up as a name.
    if (old.Id.empty()) return nullptr;
    return database.Find<GameDatabase::Satellite>(ToId(old.Id, GameDatabase::LegacySatelliteNames));
}

std::shared_ptr<Constructor::CommonSatellite> ToSatellite(const OldSatellite& old, const Database& database) {
    const auto* satellite = FindSatellite(old, database);
    return satellite ? std::make_shared<Constructor::CommonSatellite>(*satellite, Share(old.Components)) : nullptr;
}

// Components and satellites are left at their defaults for the caller to fill in. The old layouts
// have no paint, so the ship gets the default colour scheme.
Model::ShipInfo WithoutEquipment(const OldShip& ship) {
    return {.Id = ToId(ship.Id, GameDatabase::LegacyShipNames),
            .Name = ship.Name,
            .ColorScheme = Constructor::ShipColorScheme().Value(),
            .Experience = ship.Experience,
            .Modifications = ship.Modifications};
}

// Ships of these versions keep a modification's id in a signed byte.
std::vector<Model::ShipComponentInfo> Store(const Components& components) {
    std::vector<Model::ShipComponentInfo> stored;
    for (const auto& component : components) {
        auto& info = stored.emplace_back(Model::ShipComponentInfo::From(component));
        // Ids up to 127 stay as they are; from 128 on the cast makes them negative, so 200 becomes
        // -56.
        info.Modification = static_cast<std::int8_t>(info.Modification);
    }
    return stored;
}

Model::SatelliteInfo Store(const OldSatellite& old, const Database& database) {
    const auto* satellite = FindSatellite(old, database);
    // An empty place and a satellite that the database no longer has both give the default info.
    // The components of a lost satellite go with it.
    if (!satellite) return {};
    return {.Id = satellite->Id.Value, .Components = Store(old.Components)};
}

} // namespace

// Read takes the fields in this same order, and nothing in the data marks where one begins. A
// change here needs the same change there.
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

Model::ShipInfo OldShip::ToShipInfo(const Database& database) const {
    auto info = WithoutEquipment(*this);
    // Inside the members, Components is the ship's own field, which hides the alias of that name
    // above.
    info.Components = Store(Components);
    info.Satellite1 = Store(FirstSatellite, database);
    info.Satellite2 = Store(SecondSatellite, database);
    return info;
}

std::shared_ptr<Constructor::CommonShip> OldShip::ToShip(const Database& database) const {
    // The hull is made bare first, and without one there is nothing to equip. The components are
    // then handed over directly, without the change that Store makes to their modifications.
    auto ship = WithoutEquipment(*this).ToShip(database);
    if (!ship) return nullptr;
    ship->Components.Assign(Share(Components));
    ship->SetFirstSatellite(ToSatellite(FirstSatellite, database));
    ship->SetSecondSatellite(ToSatellite(SecondSatellite, database));
    // This stays last, so that equipping the ship above doesn't leave it marked as changed.
    ship->SetDataChanged(false);
    return ship;
}

} // namespace Session::Legacy
