#pragma once

#include <compare>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace GameDatabase {

struct Version {
    int Major = 1;
    int Minor = 0;

    constexpr auto operator<=>(const Version&) const = default;
};

// The version of records that the game reads; older ones are upgraded as they load.
inline constexpr Version CurrentVersion = {1, 7};

// A picture or a sound of a mod, still encoded. The bytes are fetched when somebody asks.
struct MediaFile {
    std::function<std::string()> Bytes; // throws when the file can't be read
};

// Names are found whatever the case of their letters.
struct NameOrder {
    bool operator()(const std::string& left, const std::string& right) const;
};

struct MediaFiles {
    std::map<std::string, MediaFile, NameOrder> Images; // by name and ending
    std::map<std::string, MediaFile, NameOrder> AudioClips;
    std::map<std::string, std::string, NameOrder> Localizations; // XML, by language
};

// Takes what a source delivers.
class ContentReceiver {
public:
    virtual ~ContentReceiver() = default;
    virtual void LoadJson(const std::string& name, const std::string& text) = 0;
    virtual void LoadLocalization(const std::string& name, std::string text) = 0;
    virtual void LoadImage(const std::string& name, MediaFile file) = 0;
    virtual void LoadAudioClip(const std::string& name, MediaFile file) = 0;
};

// Where a database comes from: the game's own folder, a mod's folder or a mod's archive.
class Source {
public:
    virtual ~Source() = default;
    virtual void LoadContent(ContentReceiver& receiver) const = 0;
    virtual std::string Name() const = 0;
    virtual std::string Id() const { return {}; } // none: the built-in database
    virtual GameDatabase::Version Version() const { return CurrentVersion; }
    virtual bool IsEditable() const { return false; }

    // Writes one record under the name by which it was delivered.
    virtual void UpdateItem(const std::string& name, const std::string& content) const = 0;
};

// Ids name folders and files of saved games, so none may lead elsewhere.
bool IsSafeId(const std::string& id);

std::string ReadWhole(const std::filesystem::path& path); // throws when it can't
std::string ReadText(const std::filesystem::path& path);

// The records that the game ships.
class BuiltInSource : public Source {
public:
    explicit BuiltInSource(std::filesystem::path folder) : _folder(std::move(folder)) {}

    void LoadContent(ContentReceiver& receiver) const override;
    std::string Name() const override { return "Database"; }
    void UpdateItem(const std::string&, const std::string&) const override {}

private:
    std::filesystem::path _folder;
};

} // namespace GameDatabase
