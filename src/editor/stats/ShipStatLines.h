#pragma once

#include "constructor/stats/ShipStats.h"
#include "editor/stats/StatLine.h"

namespace ShipEditor {

class ShipEditorModel;

// The edited ship's numbers without any bonus of its pilot. A component that needs more energy than the ship has left
// counts only with its drawbacks.
Constructor::ShipStats CalculateStats(const ShipEditorModel& editor, const GameDatabase::ShipSettings& settings);

// The same as text. A starbase has no lines about moving.
struct ShipStatLines {
    explicit ShipStatLines(const Constructor::ShipStats& stats);

    StatLines Summary; // hit points, energy, speed and turn rate
    StatLines Hull;
    StatLines Power; // energy and engines
    StatLines Weapons;
    StatLines Drones;
    StatLines Resistances;
};

} // namespace ShipEditor
