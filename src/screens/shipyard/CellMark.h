#pragma once

#include "editor/view/CellPainter.h"
#include "engine/controls/layout/Form.h"

namespace Screens {

// A cell as the hull shows it, for the button that chooses its kind.
class CellMark : public Engine::Control {
public:
    CellMark(Engine::Form& form, std::string_view name, GameDatabase::CellType type)
        : Control(form, name),
          _type(type) {}

protected:
    void Paint(std::vector<Engine::Shape>& picture) override {
        auto& shape = picture.emplace_back();
        ShipEditor::CellPainter(shape, Width()).AddCell({}, _type);
        for (auto& corner : shape.Corners)
            corner.Position = (corner.Position - ShipEditor::CellPainter::Center({})) * Width();
    }

private:
    const GameDatabase::CellType _type;
};

} // namespace Screens
