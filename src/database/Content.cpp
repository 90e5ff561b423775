/*
 * Turns the raw records of a registry into typed ones that point at each other. Loading asks for
 * the enabled records kind by kind, and a record under construction asks Get or Demand for those
 * it refers to, which makes them on the spot. Settings come last; without a registry they are made
 * from defaults.
 */
#include "database/Content.h"

#include "database/records/All.h"
#include "database/sources/Registry.h"

namespace GameDatabase {

template <class T> const T* Content::Get(int id) {
    // A record is known from the time its construction begins, so two records that refer to each
    // other end here instead of recursing for ever.
    if (const auto* known = Find<T>(id)) return known;
    const auto* raw = _registry->Of(T::RecordType).Find(id);
    if (!raw || raw->Disabled) return nullptr;
    Reader reader(&raw->Object, this, &raw->FileName);
    auto record = Make<T>();
    return static_cast<const T*>(_owned.emplace_back(std::move(record)).get());
}

template <class T> const T* Content::Demand(int id) {
    const auto* record = Get<T>(id);
    if (!record) Fail("Data not found " + ItemId<T>(id).ToString());
    return record;
}

template <class... T> void Content::LoadItems(KindList<T...>) {
    const auto load = [this]<class Kind>(std::type_identity<Kind>) {
        // Demand fails on a disabled record, so those are passed over first.
        for (const auto& raw : _registry->Of(Kind::RecordType).Records)
            if (!raw.Disabled) Demand<Kind>(raw.Id);
    };
    (load(std::type_identity<T>()), ...);
}

template <class... T> void Content::LoadSettings(KindList<T...>) {
    const auto load = [this]<class Kind>(std::shared_ptr<const Kind>& settings) {
        const auto* raw = _registry ? _registry->Settings(Kind::RecordType) : nullptr;
        Reader reader(raw ? &raw->Object : nullptr, _registry ? this : nullptr, raw ? &raw->FileName : nullptr);
        settings = std::static_pointer_cast<const Kind>(Make<Kind>());
    };
    (load(std::get<std::shared_ptr<const T>>(_settings)), ...);
}

void* Content::Find(ItemType type, int id) const {
    const auto kind = _known.find(type);
    if (kind == _known.end()) return nullptr;
    const auto found = kind->second.find(id);
    return found == kind->second.end() ? nullptr : found->second;
}

Content::Content() {
    LoadSettings(SettingsKinds());
}

Content::Content(Registry& registry, std::string modName) : ModName(std::move(modName)), _registry(&registry) {
    LoadItems(ItemKinds());
    Media = registry.TakeMedia();
    LoadSettings(SettingsKinds());
    // Get can make new records only up to here; later lookups go through Find.
    _registry = nullptr;
}

} // namespace GameDatabase
