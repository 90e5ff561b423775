#pragma once

#include "common/math/Color.h"
#include "engine/graphics/Shape.h"

// The round shapes that touch controls and radar marks are made of.
namespace Gui {

void AddDisc(Engine::Shape& shape, Common::Vector2 center, float radius, Common::Color middle, Common::Color rim);
// A line with soft edges. A share below 1 draws only that much, clockwise from the top.
void AddRing(Engine::Shape& shape, Common::Vector2 center, float radius, float width, Common::Color color,
             float share = 1);
void AddSector(Engine::Shape& shape, float radius, Common::Color color, float share);

} // namespace Gui
