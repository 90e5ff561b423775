/*
 * Loads a game whose sections are stored under names. ReadContainer first cuts the data into
 * blocks and marks those that a later block of the same key replaces; then each known block is
 * read in the order of the data, by the function that the table of formats gives for its key.
 * Sections of today's form go straight into the new model, the others into Old, which converts
 * them at the end. Data with another container version gives null, while faults found after that
 * throw.
 */
#include "session/legacy/keyed/KeyedSections.h"

#include "common/Trace.h"
#include "session/legacy/keyed/Sections.h"

#include <algorithm>
#include <limits>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Session::Legacy {
namespace {

constexpr int ContainerVersion = 1;
// No version is below the lowest int, so sections with this bound are refused only for being too
// new.
constexpr int AnyVersion = std::numeric_limits<int>::min();

// How a section logs a version that it cannot read.
enum class Complaint { Message, MessageWithVersion, Error };

struct SectionFormat {
    std::string_view Key;
    std::string_view Name; // in the log
    int OldestVersion;
    int CurrentVersion;
    void (*Read)(Block&, ImportedGame&);
    Complaint OnWrongVersion = Complaint::Message;
};

// Finding a key gives a pointer to its row, which then identifies the section in the entries and
// in the map of latest ones. The order of the rows doesn't matter: blocks are read as they come in
// the data.
constexpr SectionFormat Formats[] = {
    {"game", "GameData", 1, 4, ReadGame, Complaint::MessageWithVersion},
    {"starmap", "StarMapData", 1, 7, ReadStarMap},
    {"inventory2", "InventoryData", 1, 3, ReadInventory},
    {"fleet", "FleetData", 1, 5, ReadFleet},
    {"stores", "ShopData", 1, 3, ReadShop},
    {"events", "EventData", 1, 3, ReadEvents},
    {"boss", "BossData", 1, 2, ReadBosses},
    {"regions", "RegionData", 1, 3, ReadRegions},
    {"wormholes", "WormholeData", 1, 1, ReadWormholes},
    {"achievements", "AchievementData", AnyVersion, 3, ReadAchievements},
    {"objects", "CommonObjectData", 1, 3, ReadCommonObjects},
    {"research", "ResearchData", 1, 3, ReadResearch},
    {"craft", "StatisticsData", AnyVersion, 4, ReadStatistics},
    {"resources", "ResourcesData", 1, 6, ReadResources},
    {"upgrades", "UpgradesData", 1, 3, ReadUpgrades},
    {"pvp", "PvpData", 1, 2, ReadPvp, Complaint::Error},
    {"social", "SocialData", 1, 1, ReadSocial, Complaint::MessageWithVersion},
    {"quests", "QuestData", 1, 2, ReadQuests},
};

struct Entry {
    const SectionFormat* Format;
    // A view, not a copy: the bytes given to ReadKeyedSections have to outlive the entries.
    std::span<const std::uint8_t> Bytes;
    bool IsReplaced = false; // by a later entry with the same key
};

struct Container {
    std::vector<Entry> Entries;
    ObservableSet<std::string> UnknownKeys;
};

// A key at the very end of the data has no length behind it.
std::span<const std::uint8_t> CutBlock(Common::ByteReader& reader) {
    // Such a key gets an empty block, which ReadSection passes over.
    if (reader.Remaining() == 0) return {};
    const auto length = reader.ReadInt();
    if (length < 0) throw std::invalid_argument("A block of negative length");
    return reader.Read(length);
}

Container ReadContainer(Common::ByteReader& reader) {
    Container container;
    std::map<const SectionFormat*, std::size_t> latestEntries;
    for (auto count = reader.ReadInt(); count > 0; --count) {
        const auto key = reader.ReadString();
        const auto bytes = CutBlock(reader);
        const auto* format = std::ranges::find(Formats, key, &SectionFormat::Key);
        if (format == std::end(Formats)) {
            // Unknown keys are kept only for the log, and one that comes twice refuses the whole
            // game. A known key may come again.
            if (!container.UnknownKeys.Add(key)) throw std::invalid_argument("A key is stored twice");
            continue;
        }
        // An index is kept instead of a pointer because push_back may move the entries. With three
        // blocks of one key, the first is marked when the second comes and the second when the
        // third comes, so only the third reaches the model.
        if (latestEntries.contains(format)) container.Entries[latestEntries[format]].IsReplaced = true;
        latestEntries[format] = container.Entries.size();
        container.Entries.push_back({format, bytes});
    }
    return container;
}

[[noreturn]] void RefuseVersion(const SectionFormat& format, int version) {
    auto message = std::string(format.Name) + ": incorrect data version";
    if (format.OnWrongVersion == Complaint::MessageWithVersion) message += " - " + std::to_string(version);
    if (format.OnWrongVersion == Complaint::Error) {
        Common::Trace::LogError(message);
    } else {
        Common::Trace::Log(message);
    }
    // A single section of an unknown version stops the whole load, whichever way it was logged.
    throw std::invalid_argument("The saved game has a section of an unknown version: " + std::string(format.Key));
}

void ReadSection(const Entry& entry, ImportedGame& game) {
    // This comes before the Block is made, as its constructor already reads the version. The
    // section then keeps its defaults.
    if (entry.Bytes.empty()) return;
    const auto& format = *entry.Format;
    Block block(entry.Bytes);
    if (block.Version() < format.OldestVersion || block.Version() > format.CurrentVersion)
        RefuseVersion(format, block.Version());
    format.Read(block, game);
}

// A replaced block must be sound too, and a replaced game section lends its seed to the blocks that follow it.
void ReadReplacedSection(const Entry& entry, ImportedGame& game) {
    Model::SaveGameData unused;
    ImportedGame discarded(unused, game.Database);
    // The seed has to be passed in because some readers use it: regions of version 2 work out
    // their factions from it. All else that the block holds ends in the unused model.
    discarded.Seed = game.Seed;
    ReadSection(entry, discarded);
    game.Seed = discarded.Seed;
}

} // namespace

std::unique_ptr<Model::SaveGameData> ReadKeyedSections(std::span<const std::uint8_t> bytes,
                                                       const GameDatabase::Database& database) {
    Common::ByteReader reader(bytes);
    if (reader.ReadInt() != ContainerVersion) return nullptr;
    const auto container = ReadContainer(reader);

    auto model = std::make_unique<Model::SaveGameData>();
    ImportedGame game(*model, database);
    for (const auto& entry : container.Entries) {
        // Blocks between two game sections work with the seed of the first. In the order game,
        // regions, game, the factions come from the first seed, though the model ends up with the
        // second game section.
        if (entry.Format->Key == "game") game.Seed = model->Game.Seed; // an empty block brings back the default
        entry.IsReplaced ? ReadReplacedSection(entry, game) : ReadSection(entry, game);
    }
    for (const auto& key : container.UnknownKeys) Common::Trace::Log("DatabaseContent: unknown key - " + key);
    // Old times and powers depend on the start time and the seed, and the game section may stand
    // behind the sections that need them. So the conversion waits until all blocks are read.
    game.Old.Upgrade();
    return model;
}

} // namespace Session::Legacy
