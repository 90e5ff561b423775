#include "database/upgrade/OldRecords.h"

#include "database/schema/Field.h"

namespace GameDatabase {
namespace {

// Earlier versions did not know these keys, so whatever stands there was never meant.
const std::pair<ItemType, Json::json_pointer> newKeys[] = {
    {ItemType::Ammunition, "/Body/DetonateWhenDestroyed"_json_pointer},
    {ItemType::Ammunition, "/Controller/Lifetime"_json_pointer},
    {ItemType::Device, "/AmmunitionId"_json_pointer},
    {ItemType::Ship, "/VisualEffects"_json_pointer},
    {ItemType::Technology, "/DoesnPreventUnlocking"_json_pointer},
    {ItemType::ShipSettings, "/ShipExplosionEffect"_json_pointer},
    {ItemType::ShipSettings, "/ShipExplosionSound"_json_pointer},
    {ItemType::ShipSettings, "/DroneExplosionEffect"_json_pointer},
    {ItemType::ShipSettings, "/DroneExplosionSound"_json_pointer},
};

} // namespace

void OldRecords::LoadJson(const std::string& name, const std::string& text) {
    RawRecord record = {ParseJson(text, name), name};
    const auto type = ReadHeader(record);
    if (type == ItemType::WeaponSlots) throw UnknownType(type, name); // nobody knew them
    for (const auto& [kind, key] : newKeys)
        if (kind == type && record.Object.contains(key)) record.Object[key.parent_pointer()].erase(key.back());

    auto& records = _kinds[type];
    if (IsSettings(type)) records.clear(); // the last one counts
    records.push_back(std::move(record));
}

std::unordered_map<int, const RawRecord*> OldRecords::ById(ItemType type) {
    std::unordered_map<int, const RawRecord*> records;
    for (const auto& record : Of(type))
        if (!records.emplace(record.Id, &record).second)
            throw DatabaseException(
                InFile("Duplicate " + ToString(type) + " ID - " + std::to_string(record.Id), record.FileName));
    return records;
}

RawRecord* OldRecords::Settings(ItemType type) {
    auto& records = Of(type);
    return records.empty() ? nullptr : &records.front();
}

RawRecord& OldRecords::MakeSettings(ItemType type) {
    auto* settings = Settings(type);
    return settings ? *settings : Add(type, 0);
}

RawRecord& OldRecords::Add(ItemType type, int id) {
    Json object = {{"ItemType", type}, {"Id", id}};
    return Of(type).emplace_back(RawRecord{std::move(object), ToString(type) + ".json", id});
}

void OldRecords::HandOn() {
    for (auto& [type, records] : _kinds)
        for (auto& record : records) _result.LoadRecord(record.FileName, std::move(record.Object));
}

} // namespace GameDatabase
