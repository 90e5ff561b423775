#pragma once

#include "services/saves/GameData.h"
#include "services/saves/SaveFolder.h"

#include <string>
#include <string_view>

namespace Services {

// A mod's id as a file name, or none when it is too long for one or could reach beyond its folder. Ids that would clash
// with the game's own files, or with those of another mod, get a name of their own.
std::optional<std::string> ModFileName(std::string_view modId);

enum class ImportResult { Success, Error, Cancelled, InvalidFormat };

// Keeps the player's one game on the device, and one more for each mod.
//
// A file is replaced as a whole or not at all. The backup holds the last main file that was read well, so a game that
// can't be read comes from there; what couldn't be read is set aside.
class SaveStorage {
public:
    explicit SaveStorage(SaveFolder& folder) : _folder(folder) {}

    void Save(GameData& game); // does nothing while the game is the one that was last written or read
    bool TryLoad(GameData& game, const std::string& mod);
    // Takes over the built-in game for a mod that has none yet.
    bool TryImportOriginalSave(GameData& game, const std::string& mod);

    // A file that the player has chosen. It must belong to this mod.
    ImportResult Import(GameData& game, const std::string& mod, const std::filesystem::path& file);
    std::filesystem::path MainFile() const { return _folder.MainFile(FileName()); }

    // The game at hand came from elsewhere, so it must be written even if its version is one that was written before.
    void ForgetWhatWasSaved() { _savedGameId = -1; }

private:
    std::string FileName() const;
    bool TryDeserialize(GameData& game, Common::Bytes& bytes, const std::string& overrideMod);
    bool TryBackups(GameData& game, const std::string& overrideMod);

    SaveFolder& _folder;
    std::string _mod;
    std::int64_t _savedGameId = 0;
    std::int64_t _savedVersion = 0;
    bool _mainFileIsGood = false; // the main file was read well and hasn't been written since
};

} // namespace Services
