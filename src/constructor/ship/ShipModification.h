#pragma once

#include "common/math/Random.h"
#include "common/values/Price.h"
#include "common/values/ResourceIds.h"
#include "constructor/stats/ShipBaseStats.h"
#include "database/records/Settings.h"

namespace Services {
class Localization;
}

namespace GameDatabase {
class Database;
}

namespace Constructor {

class ShipModel;

enum class ModificationType {
    Empty = -1,
    AutoTargeting,
    HeatDefense,
    KineticDefense,
    EnergyDefense,
    ExtraBlueCells, // no longer made
    LightWeight,
    Infected,
    UnlimitedRespawn, // no longer made
    WeaponClass,
    SatelliteSize,
    EnergyRechargeCooldown,
    ShieldRechargeCooldown
};

ModificationType ToModificationType(GameDatabase::ShipPerkType perk);

// A change to a hull that stays with the ship. Without a type it is a slot that waits for one.
class ShipModification {
public:
    ShipModification() = default;

    ModificationType Type() const { return _type; }
    int Seed() const { return _seed; }
    std::string GetDescription(const Services::Localization& localization) const;
    void Apply(ShipBaseStats& stats) const;

    std::int64_t Serialize() const { return std::int64_t(_type) << 32 | static_cast<std::uint32_t>(_seed); }
    bool operator==(const ShipModification&) const = default;

private:
    friend class ModificationFactory;

    ModificationType _type = ModificationType::Empty;
    int _seed = 0;
    const GameDatabase::ShipModSettings* _settings = nullptr; // as they were when it was made; none for an empty slot
    const GameDatabase::Device* _device = nullptr;            // what an infection grows
};

class ModificationFactory {
public:
    explicit ModificationFactory(const GameDatabase::Database& database) : _database(database) {}

    // A negative seed stands for a random one. Fails for `UnlimitedRespawn` and unknown types.
    ShipModification Create(ModificationType type, int seed = -1);
    // From a saved game. What can't be made any more is logged and leaves an empty slot, so that the ship isn't lost.
    ShipModification Deserialize(std::int64_t value);
    std::vector<ShipModification> AvailableMods(); // what a shipyard offers

    static constexpr int InfectionDevice = 18;

private:
    const GameDatabase::Database& _database;
    Common::Random _random;
};

bool IsSuitable(ModificationType type, const ShipModel& model);
bool HasModification(const ShipModel& model, ModificationType type);
bool AllowMultiple(ModificationType type);
Common::Price GetInstallPrice(ModificationType type);
Common::SpriteId GetIconId(ModificationType type);
Common::Color GetColor(ModificationType type);

// Up to `count` different ones that suit the ship.
std::vector<ShipModification> CreateRandomModifications(const ShipModel& model, int count, Common::Random& random,
                                                        ModificationFactory& factory);

} // namespace Constructor
