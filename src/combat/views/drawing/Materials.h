#pragma once

#include "engine/graphics/Material.h"

// The surfaces of a battle. None has properties, so each takes one draw call for each picture.
namespace Combat::Materials {

// Additive light that turns white where its picture is densest: a hot core in a coloured glow.
const Engine::Material& Glow();
// It looks like `Glow`, but covers what is behind it, so that many layers of it keep their colour.
const Engine::Material& SolidGlow();

// An unpainted hull. With a negative alpha it draws a line of light around the hull instead, so that a ship and its
// outline share a draw call; from -1 on, the line is broken, and -1.5 has the strength of -0.5. For that, the sprite
// must reach beyond its picture: see `WithMargin`.
const Engine::Material& Hull();

// A burnt hull with holes. Whatever the alpha has above 1 is the heat with which their edges still glow.
const Engine::Material& Wreck();

// The blurred shape of a picture in the tint's colour. The sprite needs a margin here too.
const Engine::Material& Shadow();
const Engine::Material& SoftShadow(); // of what is far above the ground

// Rough stone on a mesh, lit from the upper left with a cold edge at the lower right.
const Engine::Material& Rock();

} // namespace Combat::Materials
