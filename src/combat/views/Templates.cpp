/*
 * Finds templates through two caches, one by name and one by the address of a database record, and
 * builds what is missing. A failed build is stored as an empty optional, so it isn't tried again.
 * Map nodes don't move, so the pointers and references given out stay valid while this object
 * lives.
 */
#include "combat/views/Templates.h"

#include "combat/views/Artwork.h"
#include "combat/views/templates/BulletTemplates.h"
#include "combat/views/templates/UnitTemplates.h"
#include "common/Trace.h"
#include "database/records/Ammunition.h"
#include "database/records/VisualEffects.h"

#include <stdexcept>

namespace Combat {
namespace {

constexpr std::string_view BulletFolder = "Combat/Bullets/";

// Points into the cache itself, so `found` must be an element of it and not a copy.
const ObjectTemplate* Address(const std::optional<ObjectTemplate>& found) {
    return found ? &*found : nullptr;
}

// The key is the record's address, so records must stay where they are while the cache is in use.
// The error is logged when the entry is new, which keeps a bad record from filling the log.
template <class Record, class Build> const ObjectTemplate* FindOrBuild(auto& cache, const Record& record, Build build) {
    const auto [place, isNew] = cache.try_emplace(&record);
    if (isNew) {
        place->second = build();
        if (!place->second) Common::Trace::LogError("prefab not found: " + record.Id.ToString());
    }
    return Address(place->second);
}

} // namespace

Templates::Templates(Engine::Context& scene) : _artwork(scene) {}

// For names that must exist: a failed lookup ends in an exception instead of a null pointer.
const ObjectTemplate& Templates::Get(std::string_view path) {
    if (const auto* found = Find(path)) return *found;
    throw std::invalid_argument("prefab not found: " + std::string(path));
}

const ObjectTemplate* Templates::Find(std::string_view path) {
    // The map's transparent comparison lets a `string_view` be searched for without making a
    // string.
    auto place = _named.find(path);
    if (place == _named.end()) {
        // The folder is cut off for bullets, so "Combat/Bullets/Laser" reaches `BuildBullet` as
        // "Laser". Other paths are passed whole.
        auto built = path.starts_with(BulletFolder) ? BuildBullet(_artwork, path.substr(BulletFolder.size()))
                                                    : BuildUnit(_artwork, path);
        place = _named.emplace(path, std::move(built)).first;
    }
    return Address(place->second);
}

const ObjectTemplate* Templates::Find(const GameDatabase::PrefabId& id) {
    return id ? Find(id.Path()) : nullptr;
}

const ObjectTemplate* Templates::Find(const GameDatabase::GameObjectPrefab* record) {
    if (!record) return nullptr;
    return FindOrBuild(_fromRecords, *record, [&] { return BuildUnit(_artwork, *record); });
}

const ObjectTemplate* Templates::FindBullet(const GameDatabase::BulletPrefab* record) {
    if (!record) return Find("Combat/Bullets/AreaOfEffect");
    return FindOrBuild(_fromRecords, *record, [&] { return BuildBullet(_artwork, *record); });
}

const ObjectTemplate& Templates::GetBulletObsolete(const GameDatabase::PrefabId& id, bool isBeam) {
    const auto* found = Find(id);
    // An empty id and an unknown name both end here, since `Find` gives null for either.
    return found ? *found : Get(isBeam ? "Combat/Bullets/Laser" : "Combat/Bullets/Plasma2");
}

Engine::Sprite Templates::Picture(const Common::SpriteId& id) {
    return _artwork.Picture(id);
}

} // namespace Combat
