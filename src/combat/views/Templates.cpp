#include "combat/views/Templates.h"

#include "combat/views/View.h"
#include "database/records/Ammunition.h"
#include "database/records/VisualEffects.h"
#include "services/ResourceLocator.h"

namespace Combat {

Templates::Templates(Engine::Context& scene) : _resources(scene) {}

const ObjectTemplate& Templates::Get(std::string_view path) {
    return *Find(path);
}

const ObjectTemplate* Templates::Find(std::string_view path) {
    using enum ObjectTemplate::ColliderKind;
    auto& found = _named[std::string(path)];
    for (const auto* name : {"Default", "default", "Decoy", "Objects/Asteroid", "RepairBot", "WormSegment"})
        if (path.ends_with(name)) found = {.Body = ObjectTemplate::BodyKind::Rigid, .Shape = {.IsSolid = true}};
    if (path.ends_with("WormSegment")) found.WormTail.emplace();
    if (path.ends_with("Hook")) found.Body = ObjectTemplate::BodyKind::Rigid;
    if (path.ends_with("PointDefense")) found.Collider = Search;
    if (path.ends_with("/Laser")) found.Collider = Ray;
    if (path.ends_with("PiercingLaserBeam")) found.Collider = PiercingRay;
    return &found;
}

const ObjectTemplate* Templates::Find(const GameDatabase::PrefabId& id) {
    return id ? Find(id.Path()) : nullptr;
}

const ObjectTemplate* Templates::Find(const GameDatabase::GameObjectPrefab* record) {
    if (!record) return nullptr;
    return Find(record->Type == GameDatabase::ObjectPrefabType::WormTailSegment ? "WormSegment" : "EnergyShield");
}

const ObjectTemplate* Templates::FindBullet(const GameDatabase::BulletPrefab* record) {
    using enum GameDatabase::BulletShape;
    if (record && record->Shape == Harpoon) return Find("Hook");
    if (record && record->Shape == PiercingLaser) return Find("PiercingLaserBeam");
    return &GetBulletObsolete({}, record && IsBeam(record->Shape));
}

const ObjectTemplate& Templates::GetBulletObsolete(const GameDatabase::PrefabId&, bool isBeam) {
    return Get(isBeam ? "Combat/Bullets/Laser" : "Combat/Bullets/Plasma2");
}

Engine::Sprite Templates::Picture(const Common::SpriteId& id) {
    return _resources.GetSprite(id);
}

} // namespace Combat
