#pragma once

#include "database/records/Ships.h"
#include "engine/controls/display/Picture.h"
#include "services/ResourceLocator.h"

#include <algorithm>

namespace Gui {

// The small picture of a hull. One that has none is shown by its model.
inline Engine::Sprite HullIcon(const GameDatabase::Ship& hull, Services::ResourceLocator& resources) {
    const auto icon = resources.GetSprite(hull.IconImage);
    return icon ? icon : resources.GetSprite(hull.ModelImage);
}

// Hulls in one list keep their sizes to each other. Small ones are enlarged, and the largest fill their place.
inline void ShowHullIcon(Engine::Picture& picture, const GameDatabase::Ship& hull, float enlargement,
                         Services::ResourceLocator& resources) {
    picture.Set(HullIcon(hull, resources));
    picture.SetScale(resources.GetSprite(hull.IconImage) ? std::min(hull.IconScale * enlargement, 1.f) : 1);
}

} // namespace Gui
