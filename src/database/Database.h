#pragma once

#include "common/Signal.h"
#include "database/records/Forward.h"
#include "database/sources/Source.h"
#include "database/Types.h"
#include "services/ContentSource.h"

#include <span>
#include <vector>

namespace GameDatabase {

class Content;
class Registry;
struct InstalledComponent;

// A mod that was found: its display name, the id under which it is chosen and saved, and its file or folder.
struct ModInfo {
    std::string Name;
    std::string Id;
    std::filesystem::path Path;
};

// All content of the game: the built-in database, or a mod over it.
//
//     for (const Ship* ship : database.All<Ship>()) ...
//     if (const Weapon* weapon = database.Find<Weapon>(12)) ...
//     const int level = database.Settings<GalaxySettings>().EnemyLevel(distance);
//
// Records live as long as the database, also those of an earlier load; but who keeps some should take the new ones when
// `DatabaseLoaded` fires. Everything here belongs to the main thread; finished records may be read by any.
class Database : public Services::ContentSource {
public:
    Database(std::unique_ptr<Source> builtIn, std::filesystem::path mods, std::filesystem::path oldModifications = {});
    ~Database() override;

    Common::Signal<const Source*> DatabaseLoading; // what is about to load; none: the built-in database alone
    Common::Signal<> DatabaseLoaded;
    Common::Signal<std::string> BuildNotSaved; // and why; its file is as it was

    // In the order in which records were made, which is the same on every device.
    template <class T> [[gnu::used]] std::span<const T* const> All() const;
    // None when there is no such record; of a faction the neutral one, of a modification the empty one.
    template <class T> [[gnu::used]] const T* Find(ItemId<T> id) const;
    template <class T> [[gnu::used]] const T& Settings() const;
    std::vector<const Faction*> FactionsWithEmpty() const; // the neutral one first

    std::optional<std::string> GetImage(std::string_view name) const override;
    std::optional<std::string> GetAudioClip(std::string_view name) const override;
    std::optional<std::string> GetLocalization(std::string_view language) const override;
    const Common::Signal<>& ContentChanged() const override { return DatabaseLoaded; }

    const std::filesystem::path& ModsFolder() const { return _modsFolder; }
    void LookForMods();
    bool TryAddModFromFile(const std::filesystem::path& path, std::string* cause = nullptr);
    const std::vector<ModInfo>& AvailableMods() const { return _mods; }
    const std::string& ModSearchError() const { return _modSearchError; } // why a folder is not among them; or empty

    void LoadDefault();
    // An empty id stands for the built-in database. After a failure nothing is loaded.
    bool TryLoad(const std::string& id, std::string& error);
    // The same for a mod's folder anywhere. It becomes the only available mod.
    bool TryLoadFolder(const std::filesystem::path& folder, std::string& error);

    std::string Id() const; // of the mod; empty: the built-in database
    std::string Name() const;
    bool IsEditable() const;

    // Equips a build anew; whoever holds it sees the change at once. `Save...` writes it into its mod.
    void SetComponents(const ShipBuild& build, std::vector<InstalledComponent> components);
    void SetComponents(const SatelliteBuild& build, std::vector<InstalledComponent> components);
    void SaveShipBuild(ItemId<ShipBuild> id);
    void SaveSatelliteBuild(ItemId<SatelliteBuild> id);
    bool IsFromMod(ItemId<ShipBuild> id) const; // only such a build has a file to be saved in

private:
    const Source& LoadedSource() const { return _source ? *_source : *_builtIn; }
    std::unique_ptr<Source> OpenMod(const std::string& id) const;
    void Load(std::unique_ptr<Source> source);
    void Clear();
    template <class Build> void Save(const char* caller, ItemId<Build> id);

    std::unique_ptr<Source> _builtIn;
    std::filesystem::path _modsFolder;
    std::filesystem::path _oldModifications; // for mods before 1.4
    std::vector<ModInfo> _mods;
    std::string _modSearchError;
    std::unique_ptr<Source> _source; // of the mod
    std::unique_ptr<Registry> _registry;
    std::vector<std::unique_ptr<Content>> _contents; // the last one is current
};

} // namespace GameDatabase
