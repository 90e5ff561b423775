#pragma once

#include "database/sources/Registry.h"

namespace GameDatabase {

// The records of a mod that was made for an earlier version, while they are brought up to date. A mod may hold several
// with the same id; which one counts is settled when they are handed on.
class OldRecords : public ContentReceiver {
public:
    explicit OldRecords(Registry& result) : _result(result) {}

    void LoadJson(const std::string& name, const std::string& text) override;
    void LoadLocalization(const std::string& name, std::string text) override { _result.LoadLocalization(name, text); }
    void LoadImage(const std::string& name, MediaFile file) override { _result.LoadImage(name, std::move(file)); }
    void LoadAudioClip(const std::string& name, MediaFile file) override {
        _result.LoadAudioClip(name, std::move(file));
    }

    std::deque<RawRecord>& Of(ItemType type) { return _kinds[type]; }
    std::unordered_map<int, const RawRecord*> ById(ItemType type); // throws when two have the same id
    RawRecord* Settings(ItemType type);                            // none when the mod has no such record
    RawRecord& MakeSettings(ItemType type);
    RawRecord& Add(ItemType type, int id); // with everything by default

    void HandOn();

private:
    Registry& _result;
    std::map<ItemType, std::deque<RawRecord>> _kinds;
};

} // namespace GameDatabase
