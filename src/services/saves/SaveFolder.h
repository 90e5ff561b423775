#pragma once

#include "common/streams/ByteStream.h"

#include <filesystem>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace Services {

// Where the files of saved games lie on a device. `game` is a game's file name; its backup ends in ".bak". A file that
// is of no use is set aside as it is, as "savegame.err", "savegame.2.err" and so on. Where that fails it stays in its
// place, and nothing is ever written over it. Failures are logged and come back as false.
class SaveFolder {
public:
    using Files = std::vector<std::filesystem::path>;

    virtual ~SaveFolder() = default;
    virtual std::filesystem::path MainFile(const std::string& game) const = 0;
    virtual std::optional<Common::Bytes> LoadMain(const std::string& game) = 0;
    virtual bool SaveMain(const std::string& game, const Common::Bytes& bytes) = 0;
    virtual bool BackupMain(const std::string& game) = 0;
    void SetMainAside(const std::string& game) { SetAside(MainFile(game)); }
    // What may still hold the game when the main file doesn't, the best first.
    virtual Files Backups(const std::string& game) const = 0;
    // A game of another version of the program is about to be changed.
    virtual void KeepOldVersion(const std::string&, const Common::Bytes&, const std::string&) {}

    // Where the last file lies that was of no use, if there has been one since the last call.
    std::optional<std::filesystem::path> TakeUselessFile() { return std::exchange(_useless, std::nullopt); }

protected:
    explicit SaveFolder(std::filesystem::path folderForUseless) : _folderForUseless(std::move(folderForUseless)) {}

    // A main file that exists but can't be read is set aside.
    std::optional<Common::Bytes> ReadMainFile(const std::filesystem::path& path);
    bool WriteMainFile(const std::filesystem::path& path, const Common::Bytes& bytes);

private:
    bool SetAside(const std::filesystem::path& path);

    std::filesystem::path _folderForUseless;
    std::optional<std::filesystem::path> _useless;
    std::set<std::filesystem::path> _stuck; // They are of no use, and still in their place.
};

// One folder, and maybe one in which earlier versions of the program kept their games.
class DesktopSaveFolder : public SaveFolder {
public:
    explicit DesktopSaveFolder(std::filesystem::path folder, std::filesystem::path earlierFolder = {});

    std::filesystem::path MainFile(const std::string& game) const override { return _folder / game; }
    std::optional<Common::Bytes> LoadMain(const std::string& game) override;
    bool SaveMain(const std::string& game, const Common::Bytes& bytes) override;
    bool BackupMain(const std::string& game) override;
    Files Backups(const std::string& game) const override;

private:
    std::filesystem::path _folder;
    std::filesystem::path _earlierFolder;
};

// A phone's internal and external folder hold the same game; the newer one counts, since a player may have put it
// there.
class PhoneSaveFolder : public SaveFolder {
public:
    PhoneSaveFolder(std::filesystem::path internal, std::filesystem::path external, std::filesystem::path lastResort);

    std::filesystem::path MainFile(const std::string& game) const override { return Preferred() / game; }
    std::optional<Common::Bytes> LoadMain(const std::string& game) override;
    bool SaveMain(const std::string& game, const Common::Bytes& bytes) override;
    bool BackupMain(const std::string& game) override;
    Files Backups(const std::string& game) const override;
    void KeepOldVersion(const std::string& game, const Common::Bytes& bytes, const std::string& version) override;

private:
    const std::filesystem::path& Preferred() const { return _preferExternal ? _external : _internal; }

    std::filesystem::path _internal, _external, _lastResort;
    bool _preferExternal = false;
};

} // namespace Services
