#pragma once

#include "database/records/Ships.h"
#include "services/ResourceLocator.h"

namespace Gui {

// The small picture of a hull. One that has none is shown by its model.
inline Engine::Sprite HullIcon(const GameDatabase::Ship& hull, Services::ResourceLocator& resources) {
    const auto icon = resources.GetSprite(hull.IconImage);
    return icon ? icon : resources.GetSprite(hull.ModelImage);
}

} // namespace Gui
