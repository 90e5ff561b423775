#pragma once

#include "combat/views/ObjectTemplate.h"
#include "common/values/ResourceIds.h"
#include "database/records/Forward.h"
#include "engine/Context.h"

#include <map>
#include <string>
#include <string_view>

namespace GameDatabase {
struct PrefabId;
}

namespace Combat {

class Artwork;

// Finds the template of a unit by its name or by its record. Each is built once and lives as long as the scene.
//
// The names are "Combat/Ships/Default", "Combat/Guns/turret", "Combat/Satellites/default", and those under
// "Combat/Objects/", "Combat/Exploration/" and "Combat/Bullets/". A hull's collider is a circle until its factory
// gives it an outline.
class Templates : public Engine::Service {
public:
    explicit Templates(Engine::Context& scene);

    const ObjectTemplate& Get(std::string_view path); // for the game's own names; it throws for any other
    const ObjectTemplate* Find(std::string_view path);
    const ObjectTemplate* Find(const GameDatabase::PrefabId& id);
    // A record without a kind is logged once and gives null, as no record does.
    const ObjectTemplate* Find(const GameDatabase::GameObjectPrefab* record);

    // Without a record, the bullet is an unseen area. An unknown shape is logged once and gives null.
    const ObjectTemplate* FindBullet(const GameDatabase::BulletPrefab* record);
    // For ammunition of the older form. An unknown name gives a plain laser or a ball of plasma.
    const ObjectTemplate& GetBulletObsolete(const GameDatabase::PrefabId& id, bool isBeam);

    Engine::Sprite Picture(const Common::SpriteId& id);

private:
    Artwork& _artwork;
    std::map<std::string, std::optional<ObjectTemplate>, std::less<>> _named;
    std::map<const void*, std::optional<ObjectTemplate>> _fromRecords;
};

} // namespace Combat
