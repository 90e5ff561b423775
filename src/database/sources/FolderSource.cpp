#include "database/sources/FolderSource.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "database/sources/ModLimits.h"
#include "database/sources/Registry.h"
#include "engine/platform/Files.h"

#include <algorithm>

namespace GameDatabase {
namespace {

std::vector<std::string> Lines(const std::string& text) {
    std::vector<std::string> lines;
    for (std::size_t end, start = 0; start < text.size(); start = end + 1) {
        end = std::min(text.find_first_of("\r\n", start), text.size());
        if (end > start) lines.push_back(text.substr(start, end - start));
    }
    return lines;
}

std::string Ending(const std::filesystem::path& file) {
    return Common::ToUpperCase(file.extension().string());
}

std::string ReadSound(const std::filesystem::path& file) {
    Common::EngineLog().Log("Loading audio clip: " + file.string());
    return ReadWhole(file);
}

std::string ReadRecord(const std::filesystem::path& file, ModLimits& limits) {
    auto text = ReadText(file);
    limits.CountRecord(text, file.string());
    return text;
}

// As the settings record gives it: an absent number is 0. Without such a record: 1.0.
Version FindVersion(const std::vector<std::filesystem::path>& files, ModLimits limits) {
    for (const auto& file : files) {
        if (Ending(file) != ".JSON") continue;
        const auto name = file.string();
        const auto object = ParseJson(ReadRecord(file, limits), name);
        if (!object.is_object()) continue;
        Reader reader(&object, nullptr, &name);
        if (reader.ReadId("ItemType") == static_cast<int>(ItemType::DatabaseSettings))
            return {reader.ReadId("DatabaseVersion"), reader.ReadId("DatabaseVersionMinor")};
    }
    return {};
}

} // namespace

FolderSource::FolderSource(std::filesystem::path folder)
    : _folder(std::move(folder)),
      _name(_folder.filename().string()),
      _id(_name) {
    const auto files = Engine::ListFiles(_folder);
    const auto signature = std::ranges::find(files, "id", [](const auto& file) { return file.filename(); });
    if (signature != files.end()) {
        const auto lines = Lines(ReadText(*signature));
        if (lines.size() == 2 && IsSafeId(lines[1])) {
            _name = lines[0];
            _id = lines[1];
        }
    }
    if (!IsSafeId(_id)) throw DatabaseException("A mod's id cannot be \"" + _id + '"');
    _version = FindVersion(files, ModLimits(_name));
}

void FolderSource::LoadContent(ContentReceiver& receiver) const {
    ModLimits limits(_name);
    bool hasRecords = false;
    for (const auto& file : Engine::ListFiles(_folder)) {
        limits.CountFile();
        const auto ending = Ending(file);
        if (ending == ".JSON") {
            receiver.LoadJson(file.string(), ReadRecord(file, limits));
            hasRecords = true;
        } else if (ending == ".XML") {
            auto texts = ReadText(file);
            limits.CheckLocalization(texts, file.string());
            receiver.LoadLocalization(file.stem().string(), std::move(texts));
        } else if (ending == ".PNG" || ending == ".JPG" || ending == ".JPEG") {
            receiver.LoadImage(file.filename().string(), {[file] { return ReadWhole(file); }});
        } else if (ending == ".WAV" || ending == ".OGG") {
            receiver.LoadAudioClip(file.stem().string(), {[file] { return ReadSound(file); }});
        }
    }
    if (!hasRecords) throw DatabaseException("Invalid database - " + _folder.string());
}

void FolderSource::UpdateItem(const std::string& name, const std::string& content) const {
    if (content.empty()) return;
    Engine::WriteFile(name.starts_with(_folder.string()) ? std::filesystem::path(name) : _folder / name, content);
}

} // namespace GameDatabase
