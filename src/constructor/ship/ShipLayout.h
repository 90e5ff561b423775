#pragma once

#include "common/streams/ByteStream.h"
#include "database/Types.h"

#include <span>

namespace Constructor {

using GameDatabase::CellType;

// Whole cells, both ends included.
struct LayoutRect {
    int XMin;
    int YMin;
    int XMax;
    int YMax;

    LayoutRect(int xMin, int yMin, int xMax, int yMax);

    int Width() const { return XMax - XMin + 1; }
    int Height() const { return YMax - YMin + 1; }
    int Square() const { return Width() * Height(); }
    bool IsInsideRect(int x, int y) const { return x >= XMin && x <= XMax && y >= YMin && y <= YMax; }

    // Cells are numbered row after row.
    int ToArrayIndex(int x, int y) const { return x - XMin + (y - YMin) * Width(); }
    int X(int index) const { return XMin + index % Width(); }
    int Y(int index) const { return YMin + index / Width(); }

    bool operator==(const LayoutRect&) const = default;
};

// The cells of a ship: those of its hull, and those that its owner has added around them.
//
// Cells may be added wherever an empty place touches the hull; there the layout reads as `Customizable`. A weapon cell
// that was added reads as `CustomWeapon`.
class ShipLayout {
public:
    static constexpr CellType Customizable{GameDatabase::Layout::CustomizableCell};
    static constexpr CellType CustomWeapon{GameDatabase::Layout::CustomWeaponCell};

    // The hull's layout must outlive this one.
    ShipLayout(const GameDatabase::Layout& hull, bool isExpandable);

    CellType operator()(int x, int y) const { // empty outside
        return _rect.IsInsideRect(x, y) ? CellType{_cells[_rect.ToArrayIndex(x, y)]} : CellType::Empty;
    }
    int CellCount() const { return _hull->CellCount() + _extraCells; }
    int Size() const { return _hull->Size(); } // of the hull's own grid
    const LayoutRect& Rect() const { return _rect; }

    bool IsExpandable() const { return _isExpandable; }
    int ExtraCells() const { return _extraCells; }
    int TotalExtraCells() const { return _totalExtraCells; } // how many there can be

    // An outer cell may come anywhere around the hull, the others only beside a hull cell of their kind.
    bool IsCellValid(int x, int y, CellType type) const;
    // A cell that was added may be changed again; that counts as one more.
    bool TryAddCell(int x, int y, CellType type);
    // Fills every place with what suits its neighbours. These cells come with the ship: they are neither counted as
    // added nor saved.
    void FullyUpgrade();
    void Reset();

    // The added cells, one byte for each place around the hull; nothing when there are none.
    Common::Bytes Serialize() const;
    void Deserialize(std::span<const std::uint8_t> bytes); // also the form of earlier versions

private:
    bool IsCustomizable(int x, int y) const {
        return HullCell(x, y) == CellType::Empty && (*this)(x, y) != CellType::Empty;
    }
    CellType HullCell(int x, int y) const { return CellType{(*_hull)(x, y)}; }
    bool HasHullNeighbour(int x, int y, CellType type) const;
    bool TryDeserialize(std::span<const std::uint8_t> bytes);
    void DeserializeObsolete(std::span<const std::uint8_t> bytes);

    const GameDatabase::Layout* _hull;
    bool _isExpandable;
    LayoutRect _rect;
    std::string _cells;
    int _totalExtraCells = 0;
    int _extraCells = 0;
};

} // namespace Constructor
