#pragma once

#include "database/Enums.h"

#include <string>

namespace Gui {

// A ship's class as it is written everywhere: the better its equipment, the more stars.
inline std::string ClassStars(GameDatabase::DifficultyClass shipClass) {
    std::string stars;
    for (int star = 0; star < static_cast<int>(shipClass); ++star) stars += "★";
    return stars;
}

} // namespace Gui
