#pragma once

#include "combat/views/ObjectTemplate.h"
#include "database/records/Forward.h"

#include <optional>
#include <string_view>

namespace Combat {

class Artwork;

// The template of whatever is no bullet, by its path.
std::optional<ObjectTemplate> BuildUnit(Artwork& artwork, std::string_view path);

// The shield or the segment of a tail that a record describes; none for a record without a kind.
std::optional<ObjectTemplate> BuildUnit(Artwork& artwork, const GameDatabase::GameObjectPrefab& record);

} // namespace Combat
