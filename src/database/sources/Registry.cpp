#include "database/sources/Registry.h"

#include "database/Content.h"
#include "database/records/All.h"
#include "database/upgrade/Upgrade.h"

namespace GameDatabase {
namespace {

template <class... Records> bool Holds(KindList<Records...>, ItemType type) {
    return ((Records::RecordType == type) || ...);
}

} // namespace

Json ParseJson(const std::string& text, const std::string& fileName) {
    try {
        return Json::parse(text);
    } catch (const std::exception& error) {
        throw DatabaseException(InFile(error.what(), fileName));
    }
}

DatabaseException UnknownType(ItemType type, const std::string& fileName) {
    return DatabaseException("Unknown file type - " + ToString(type) + "(" + fileName + ")");
}

ItemType ReadHeader(RawRecord& record) {
    Reader reader(&record.Object, nullptr, &record.FileName);
    const ItemType type = Field("ItemType");
    if (!Holds(ItemKinds(), type) && !Holds(SettingsKinds(), type)) throw UnknownType(type, record.FileName);
    if (IsSettings(type)) return type;
    record.Id = Field("Id");
    record.Disabled = Field("Disabled");
    return type;
}

void Registry::LoadMod(const Source& source, const std::filesystem::path& oldModifications) {
    if (source.Version() == CurrentVersion) return source.LoadContent(*this);
    _allowsDuplicates = true;
    Upgrade(source, oldModifications, *this);
}

bool Registry::UnloadsBuiltIn() const {
    const auto* settings = Settings(ItemType::DatabaseSettings);
    if (!settings) return false;
    Reader reader(&settings->Object, nullptr, &settings->FileName);
    return Field("UnloadOriginalDatabase");
}

void Registry::LoadBuiltIn(const Source& source) {
    _allowsDuplicates = true;
    _isBuiltIn = true;
    source.LoadContent(*this);
    _isBuiltIn = false;
}

void Registry::LoadJson(const std::string& name, const std::string& text) {
    LoadRecord(name, ParseJson(text, name));
}

void Registry::LoadRecord(const std::string& name, Json object) {
    RawRecord record = {std::move(object), name, 0, false, _isBuiltIn};
    const auto type = ReadHeader(record);
    auto& kind = _kinds[type];
    if (kind.Find(record.Id)) {
        if (_allowsDuplicates) return;
        throw DatabaseException(
            "Duplicate " + ToString(type) +
            (IsSettings(type) ? " file found - " + name : " ID - " + std::to_string(record.Id) + " (" + name + ")"));
    }
    const int id = record.Id;
    kind.ById[id] = &kind.Records.emplace_back(std::move(record));
}

void Registry::LoadLocalization(const std::string& name, std::string text) {
    if (!_media.Localizations.emplace(name, std::move(text)).second)
        throw DatabaseException("Duplicate localization - " + name);
}

void Registry::LoadImage(const std::string& name, MediaFile file) {
    if (!_media.Images.emplace(name, std::move(file)).second) throw DatabaseException("Duplicate image - " + name);
}

void Registry::LoadAudioClip(const std::string& name, MediaFile file) {
    if (!_media.AudioClips.emplace(name, std::move(file)).second) throw DatabaseException("Duplicate sound - " + name);
}

const RawRecord* Registry::Settings(ItemType type) const {
    const auto kind = _kinds.find(type);
    return kind == _kinds.end() ? nullptr : &kind->second.Records.front();
}

} // namespace GameDatabase
