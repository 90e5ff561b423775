#pragma once

#include "combat/effects/Effect.h"
#include "engine/graphics/Sprite.h"

#include <memory>
#include <string_view>

namespace GameDatabase {
struct VisualEffectElement;
}

namespace Combat {

class Artwork;

// One of the game's own effects, or null for an unknown name. A sprite replaces the picture of those that have one.
std::unique_ptr<Effect> BuildEffect(Artwork& artwork, std::string_view name, const Engine::Sprite& sprite);

// One copy of an element. A shake, like an unknown type, shows nothing.
std::unique_ptr<Effect> BuildEffect(Artwork& artwork, const GameDatabase::VisualEffectElement& element);

} // namespace Combat
