#pragma once

#include "editor/stats/StatLine.h"

namespace Constructor {
class ShipModel;
}
namespace GameDatabase {
struct Satellite;
}
namespace Services {
class Localization;
}

// What a bare hull offers, line by line, whatever is installed on it.
namespace Screens {

ShipEditor::StatLines GetShipDescription(const Constructor::ShipModel& model,
                                         const Services::Localization& localization);
ShipEditor::StatLines GetSatelliteDescription(const GameDatabase::Satellite& satellite);

} // namespace Screens
