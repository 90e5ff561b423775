#include "common/math/Wrap.h"
#include "common/Trace.h"
#include "database/LegacyNames.h"
#include "session/legacy/keyed/Sections.h"
#include "session/legacy/OldShip.h"
#include "session/ShipData.h"

#include <cstdint>

namespace Session::Legacy {
namespace {

using Quantities = ObservableMap<std::int32_t, std::int32_t>; // by id

constexpr int LargestQuantity = 99'999; // an inventory entry with more is dropped
constexpr int ShortCodeScale = 1 << 16; // a component's 32-bit code lacks the level and the unused byte
constexpr int AmountPerStar = 5;

// The first versions had a kind of ship modification that is gone. Its whole packed value is replaced.
constexpr std::uint64_t RetiredModificationType = 4;
constexpr std::int64_t ReplacementModification = 6;

Model::ShipInfo ReadShip(Block& block, const GameDatabase::Database& database) {
    if (block.Version() >= 4) return ReadShipData(block);
    auto ship = OldShip::Read(block, database, static_cast<OldShipVersion>(block.Version())).ToShipInfo(database);
    for (auto& modification : ship.Modifications)
        if (std::uint64_t(modification) >> 32 == RetiredModificationType) modification = ReplacementModification;
    return ship;
}

// The entries of one item add up, negative ones too. Only a positive sum reaches the inventory.
template <class Item, class ReadItem>
void ReadStock(Block& block, ObservableInventory<Item>& inventory, ReadItem readItem) {
    ObservableMap<Item, std::int64_t> sums;
    block.ForEach([&] {
        const Item item = readItem();
        const auto quantity = block.ReadInt();
        if (quantity <= LargestQuantity) sums.SetValue(item, sums.ValueOr(item) + quantity);
    });
    for (const auto& [item, sum] : sums) inventory.Add(item, Common::Wrap(sum));
}

// Versions 1 and 2 have a list of amounts that are paid out in stars, each rounded up.
std::int32_t AddListedStars(Block& block, std::int32_t stars) {
    block.ForEach([&] {
        block.Skip<std::int32_t>(); // what the amount is of
        const auto amount = Common::Wrap(std::int64_t(block.ReadInt()) + AmountPerStar - 1);
        stars = Common::Wrap(std::int64_t(stars) + amount / AmountPerStar);
    });
    return stars;
}

void ReadCurrencies(Block& block, Model::ResourcesData& resources) {
    if (block.Version() == 6) {
        resources.Money = block.ReadLong();
        resources.Stars = block.ReadLong();
        resources.Fuel = block.ReadInt();
    } else {
        resources.Money = block.ReadInt();
        resources.Fuel = block.ReadInt();
        const auto stars = block.ReadInt();
        resources.Stars = block.Version() < 3 ? AddListedStars(block, stars) : stars;
    }
    if (block.Version() >= 4) resources.Tokens = block.ReadInt();
}

} // namespace

void ReadFleet(Block& block, ImportedGame& game) {
    auto& fleet = game.Data.Fleet;
    block.ForEach([&] { fleet.Ships.Add(ReadShip(block, game.Database)); });
    if (block.Version() < 5 && block.Remaining() == 0) return; // an older block may end without a hangar
    block.ForEach([&] {
        const auto index = block.ReadInt();
        fleet.HangarSlots.Add({.Index = index, .ShipId = block.ReadInt()});
    });
    if (block.Version() == 5) block.Skip<std::int32_t>(); // the exploration ship, which the player chooses again
}

void ReadInventory(Block& block, ImportedGame& game) {
    const int version = block.Version();
    if (version < 2) Common::Trace::Log("InventoryData.Upgrade_1_2");
    if (version < 3) Common::Trace::Log("InventoryData.Upgrade_2_3");

    ReadStock(block, game.Old.Components,
              [&] { return version == 3 ? block.ReadLong() : std::int64_t(block.ReadInt()) * ShortCodeScale; });
    ReadStock(block, game.Data.Inventory.Satellites, [&] {
        return version == 1 ? GameDatabase::LegacySatelliteNames.GetId(block.ReadString()) : block.ReadInt();
    });
    if (version > 1) block.Skip<std::int32_t, std::int32_t>(); // reserved
}

void ReadResources(Block& block, ImportedGame& game) {
    ReadCurrencies(block, game.Data.Resources);

    Quantities quantities;
    block.Version() == 1 ? block.ReadAppendedInto(quantities) : block.ReadInto(quantities);
    if (block.Version() == 4) { // It has a second map, which adds to the first.
        Quantities more;
        block.ReadInto(more);
        for (const auto& [id, quantity] : more)
            quantities.SetValue(id, Common::Wrap(std::int64_t(quantities.ValueOr(id)) + quantity));
    }
    for (const auto& [id, quantity] : quantities) game.Data.Resources.Resources.Add(id, quantity);
}

} // namespace Session::Legacy
