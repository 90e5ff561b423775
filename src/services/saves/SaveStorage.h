#pragma once

#include "services/saves/GameData.h"
#include "services/saves/SaveFolder.h"

#include <future>
#include <string>
#include <string_view>

namespace Services {

// A mod's id as a file name, or none when it is too long for one or could reach beyond its folder. Ids that would clash
// with the game's own files, or with those of another mod, get a name of their own.
std::optional<std::string> ModFileName(std::string_view modId);

enum class ImportResult { Success, Error, Cancelled, InvalidFormat };

// Keeps the player's one game on the device, and one more for each mod.
//
// A file is replaced as a whole or not at all. The backup holds the last main file that was read well, or the game that
// another one has replaced. A game that can't be read comes from there; what couldn't be read is set aside. Where no
// backup can be written, the same game is saved without, but no other takes its place.
class SaveStorage {
public:
    explicit SaveStorage(SaveFolder& folder) : _folder(folder) {}

    // Writes the game, unless it is the one that was last written or read, and still there. If that fails it answers
    // false, and the next call tries again.
    bool Save(GameData& game);

    // The same without waiting for the disk. While that works, `IsBusy` is true. `FinishSaving` waits, and then answers
    // like `Save`; whatever else is asked of the storage waits too.
    void BeginSaving(GameData& game) { Write(game, std::launch::async); }
    bool IsBusy() const;
    bool FinishSaving();

    bool IsSaved(const GameData& game) const; // It was the last one that was written or read.

    bool TryLoad(GameData& game, const std::string& mod);
    // Takes over the built-in game for a mod that has none yet.
    bool TryImportOriginalSave(GameData& game, const std::string& mod);
    // Where the file lies that the last loading found to be of no use, if there was one.
    std::optional<std::filesystem::path> TakeUselessFile() { return _folder.TakeUselessFile(); }

    // A file that the player has chosen. It must belong to this mod.
    ImportResult Import(GameData& game, const std::string& mod, const std::filesystem::path& file);
    std::filesystem::path MainFile() const { return _folder.MainFile(FileName()); }

    // The game as such a file.
    static Common::Bytes ToFile(GameData& game);

    // The game at hand came from elsewhere. It must be written even if its version is one that was written before, and
    // the game that it has replaced becomes the backup.
    void OnGameReplaced();
    // The main file holds a game that has not begun, so the backup is worth more.
    void KeepBackup() { _mainFileIsGood = _mustBackUp = false; }

private:
    std::string FileName() const;
    void SetMod(const std::string& mod);
    void Write(GameData& game, std::launch when);
    bool TryDeserialize(GameData& game, Common::Bytes& bytes, const std::string& overrideMod);
    bool TryBackups(GameData& game, const std::string& overrideMod);

    SaveFolder& _folder;
    std::string _mod;
    GameIdentity _saved;
    bool _mainFileIsGood = false; // It was read or written well in this run.
    bool _mustBackUp = false;     // The next save keeps the main file as the backup.
    std::future<bool> _isWritten; // of the save that was begun
    GameIdentity _inWriting;
    bool _hasFailed = false;
};

} // namespace Services
