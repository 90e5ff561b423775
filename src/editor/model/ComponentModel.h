#pragma once

#include "constructor/components/ComponentInfo.h"
#include "editor/model/ShipElement.h"

#include <memory>
#include <vector>

namespace ShipEditor {

// A place in a layout. X counts to the right, towards the nose, and Y downwards.
struct Cell {
    int X = 0;
    int Y = 0;

    Cell operator+(Cell other) const { return {X + other.X, Y + other.Y}; }
    bool operator==(const Cell&) const = default;
};

// The cells that a component covers when the upper left corner of its grid is at `corner`, in reading order.
std::vector<Cell> FilledCells(const GameDatabase::Component& component, Cell corner = {});

struct ComponentSettings {
    int KeyBinding = 0; // -n: works by itself at energy level n
    int Behaviour = 0;  // of a drone bay's drones
    bool Locked = false;
};

// A component that is installed in the editor.
struct ComponentModel {
    int Id = 0; // its index in the layout's list, which changes when another one is removed
    Cell Position;
    Constructor::ComponentInfo Info;
    ComponentSettings Settings;
    ShipElementType Location = ShipElementType::Ship;

    const GameDatabase::Component& Data() const { return Info.Data(); }
};

// Undo commands and the component card still read a component after it has been removed.
using ComponentHandle = std::shared_ptr<const ComponentModel>;

} // namespace ShipEditor
