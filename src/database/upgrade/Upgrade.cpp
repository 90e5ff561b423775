#include "database/upgrade/Upgrade.h"

#include "common/Trace.h"
#include "database/schema/Field.h"
#include "database/upgrade/OldRecords.h"

namespace GameDatabase {
namespace {

// A nested record; none when it is left out.
const Json* Part(const Json& record, const char* key) {
    const auto part = record.find(key);
    return part == record.end() || part->is_null() ? nullptr : &*part;
}

Json& MakePart(Json& record, const char* key) {
    auto& part = record[key];
    if (part.is_null()) part = Json::object();
    return part;
}

// As records read it. Without an object it is the default.
template <class T> T Read(const Json* object, const Field& field) {
    Reader reader(object, nullptr);
    return field;
}

template <class T> T Read(const RawRecord& record, const Field& field) {
    Reader reader(&record.Object, nullptr, &record.FileName);
    return field;
}

// Complaints name the record's file.
template <class Upgrade> void UpgradeAll(OldRecords& records, ItemType type, Upgrade upgrade) {
    for (auto& record : records.Of(type)) {
        Reader reader(nullptr, nullptr, &record.FileName);
        upgrade(record.Object);
    }
}

// --- 1.1: hulls say what they are in several ways; turrets turn by an angle of their own

int AutoAimingArc(int platformType) {
    switch (platformType) {
    case 1: return 360;
    case 2: return 80;
    case 3: return 20;
    default: return 0;
    }
}

void UpgradeTurret(Json& owner, const char* key) {
    const auto platformType = Read<int>(&owner, Field(key));
    if (platformType >= 1) owner["AutoAimingArc"] = AutoAimingArc(platformType);
}

void UpgradeBarrels(Json& hull) {
    const auto barrels = hull.find("Barrels");
    if (barrels == hull.end() || !barrels->is_array()) return;
    for (auto& barrel : *barrels)
        if (barrel.is_object()) UpgradeTurret(barrel, "PlatformType");
}

void UpgradeFaction(Json& faction) {
    if (Read<bool>(&faction, Field("Hidden")))
        for (const auto* key : {"NoTerritories", "NoWanderingShips", "HideFromMerchants", "HideResearchTree"})
            faction[key] = true;
    if (Read<bool>(&faction, Field("Hostile"))) faction["NoMissions"] = true;
}

void UpgradeEngine(Json& ship) {
    const auto size = Read<float>(&ship, Field("EngineSize"));
    if (size <= 0) return;
    if (const auto* engines = Part(ship, "Engines"); engines && !engines->is_array()) Fail("\"Engines\" is no list");
    const Json engine = {{"Position", ship["EnginePosition"]}, {"Size", size}};
    ship["Engines"].push_back(engine);
}

void UpgradeCategory(Json& ship) {
    switch (Read<int>(&ship, Field("ShipCategory"))) {
    case 1: ship["ShipRarity"] = ShipRarity::Rare; break;
    case 2: ship["ShipType"] = ShipType::Flagship; break;
    case 3: ship["ShipType"] = ShipType::Special; break;
    case 4:
        ship["ShipType"] = ShipType::Starbase;
        ship["SizeClass"] = SizeClass::Starbase;
        break;
    case 5: ship["ShipRarity"] = ShipRarity::Hidden; break;
    case 6: ship["ShipType"] = ShipType::Drone; break;
    }
}

void UpgradeFeatures(Json& ship) {
    auto features = Json::object();
    for (const auto& [oldKey, key] : {std::pair("EnergyResistance", "EnergyResistance"),
                                      {"KineticResistance", "KineticResistance"},
                                      {"HeatResistance", "HeatResistance"},
                                      {"BaseWeightModifier", "ShipWeightBonus"}})
        if (const auto value = Read<float>(&ship, Field(oldKey)); value != 0) features[key] = value;
    if (Read<bool>(&ship, Field("Regeneration"))) features["Regeneration"] = true;
    if (const auto* devices = Part(ship, "BuiltinDevices"); devices && !devices->empty())
        features["BuiltinDevices"] = *devices;
    if (!features.empty()) ship["Features"] = std::move(features);
}

void UpgradeBuild(Json& build) {
    if (Read<int>(&build, Field("BuildFaction")) < 0) build["BuildFaction"] = 0;
}

void UpgradeTo1_1(OldRecords& records) {
    UpgradeAll(records, ItemType::Ship, UpgradeBarrels);
    UpgradeAll(records, ItemType::Satellite, UpgradeBarrels);
    UpgradeAll(records, ItemType::ComponentStats, [](Json& stats) { UpgradeTurret(stats, "AlterWeaponPlatform"); });
    UpgradeAll(records, ItemType::Faction, UpgradeFaction);
    UpgradeAll(records, ItemType::Ship, UpgradeEngine);
    UpgradeAll(records, ItemType::Ship, UpgradeCategory);
    UpgradeAll(records, ItemType::Ship, UpgradeFeatures);
    UpgradeAll(records, ItemType::ShipBuild, UpgradeBuild);
}

// --- 1.2: what a new player owns is loot

void UpgradeTo1_2(OldRecords& records) {
    auto items = Json::array();
    const auto add = [&](LootItemType type, int id, int amount) {
        items.push_back({{"Loot", {{"Type", type}, {"ItemId", id}, {"MinAmount", amount}, {"MaxAmount", amount}}}});
    };
    const auto addKnown = [&](ItemType kind, LootItemType type, int id, int amount) {
        for (const auto& record : records.Of(kind))
            if (record.Id == id) return add(type, id, amount);
    };
    add(LootItemType::Stars, 0, 20);
    add(LootItemType::Money, 0, 100);
    for (const auto& [id, amount] : {std::pair(9, 5), {67, 5}, {78, 3}, {110, 1}, {114, 1}})
        addKnown(ItemType::Component, LootItemType::Component, id, amount);
    for (const int id : {3, 6}) addKnown(ItemType::Satellite, LootItemType::Satellite, id, 1);

    unsigned lastId = 0;
    for (const auto& loot : records.Of(ItemType::Loot)) lastId = std::max<int>(lastId, loot.Id);
    auto& loot = records.Add(ItemType::Loot, static_cast<int>(lastId + 1)); // may wrap round, not overflow
    loot.Object["Loot"] = {{"Type", LootItemType::AllItems}, {"Items", std::move(items)}};

    // A mod without these settings has the built-in ones.
    if (auto* galaxy = records.Settings(ItemType::GalaxySettings)) galaxy->Object["StartingInvenory"] = loot.Id;
}

// --- 1.3: builds say who may fly them

void UpgradeTo1_3(OldRecords& records) {
    UpgradeAll(records, ItemType::GalaxySettings,
               [](Json& galaxy) { galaxy["StartingInventory"] = Read<int>(&galaxy, Field("StartingInvenory")); });

    const auto ships = records.ById(ItemType::Ship);
    UpgradeAll(records, ItemType::ShipBuild, [&](Json& build) {
        const bool isAvailable = !Read<bool>(&build, Field("NotAvailableInGame"));
        const auto ship = ships.find(Read<int>(&build, Field("ShipId")));
        build["AvailableForEnemy"] = isAvailable && ship != ships.end() &&
                                     Read<ShipRarity>(*ship->second, Field("ShipRarity")) != ShipRarity::Unique;
        build["AvailableForPlayer"] =
            isAvailable && Read<DifficultyClass>(&build, Field("DifficultyClass")) == DifficultyClass::Default;
    });
}

// --- 1.5: battles have rules

void UpgradeTo1_5(OldRecords& records) {
    records.Add(ItemType::CombatRules, 1);
    records.MakeSettings(ItemType::CombatSettings).Object["DefaultCombatRules"] = 1;
}

// --- 1.6: how a bullet moves is up to its controller

void UpgradeBullet(Json& ammunition) {
    const auto* body = Part(ammunition, "Body");
    const auto type = Read<BulletTypeObsolete>(body, Field("Type"));
    if (type == BulletTypeObsolete::Projectile) return;

    if (Read<int>(Part(ammunition, "Controller"), Field("Type")) != 0)
        Fail("Ammunition.Controller field can not be used when obsolete BulletBody.Type field is used in the "
             "Ammunition.Body");
    if (Read<float>(body, Field("ParentVelocityEffect", 1)) != 1 || Read<bool>(body, Field("AttachedToParent")) ||
        Read<int>(body, Field("AiBulletBehavior")) != 0)
        Fail("BulletBody.AttachedToParent, BulletBody.ParentVelocityEffect, and BulletBody.AiBulletBehavior fields can "
             "not be used when obsolete BulletBody.Type field is used");

    auto& controller = MakePart(ammunition, "Controller");
    auto& newBody = ammunition["Body"];
    switch (type) {
    case BulletTypeObsolete::Homing:
        newBody["AiBulletBehavior"] = AiBulletBehavior::Homing;
        controller["Type"] = BulletControllerType::Homing;
        controller["StartingVelocityModifier"] = 0.1;
        break;
    case BulletTypeObsolete::Static: newBody["ParentVelocityEffect"] = 0; break;
    case BulletTypeObsolete::Continuous:
        newBody["AiBulletBehavior"] = AiBulletBehavior::Beam;
        newBody["AttachedToParent"] = true;
        controller["Type"] = BulletControllerType::Beam;
        break;
    case BulletTypeObsolete::Magnetic:
        newBody["AiBulletBehavior"] = AiBulletBehavior::Homing;
        controller["Type"] = BulletControllerType::Homing;
        controller["IgnoreRotation"] = true;
        break;
    default: Fail("Unknown BulletBody.Type " + std::to_string(static_cast<int>(type)));
    }
}

void UpgradeTo1_6(OldRecords& records) {
    for (auto& record : records.Of(ItemType::Ammunition)) {
        try {
            UpgradeBullet(record.Object);
        } catch (const DatabaseException& error) {
            throw DatabaseException("Failed to upgrade ammunition " + std::to_string(record.Id) + " in " +
                                    record.FileName + ": " + error.what());
        }
    }
}

// --- 1.7: components that exclude each other share a tag

// What a device of the class excludes; empty: nothing. Newer classes never did.
std::string_view TagOf(DeviceClass type) {
    static constexpr std::string_view tags[] = {"Accelerator",      "Decoy",         "EnergyShield", "Ghost",
                                                "GravityGenerator", "EnergyShield",  "PointDefense", "RepairBot",
                                                "Detonator",        "Stealth",       "Teleporter",   "Brake",
                                                "Stealth",          "Fortification", "ToxicWaste",   "WormTail"};
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(tags) ? tags[index] : "";
}

void UpgradeTo1_7(OldRecords& records) {
    std::vector<std::pair<std::string, int>> tags; // names with the number of components that one ship may have
    const auto devices = records.ById(ItemType::Device);
    for (auto& record : records.Of(ItemType::Component)) {
        Reader reader(nullptr, nullptr, &record.FileName);
        auto& component = record.Object;
        const auto* restrictions = Part(component, "Restrictions");
        auto name = Read<std::string>(restrictions, Field("UniqueComponentTag"));
        if (const auto id = Read<int>(&component, Field("DeviceId")); name.empty() && id != 0) {
            const auto device = devices.find(id);
            if (device == devices.end())
                Common::Trace::LogError("Unknown device ID " + std::to_string(id) + " in " + record.FileName);
            else
                name = TagOf(Read<DeviceClass>(*device->second, Field("DeviceClass")));
        }
        if (name.empty()) continue;

        const int amount = std::max(Read<int>(restrictions, Field("MaxComponentAmount")), 1);
        auto tag = std::ranges::find(tags, name, &std::pair<std::string, int>::first);
        if (tag == tags.end()) tag = tags.emplace(tag, name, amount);
        tag->second = std::max(tag->second, amount);
        MakePart(component, "Restrictions")["ComponentGroupTag"] = tag - tags.begin() + 1;
    }

    int id = 0;
    for (const auto& [name, amount] : tags)
        records.Add(ItemType::ComponentGroupTag, ++id).Object["MaxInstallableComponents"] = amount;
}

} // namespace

void Upgrade(const Source& source, const std::filesystem::path& modifications, Registry& result) {
    auto version = source.Version();
    if (version.Major == 0) version = {1, 0}; // the settings don't say
    if (version.Major != 1 || version.Minor < 0 || version > CurrentVersion)
        throw DatabaseException("invalid database version: " + std::to_string(version.Major) + "." +
                                std::to_string(version.Minor));

    OldRecords records(result);
    source.LoadContent(records);

    const std::function<void(OldRecords&)> steps[] = {
        UpgradeTo1_1,
        UpgradeTo1_2,
        UpgradeTo1_3,
        [&](OldRecords& old) { // modifications have a new form: a mod's own give way to the game's
            old.Of(ItemType::ComponentMod).clear();
            BuiltInSource(modifications).LoadContent(old);
        },
        UpgradeTo1_5,
        UpgradeTo1_6,
        UpgradeTo1_7,
    };
    for (int minor = version.Minor; minor < CurrentVersion.Minor; ++minor) {
        Common::Trace::LogWarning("Database migration: v1." + std::to_string(minor) + " -> v1." +
                                  std::to_string(minor + 1));
        steps[minor](records);
    }

    auto& settings = records.MakeSettings(ItemType::DatabaseSettings).Object;
    settings["DatabaseVersion"] = CurrentVersion.Major;
    settings["DatabaseVersionMinor"] = CurrentVersion.Minor;
    records.HandOn();
}

} // namespace GameDatabase
