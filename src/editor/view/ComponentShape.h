#pragma once

#include "editor/model/ComponentModel.h"
#include "engine/controls/Control.h"

namespace ShipEditor {

// The cells that a component needs, as they look on a hull.
class ComponentShape : public Engine::Control {
public:
    using Control::Control;

    void Set(const GameDatabase::Component& component);

protected:
    void Paint(std::vector<Engine::Shape>& picture) override;

private:
    std::vector<Cell> _cells;
    GameDatabase::CellType _type = GameDatabase::CellType::Empty;
};

} // namespace ShipEditor
