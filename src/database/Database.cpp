/*
 * Finds mods, loads one of them or the built-in data, answers lookups and saves edited builds.
 * Lookups go to the last entry of _contents, and the constructor calls Clear so that there is one
 * from the start. A load clears, fills a registry from the sources, builds typed content from it
 * and then announces it. The registry is kept beside the content, since saving patches a build's
 * raw JSON there and passes it to the source. TryLoad finds a mod only if it has been listed in
 * _mods before.
 */
#include "database/Database.h"

#include "common/Trace.h"
#include "database/Content.h"
#include "database/records/All.h"
#include "database/schema/Reader.h"
#include "database/sources/ArchiveSource.h"
#include "database/sources/FolderSource.h"
#include "database/sources/Registry.h"
#include "engine/platform/Files.h"

#include <algorithm>

namespace GameDatabase {
namespace {

using Common::Trace;

template <class Value>
const Value* FindByName(const std::map<std::string, Value, NameOrder>& values, const std::string& name) {
    const auto found = values.find(name);
    return found == values.end() ? nullptr : &found->second;
}

// Reading the bytes may throw; the failure is logged and then looks to the caller like a name that
// does not exist.
std::optional<std::string> ReadMedia(const auto& files, std::string_view name) {
    const auto* file = FindByName(files, std::string(name));
    try {
        if (file) return file->Bytes();
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
    return std::nullopt;
}

bool AreSame(const std::string& left, const std::string& right) {
    return !NameOrder()(left, right) && !NameOrder()(right, left);
}

Json ToJson(const List<InstalledComponent>& components) {
    auto array = Json::array();
    for (const auto& installed : components)
        array.push_back({{"ComponentId", installed.Component ? installed.Component->Id.Value : -1},
                         {"Modification", installed.Modification ? installed.Modification->Id.Value : 0},
                         {"Quality", installed.Quality},
                         {"X", installed.X},
                         {"Y", installed.Y},
                         {"BarrelId", installed.BarrelId},
                         {"Behaviour", installed.Behaviour},
                         {"KeyBinding", installed.KeyBinding}});
    return array;
}

// A number that stands for no satellite stays: it may be that of a disabled one, which the author still wants.
void WriteSatellite(Json& build, const char* key, const SatelliteBuild* satellite, const Database& database) {
    // Say 7 is written and satellite 7 is disabled: Find gives null, the build holds null too, and
    // 7 stays. Once satellite 3 is mounted the two differ and 3 is written. If a satellite 7 that
    // can be found is taken off, 0 is written.
    const int written = Reader(&build, nullptr).ReadId(key);
    if (database.Find<SatelliteBuild>(written) != satellite) build[key] = satellite ? satellite->Id.Value : 0;
}

} // namespace

Database::Database(std::unique_ptr<Source> builtIn, std::filesystem::path mods, std::filesystem::path oldModifications)
    : _builtIn(std::move(builtIn)),
      _modsFolder(std::move(mods)),
      _oldModifications(std::move(oldModifications)) {
    Clear();
}

Database::~Database() = default;

template <class T> std::span<const T* const> Database::All() const {
    return _contents.back()->All<T>();
}

template <class T> const T* Database::Find(ItemId<T> id) const {
    const T* record = _contents.back()->Find<T>(id.Value);
    // A faction or component modification that is not found becomes the Empty record, so these two
    // kinds never yield null.
    if constexpr (std::is_same_v<T, Faction> || std::is_same_v<T, ComponentMod>)
        if (!record) return &T::Empty();
    return record;
}

template <class T> const T& Database::Settings() const {
    return _contents.back()->Settings<T>();
}

// The lookups of every kind are part of the library.
template <class... T> void ProvideItems(KindList<T...>) {
    ((void)&Database::All<T>, ...);
    ((void)&Database::Find<T>, ...);
}
template <class... T> void ProvideSettings(KindList<T...>) {
    ((void)&Database::Settings<T>, ...);
}
// Instantiates the lookups here, where their bodies stand; a kind missing from the lists in
// Content.h would compile in other files but not link.
template void ProvideItems(ItemKinds);
template void ProvideSettings(SettingsKinds);

std::vector<const Faction*> Database::FactionsWithEmpty() const {
    std::vector factions = {&Faction::Empty()};
    const auto all = All<Faction>();
    factions.insert(factions.end(), all.begin(), all.end());
    return factions;
}

std::optional<std::string> Database::GetImage(std::string_view name) const {
    return ReadMedia(_contents.back()->Media.Images, name);
}

std::optional<std::string> Database::GetAudioClip(std::string_view name) const {
    return ReadMedia(_contents.back()->Media.AudioClips, name);
}

std::optional<std::string> Database::GetLocalization(std::string_view language) const {
    const auto* texts = FindByName(_contents.back()->Media.Localizations, std::string(language));
    return texts ? std::optional(*texts) : std::nullopt;
}

// Archives are listed before folders, each group sorted by path. OpenMod takes the first match, so
// an archive wins over a folder with the same id.
void Database::LookForMods() {
    _mods.clear();
    _modSearchError.clear();
    try {
        create_directories(_modsFolder); // so that players see where mods go
        std::vector<std::filesystem::path> found;
        for (const auto& entry : std::filesystem::directory_iterator(_modsFolder)) found.push_back(entry.path());
        std::ranges::sort(found);   // a device's own order is anybody's guess
        std::error_code unreadable; // such an entry is neither file nor folder
        for (const auto& path : found)
            if (is_regular_file(path, unreadable)) TryAddModFromFile(path);
        for (const auto& path : found) {
            if (!is_directory(path, unreadable)) continue;
            // A bad folder does not stop the search, and _modSearchError keeps the last such
            // failure. Bad archives are just logged.
            try {
                const FolderSource mod(path);
                _mods.push_back({mod.Name(), mod.Id(), path});
            } catch (const std::exception& error) {
                Trace::LogError("invalid database - " + path.string());
                Common::EngineLog().LogException(error);
                _modSearchError = error.what();
            }
        }
    } catch (const std::exception& error) {
        Trace::LogError(std::string("Error loading mods - ") + error.what());
    }
}

// Appends without looking for an entry of the same id; the earlier one is then the one that loads.
bool Database::TryAddModFromFile(const std::filesystem::path& path, std::string* cause) {
    try {
        const ArchiveSource mod(path);
        _mods.push_back({mod.Name(), mod.Id(), path});
        return true;
    } catch (const std::exception& error) {
        Trace::LogError("invalid mod file - " + path.string());
        Common::EngineLog().LogException(error);
        if (cause) *cause = error.what();
        return false;
    }
}

// A failure is only logged. Load clears first, so lookups then answer from empty content with
// default settings.
void Database::LoadDefault() {
    try {
        Load(nullptr);
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
}

bool Database::TryLoadFolder(const std::filesystem::path& folder, std::string& error) {
    try {
        const auto path = canonical(folder);
        const FolderSource mod(path);
        // The list now holds this folder alone, so TryLoad cannot pick another mod with the same
        // id.
        _mods = {{mod.Name(), mod.Id(), path}};
        return TryLoad(mod.Id(), error);
    } catch (const std::exception& failure) {
        Clear();
        error = failure.what();
        return false;
    }
}

bool Database::TryLoad(const std::string& id, std::string& error) {
    // Clearing comes first, so an unknown id also unloads what was there. An empty id is no error:
    // it loads the built-in database alone.
    Clear();
    error.clear();
    try {
        auto source = OpenMod(id);
        if (!source && !id.empty()) {
            error = "Mod " + id + " is not found";
            return false;
        }
        Load(std::move(source));
        return true;
    } catch (const std::exception& failure) {
        Trace::LogException(failure);
        error = failure.what();
        Trace::LogError("Database.TryLoad() Error: " + error);
        return false;
    }
}

// None when there is no such mod.
std::unique_ptr<Source> Database::OpenMod(const std::string& id) const {
    if (id.empty()) return nullptr;
    for (const auto& mod : _mods) {
        if (!AreSame(mod.Id, id)) continue;
        if (is_regular_file(mod.Path)) return std::make_unique<ArchiveSource>(mod.Path);
        if (is_directory(mod.Path)) return std::make_unique<FolderSource>(mod.Path);
        // The mod was listed, but its path is now neither file nor folder, for instance because it
        // was deleted since.
        throw DatabaseException(mod.Path.string());
    }
    return nullptr;
}

// The new content is made aside, so that a failure leaves nothing half done.
void Database::Load(std::unique_ptr<Source> source) {
    Clear();
    DatabaseLoading.Fire(source.get());

    auto registry = std::make_unique<Registry>();
    // The mod goes first because it may tell the registry to leave the built-in data out.
    if (source) registry->LoadMod(*source, _oldModifications);
    if (!registry->UnloadsBuiltIn()) registry->LoadBuiltIn(*_builtIn);
    _contents.push_back(std::make_unique<Content>(*registry, source ? source->Name() : ""));
    // Set only after the content was made: if a record fails, _registry stays null and Clear sees
    // that nothing is loaded.
    _registry = std::move(registry);
    _source = std::move(source);

    DatabaseLoaded.Fire();
}

// Ships and windows may still hold old records, so only what records do not need goes.
void Database::Clear() {
    if (!_registry && !_contents.empty()) return; // nothing is loaded
    if (!_contents.empty()) _contents.back()->Media = {};
    // Old contents stay in the list, which keeps pointers to their records valid. After the
    // constructor it holds one empty content, after a first load that and A, after a second load
    // empty, A, empty, B. The early return above spares another empty one when TryLoad clears and
    // Load clears again.
    _contents.push_back(std::make_unique<Content>());
    _registry.reset();
    _source.reset();
}

std::string Database::Id() const {
    return LoadedSource().Id();
}

std::string Database::Name() const {
    const auto& name = Settings<DatabaseSettings>().ModName;
    return name.empty() ? LoadedSource().Name() : name;
}

bool Database::IsEditable() const {
    return LoadedSource().IsEditable();
}

void Database::SetComponents(const ShipBuild& build, std::vector<InstalledComponent> components) {
    const_cast<ShipBuild&>(build).Components = List(std::move(components));
}
void Database::SetComponents(const SatelliteBuild& build, std::vector<InstalledComponent> components) {
    const_cast<SatelliteBuild&>(build).Components = List(std::move(components));
}

void Database::SaveShipBuild(ItemId<ShipBuild> id) {
    Save("SaveShipBuild", id);
}
void Database::SaveSatelliteBuild(ItemId<SatelliteBuild> id) {
    Save("SaveSatelliteBuild", id);
}

template <class Build> void Database::Save(const char* caller, ItemId<Build> id) {
    auto* raw = _registry ? _registry->Of(Build::RecordType).Find(id.Value) : nullptr;
    const auto* build = Find<Build>(id);
    if (!raw || !build) return Trace::LogError(std::string(caller) + ": not found " + id.ToString());

    // Only the edited parts of the raw JSON are replaced; its other fields are written back as the
    // registry holds them. This comes before the check for a built-in build, so the registry has
    // the edit even when nothing reaches the disk.
    raw->Object["Components"] = ToJson(build->Components);
    if constexpr (std::is_same_v<Build, ShipBuild>) {
        WriteSatellite(raw->Object, "LeftSatelliteBuild", build->LeftSatelliteBuild, *this);
        WriteSatellite(raw->Object, "RightSatelliteBuild", build->RightSatelliteBuild, *this);
    }
    // A built-in build is refused only while a mod is loaded; without one it goes on to
    // UpdateItem.
    if (raw->IsBuiltIn && _source) {
        const auto reason = id.ToString() + " belongs to the built-in database";
        Trace::LogWarning(std::string(caller) + ": " + reason);
        return BuildNotSaved.Fire(reason);
    }
    try {
        // Only filesystem errors are turned into BuildNotSaved; others reach the caller.
        LoadedSource().UpdateItem(raw->FileName, raw->Object.dump(2));
    } catch (const std::filesystem::filesystem_error& error) {
        Common::EngineLog().LogError(error.what());
        BuildNotSaved.Fire(raw->FileName + ": " + error.code().message());
    }
}

// Also false for an unknown id and while nothing is loaded.
bool Database::IsFromMod(ItemId<ShipBuild> id) const {
    const auto* raw = _registry ? _registry->Of(ShipBuild::RecordType).Find(id.Value) : nullptr;
    return raw && !raw->IsBuiltIn;
}

} // namespace GameDatabase
