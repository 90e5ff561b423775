#pragma once

#include "constructor/ship/ShipTools.h"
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

// Hulls in one list keep their sizes to each other, and the largest fill their place.
inline float HullIconScale(const GameDatabase::Ship& hull, Services::ResourceLocator& resources) {
    return std::min(resources.GetSprite(hull.IconImage) ? hull.IconScale : Constructor::IconSize(hull.SizeClass), 1.f);
}

inline void ShowHullIcon(Engine::Picture& picture, const GameDatabase::Ship& hull,
                         Services::ResourceLocator& resources) {
    picture.Set(HullIcon(hull, resources));
    picture.SetScale(HullIconScale(hull, resources));
}

} // namespace Gui
