#pragma once

#include "database/schema/Reader.h"
#include "database/sources/Source.h"
#include "database/Types.h"

#include <deque>
#include <map>
#include <nlohmann/json.hpp>
#include <unordered_map>

namespace GameDatabase {

// Throws with the file's name when the text is no JSON. A mod's text has to pass `ModLimits` first.
Json ParseJson(const std::string& text, const std::string& fileName);

// A record as its file gives it. Typed records are made from it, and an edited build is written back through it.
struct RawRecord {
    Json Object;
    std::string FileName;
    int Id = 0;
    bool Disabled = false;
    bool IsBuiltIn = false; // not from the mod
};

constexpr bool IsSettings(ItemType type) {
    return type >= ItemType::ShipSettings;
}

// Fills in the record's id, and whether it is disabled. Throws where the game has no such kind.
ItemType ReadHeader(RawRecord& record);
DatabaseException UnknownType(ItemType type, const std::string& fileName);

// Everything that the sources of one load deliver, before it becomes typed records.
//
// The first source may not repeat itself; of what comes later, only what is new is taken. So a mod's records take the
// place of the built-in ones.
class Registry : public ContentReceiver {
public:
    struct Kind {
        std::deque<RawRecord> Records; // in the order of arrival
        std::unordered_map<int, RawRecord*> ById;

        RawRecord* Find(int id) const {
            const auto found = ById.find(id);
            return found == ById.end() ? nullptr : found->second;
        }
    };

    // `oldModifications` is a folder of records that mods before 1.4 rely on.
    void LoadMod(const Source& source, const std::filesystem::path& oldModifications);
    void LoadBuiltIn(const Source& source);
    bool UnloadsBuiltIn() const; // does the mod want to stand alone?

    void LoadJson(const std::string& name, const std::string& text) override;
    void LoadRecord(const std::string& name, Json object); // one that is parsed already
    void LoadLocalization(const std::string& name, std::string text) override;
    void LoadImage(const std::string& name, MediaFile file) override;
    void LoadAudioClip(const std::string& name, MediaFile file) override;

    Kind& Of(ItemType type) { return _kinds[type]; }
    const RawRecord* Settings(ItemType type) const; // none when nobody has delivered it
    MediaFiles TakeMedia() { return std::move(_media); }

private:
    std::map<ItemType, Kind> _kinds; // of a settings kind: one record with the id 0
    MediaFiles _media;
    bool _allowsDuplicates = false;
    bool _isBuiltIn = false;
};

} // namespace GameDatabase
