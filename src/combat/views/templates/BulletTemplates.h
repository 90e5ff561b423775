#pragma once

#include "combat/views/ObjectTemplate.h"
#include "database/records/Forward.h"

#include <optional>
#include <string_view>

namespace Combat {

class Artwork;

// The template that a record describes; none for an unknown shape.
std::optional<ObjectTemplate> BuildBullet(Artwork& artwork, const GameDatabase::BulletPrefab& record);

// One of the game's own, by its name under "Combat/Bullets/".
std::optional<ObjectTemplate> BuildBullet(Artwork& artwork, std::string_view name);

} // namespace Combat
