/*
 * Converts placed components to and from bytes, a packed 64-bit number and database records. Both
 * byte forms start with the number of the ComponentInfo, in 8 or 4 bytes, followed by the same six
 * bytes for the place. Writer and reader have to agree on order and width, since nothing in the
 * data marks the fields.
 */
#include "constructor/components/IntegratedComponent.h"

namespace Constructor {
namespace {

// The order must match ReadPlace. The cast keeps the low byte, so -1 is written as 255.
void WritePlace(Common::ByteWriter& writer, const IntegratedComponent& component) {
    for (const int value : {component.X, component.Y, component.BarrelId, component.KeyBinding, component.Behaviour})
        writer.WriteByte(static_cast<std::uint8_t>(value));
    writer.WriteBool(component.Locked);
}

IntegratedComponent ReadPlace(Common::ByteReader& reader, ComponentInfo info) {
    IntegratedComponent component{.Info = info};
    // Signed reading turns 255 back into -1; a 200 would come back as -56.
    for (auto* value : {&component.X, &component.Y, &component.BarrelId, &component.KeyBinding, &component.Behaviour})
        *value = reader.ReadSbyte();
    component.Locked = reader.ReadBool();
    return component;
}

} // namespace

Common::Bytes IntegratedComponent::Serialize() const {
    Common::ByteWriter writer;
    writer.WriteLong(Info.SerializeToInt64());
    WritePlace(writer, *this);
    return writer.Take();
}

Common::Bytes IntegratedComponent::SerializeObsolete() const {
    Common::ByteWriter writer;
    writer.WriteInt(Info.SerializeToInt32Obsolete());
    WritePlace(writer, *this);
    return writer.Take();
}

IntegratedComponent IntegratedComponent::Deserialize(const GameDatabase::Database& database,
                                                     std::span<const std::uint8_t> bytes) {
    Common::ByteReader reader(bytes);
    // Read into a variable first, because the place follows these 8 bytes in the stream.
    const auto info = ComponentInfo::FromInt64(database, reader.ReadLong());
    return ReadPlace(reader, info);
}

IntegratedComponent IntegratedComponent::DeserializeObsolete(const GameDatabase::Database& database,
                                                             std::span<const std::uint8_t> bytes) {
    Common::ByteReader reader(bytes);
    const auto info = ComponentInfo::FromInt32Obsolete(database, reader.ReadInt());
    return ReadPlace(reader, info);
}

// From the top: the info's number from bit 33 up, then X, Y, BarrelId and KeyBinding with 8 bits
// each, and Locked in bit 0. That leaves 31 bits for the info's number.
std::int64_t IntegratedComponent::SerializeToInt64Obsolete() const {
    auto value = static_cast<std::uint64_t>(Info.SerializeToInt32Obsolete());
    // Without the cast to an unsigned byte, a part of -1 would set all the higher bits and wipe
    // out what was packed before it.
    for (const int part : {X, Y, BarrelId, KeyBinding}) value = value << 8 | static_cast<std::uint8_t>(part);
    return static_cast<std::int64_t>(value << 1 | Locked);
}

IntegratedComponent IntegratedComponent::DeserializeFromInt64Obsolete(const GameDatabase::Database& database,
                                                                      std::int64_t value) {
    // The narrowing cast keeps 8 bits and restores the sign, so a BarrelId of -1 survives. The
    // first bits used below mirror the shifts in SerializeToInt64Obsolete.
    const auto part = [&](int firstBit) { return static_cast<std::int8_t>(value >> firstBit); };
    return {.Info = ComponentInfo::FromInt32Obsolete(database, static_cast<std::int32_t>(value >> 33)),
            .X = part(25),
            .Y = part(17),
            .BarrelId = part(9),
            .KeyBinding = part(1),
            .Behaviour = 0,
            .Locked = (value & 1) != 0};
}

// The upgrade level starts at 0, and the component is locked until the caller decides otherwise.
IntegratedComponent IntegratedComponent::FromDatabase(const GameDatabase::InstalledComponent& installed) {
    return {.Info = {installed.Component, installed.Modification, installed.Quality},
            .X = installed.X,
            .Y = installed.Y,
            .BarrelId = installed.BarrelId,
            .KeyBinding = installed.KeyBinding,
            .Behaviour = installed.Behaviour,
            .Locked = true};
}

// Level and Locked are not handed over, so a round trip through FromDatabase resets them. The
// pointers are never null, as the empty records stand in.
GameDatabase::InstalledComponent IntegratedComponent::ToDatabase() const {
    return {.Component = &Info.Data(),
            .Modification = &Info.ModificationType(),
            .Quality = Info.ModificationQuality(),
            .X = X,
            .Y = Y,
            .BarrelId = BarrelId,
            .Behaviour = Behaviour,
            .KeyBinding = KeyBinding};
}

// Makes a new object for each record, so the result shares nothing with an earlier call.
SharedComponents FromDatabase(const GameDatabase::List<GameDatabase::InstalledComponent>& components, bool locked) {
    SharedComponents shared;
    shared.reserve(components.size());
    for (const auto& installed : components) {
        shared.push_back(std::make_shared<IntegratedComponent>(IntegratedComponent::FromDatabase(installed)));
        // Replaces the lock that the single-record FromDatabase has set.
        shared.back()->Locked = locked;
    }
    return shared;
}

std::vector<GameDatabase::InstalledComponent> ToDatabase(const ComponentCollection& components) {
    std::vector<GameDatabase::InstalledComponent> installed;
    installed.reserve(components.Count());
    for (const auto& component : components) installed.push_back(component->ToDatabase());
    return installed;
}

} // namespace Constructor
