#include "session/legacy/keyed/SectionWriter.h"

#include "session/legacy/keyed/ImportedGame.h"
#include "session/ShipData.h"

#include <set>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace Session::Legacy {
namespace {

constexpr int Reserved = 0;
constexpr int NoShip = -1;

// Writes each field in the width of its type. A collection has its count in front.
class BlockWriter {
public:
    template <class... Fields> Common::Bytes operator()(const Fields&... fields) {
        PutAll(fields...);
        return _bytes.Take();
    }

private:
    template <class... Fields> void PutAll(const Fields&... fields) { (Put(fields), ...); }

    void Put(std::int32_t value) { _bytes.WriteInt(value); }
    void Put(std::int64_t value) { _bytes.WriteLong(value); }
    void Put(float value) { _bytes.WriteFloat(value); }
    void Put(const std::string& text) { _bytes.WriteString(text); }
    void Put(const BossInfo& boss) { PutAll(boss.DefeatCount, boss.LastDefeatTime); }
    void Put(const PurchaseInfo& purchase) { PutAll(purchase.Quantity, purchase.Time); }
    void Put(const Model::ShipInfo& ship) { WriteShipData(_bytes, ship); }
    void Put(const Model::HangarSlotInfo& slot) { PutAll(slot.Index, slot.ShipId); }
    void Put(const Model::QuestProgress& run) { PutAll(run.Seed, run.ActiveNode, run.StartTime); }
    void Put(const Model::QuestStatistics& quest) {
        PutAll(quest.CompletionCount, quest.FailureCount, quest.LastStartTime, quest.LastCompletionTime);
    }
    template <class Key, class Value> void Put(const std::pair<Key, Value>& entry) {
        PutAll(entry.first, entry.second);
    }
    template <class Items>
    requires requires(const Items& items) { items.begin(); }
    void Put(const Items& items) {
        _bytes.WriteList(items, [this](Common::ByteWriter&, const auto& item) { this->Put(item); });
    }

    Common::ByteWriter _bytes;
};

// The game holds a wormhole under both of its stars, and the block under the first.
std::vector<std::pair<int, int>> EachPairOnce(const Model::WormholeData& wormholes) {
    std::vector<std::pair<int, int>> pairs;
    std::set<int> otherEnds;
    for (const auto& [first, second] : wormholes.Routes) {
        if (otherEnds.contains(first)) continue;
        pairs.emplace_back(first, second);
        otherEnds.insert(second);
    }
    return pairs;
}

} // namespace

Common::Bytes SerializeSection(std::string_view key, const ImportedGame& game) {
    const auto& data = game.Data;
    const auto& old = game.Old;
    BlockWriter block;

    if (const auto& own = data.Game; key == "game")
        return block(4, own.Seed, own.StartTime, own.SupplyShipStartTime, own.TotalPlayTime, own.Counter, Reserved,
                     Reserved, Reserved);
    if (const auto& map = data.StarMap; key == "starmap")
        return block(7, map.PlayerPosition, 0, map.MapModeZoom, map.StarModeZoom, old.Occupants, map.PlanetData,
                     map.Bookmarks);
    if (key == "inventory2") return block(3, old.Components, data.Inventory.Satellites, Reserved, Reserved);
    if (key == "fleet")
        return block(5, data.Fleet.Ships, data.Fleet.HangarSlots, NoShip, Reserved, Reserved, Reserved, Reserved);
    if (key == "stores") return block(3, old.Purchases);
    if (key == "events") return block(3, old.CompletedEvents);
    if (key == "boss") return block(2, old.Bosses);
    if (key == "regions") return block(3, old.DefeatedFleets, data.Regions.Factions, Reserved, Reserved, Reserved);
    if (key == "wormholes") return block(1, EachPairOnce(data.Wormholes));
    if (key == "achievements") return block(3, data.Achievements.Gained, Reserved, Reserved);
    if (key == "objects") return block(3, data.CommonObjects.LongValues, data.CommonObjects.IntValues);
    if (key == "research") return block(3, data.Research.Technologies, data.Research.ResearchPoints);
    if (key == "craft")
        return block(4, data.Statistics.UnlockedShips, data.Statistics.DefeatedEnemies, Reserved, Reserved);
    if (const auto& own = data.Resources; key == "resources")
        return block(6, own.Money, own.Stars, own.Fuel, own.Tokens, own.Resources, Reserved, Reserved, Reserved,
                     Reserved);
    if (const auto& own = data.Upgrades; key == "upgrades")
        return block(3, own.Skills, own.PlayerExperience, own.ResetCounter, Reserved, Reserved);
    if (const auto& pvp = data.Pvp; key == "pvp")
        return block(2, pvp.TimerStartTime, pvp.LastFightTime, pvp.FightsFromTimerStart, Reserved, Reserved, Reserved,
                     Reserved);
    if (const auto& social = data.Social; key == "social")
        return block(1, 0, social.FirstDailyRewardDate, social.LastDailyRewardDate, Reserved, Reserved, Reserved);
    if (const auto& quests = data.Quests; key == "quests")
        return block(2, quests.FactionRelations, quests.CharacterRelations, quests.Statistics, quests.Progress);
    throw std::invalid_argument("There is no section " + std::string(key));
}

} // namespace Session::Legacy
