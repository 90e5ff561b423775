#pragma once

#include "editor/view/ComponentIcon.h"

#include <memory>
#include <optional>
#include <vector>

namespace ShipEditor {

class CellPainter;
class ShipLayoutModel;

// How a hull or a satellite looks in the editor: its picture, its cells, its components, and where a dragged component
// would go. It draws in the coordinates of a `CellPainter` and keeps its shapes until something changes.
class LayoutView {
public:
    // Without a layout nothing is shown. The layout must stay until this is called again.
    void Initialize(const ShipLayoutModel* layout, Engine::Sprite picture, Services::ResourceLocator& resources);
    void UpdateComponents();
    void SetZoom(float screenUnitsPerCell);

    // The preview of a component that is dragged; none hides it.
    void ShowSelection(Cell position, const GameDatabase::Component* component);
    // Lights up an installed component, if it is one of this layout.
    void Highlight(ComponentHandle component);

    Common::Rect Area() const;                             // of the layout's whole rectangle
    const Common::Rect& Bounds() const { return _bounds; } // of the cells that are there

    void Draw(Engine::Canvas& canvas, const Engine::Placement& placement) const;

private:
    struct Letters {
        std::shared_ptr<const Engine::TextBlock> Text;
        Common::Vector2 Center;
        float Scale;
    };

    void PaintCells();
    void PaintFreeCell(CellPainter& painter, Cell cell);
    void PaintComponent(CellPainter& painter, const ComponentModel& component) const;
    void PaintSuitableCells();
    void PaintSelection();

    const ShipLayoutModel* _layout = nullptr;
    Services::ResourceLocator* _resources = nullptr;
    Engine::Sprite _picture;
    std::vector<Cell> _hullCells;
    Common::Rect _bounds;
    float _zoom = 1;

    Engine::Shape _cells;
    Engine::Shape _locks;
    std::vector<ComponentIcon> _icons;
    std::vector<Letters> _letters;

    ComponentHandle _highlighted;
    const GameDatabase::Component* _dragged = nullptr;
    Cell _draggedAt;
    Engine::Shape _suitableCells;
    Engine::Shape _selection;
};

} // namespace ShipEditor
