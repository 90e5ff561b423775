#pragma once

#include "constructor/ship/ShipLayout.h"
#include "editor/model/ComponentModel.h"
#include "engine/controls/Control.h"
#include "engine/graphics/Sprite.h"

#include <functional>
#include <optional>

namespace Screens {

// A hull's cells over its picture. The player selects one of the free places around them.
class ShipLayoutPanel : public Engine::Control {
public:
    using Control::Control;

    static constexpr float CellSize = 64;

    std::function<void()> OnSelected;

    void Show(const Constructor::ShipLayout& layout, Engine::Sprite picture); // It clears the selection.
    void Reset();                                                             // It shows no hull.
    std::optional<ShipEditor::Cell> Selection() const { return _selection; }
    void SetSelectionType(Constructor::CellType type); // The selected place has the colour of what will stand there.
    Common::Vector2 CenterOf(ShipEditor::Cell cell) const;

protected:
    void Paint(std::vector<Engine::Shape>& picture) override;
    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool PointerDown(Engine::PointerEvent& event) override { return IsFree(CellAt(event.Position)); }
    void PointerClick(Engine::PointerEvent& event) override;

private:
    ShipEditor::Cell CellAt(Common::Vector2 screenPoint) const;
    bool IsFree(ShipEditor::Cell cell) const;
    Common::Vector2 FromCells(Common::Vector2 point) const;

    std::optional<Constructor::ShipLayout> _layout;
    Engine::Sprite _hull;
    Common::Vector2 _middle; // of the cells that are not empty, measured in cells
    std::optional<ShipEditor::Cell> _selection;
    Constructor::CellType _selectionType = Constructor::CellType::Outer;
};

} // namespace Screens
