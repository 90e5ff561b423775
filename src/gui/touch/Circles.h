#pragma once

#include "common/math/Color.h"
#include "engine/graphics/Shape.h"

// The round shapes that touch controls, radar marks and key names are made of.
namespace Gui {

void AddDisc(Engine::Shape& shape, Common::Vector2 center, float radius, Common::Color middle, Common::Color rim);
// A line with soft edges. A share below 1 draws only that much, clockwise from the top.
void AddRing(Engine::Shape& shape, Common::Vector2 center, float radius, float width, Common::Color color,
             float share = 1);
// Light around a disc of this radius, which fades outwards.
void AddGlow(Engine::Shape& shape, float radius, float width, Common::Color color);
// A line with soft edges that lies inside the area.
void AddRoundedFrame(Engine::Shape& shape, const Common::Rect& area, float cornerRadius, float width,
                     Common::Color color);

} // namespace Gui
