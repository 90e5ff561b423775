#pragma once

#include "common/containers/ObservableCollection.h"
#include "common/streams/ByteStream.h"
#include "constructor/components/ComponentInfo.h"
#include "database/records/Builds.h"

#include <memory>

namespace Constructor {

// A component in its place on a ship or satellite.
struct IntegratedComponent {
    ComponentInfo Info;
    int X = 0; // the cell under its upper left corner
    int Y = 0;
    int BarrelId = -1;   // the weapon mount that it feeds; -1: none
    int KeyBinding = 0;  // below 0: works by itself
    int Behaviour = 0;   // of a drone bay's drones
    bool Locked = false; // the player cannot take it off

    // Earlier saved games. All forms keep the low byte of each number, so that -1 survives and 200 does not.
    Common::Bytes Serialize() const;               // 14 bytes
    Common::Bytes SerializeObsolete() const;       // 10 bytes, without the level
    std::int64_t SerializeToInt64Obsolete() const; // without level and behaviour
    static IntegratedComponent Deserialize(const GameDatabase::Database& database, std::span<const std::uint8_t> bytes);
    static IntegratedComponent DeserializeObsolete(const GameDatabase::Database& database,
                                                   std::span<const std::uint8_t> bytes);
    static IntegratedComponent DeserializeFromInt64Obsolete(const GameDatabase::Database& database, std::int64_t value);

    static IntegratedComponent FromDatabase(const GameDatabase::InstalledComponent& installed);
    GameDatabase::InstalledComponent ToDatabase() const;
};

// Copies of a ship share the components themselves: a key that is bound on one is bound on all.
using SharedComponent = std::shared_ptr<IntegratedComponent>;
using SharedComponents = std::vector<SharedComponent>;
using ComponentCollection = Common::ObservableCollection<SharedComponent>;

SharedComponents FromDatabase(const GameDatabase::List<GameDatabase::InstalledComponent>& components, bool locked);
std::vector<GameDatabase::InstalledComponent> ToDatabase(const ComponentCollection& components);

} // namespace Constructor
