/*
 * Keeps a grid of cells that starts as a copy of the hull, with the empty places beside it marked
 * as open. `Reset` sets up this state, and both readers of saved bytes start from it. Cells added
 * singly or read from a save pass `IsCellValid`, whose neighbour test looks at the hull alone, so
 * they can come in any order. `Serialize` and `TryDeserialize` must walk the places in the same
 * row order, since the bytes carry no positions.
 */
#include "constructor/ship/ShipLayout.h"

#include "common/Trace.h"

#include <stdexcept>

namespace Constructor {
namespace {

// The hull's own grid, and one more cell on each side where the hull reaches the border.
LayoutRect RectAround(const GameDatabase::Layout& hull, bool isExpandable) {
    const int last = hull.Size() - 1;
    if (!isExpandable) return {0, 0, last, last};
    bool left = false, top = false, right = false, bottom = false;
    for (int i = 0; i <= last; ++i) {
        left |= hull(0, i) != GameDatabase::Layout::EmptyCell;
        top |= hull(i, 0) != GameDatabase::Layout::EmptyCell;
        right |= hull(last, i) != GameDatabase::Layout::EmptyCell;
        bottom |= hull(i, last) != GameDatabase::Layout::EmptyCell;
    }
    // A true flag counts as 1: a hull of size 5 that touches only its left border gets x from -1
    // to 4 and y from 0 to 4.
    return {-left, -top, last + right, last + bottom};
}

// The stored form of a place around the hull is its index here.
constexpr std::string_view StoredCells = "*125X";
// The order is part of the save format and has to match `StoredCells`: one serves to write the
// index, the other to read it.
constexpr struct {
    CellType Type;
    const char* Name;
} StoredTypes[] = {{ShipLayout::Customizable, ""},
                   {CellType::Outer, "Outer"},
                   {CellType::Inner, "Inner"},
                   {CellType::Engine, "Engine"},
                   {CellType::Weapon, "Weapon"}};

void LogRefusal(const std::string& type, int x, int y) {
    Common::Trace::LogError("Invalid modification" + type + " [" + std::to_string(x) + "," + std::to_string(y) + "]");
}

} // namespace

LayoutRect::LayoutRect(int xMin, int yMin, int xMax, int yMax) : XMin(xMin), YMin(yMin), XMax(xMax), YMax(yMax) {
    // A hull grid of size 0 ends here, as its last index is -1. Cell numbers are split by dividing
    // by the width, which this keeps at 1 or more.
    if (xMax < xMin || yMax < yMin) throw std::invalid_argument("A layout needs cells");
}

ShipLayout::ShipLayout(const GameDatabase::Layout& hull, bool isExpandable)
    : _hull(&hull),
      _isExpandable(isExpandable),
      _rect(RectAround(hull, isExpandable)),
      _cells(_rect.Square(), GameDatabase::Layout::EmptyCell) {
    Reset();
}

void ShipLayout::Reset() {
    _extraCells = 0;
    _totalExtraCells = 0;
    for (int i = 0; i < _rect.Square(); ++i) {
        const int x = _rect.X(i);
        const int y = _rect.Y(i);
        _cells[i] = (*_hull)(x, y);
        if (!_isExpandable || HullCell(x, y) != CellType::Empty) continue;
        // Only the four sides count, not the corners, and only hull cells, so open places don't
        // spread outwards.
        const bool touchesHull = HullCell(x, y - 1) != CellType::Empty || HullCell(x - 1, y) != CellType::Empty ||
                                 HullCell(x + 1, y) != CellType::Empty || HullCell(x, y + 1) != CellType::Empty;
        if (!touchesHull) continue;
        _cells[i] = GameDatabase::Layout::CustomizableCell;
        ++_totalExtraCells;
    }
}

bool ShipLayout::HasHullNeighbour(int x, int y, CellType type) const {
    return HullCell(x - 1, y) == type || HullCell(x + 1, y) == type || HullCell(x, y - 1) == type ||
           HullCell(x, y + 1) == type;
}

bool ShipLayout::IsCellValid(int x, int y, CellType type) const {
    if (!_isExpandable || !IsCustomizable(x, y)) return false;
    switch (type) {
    case CellType::Outer: return true;
    case CellType::Inner:
    case CellType::Engine:
    case CellType::Weapon: return HasHullNeighbour(x, y, type);
    default: return false; // could not be saved
    }
}

bool ShipLayout::TryAddCell(int x, int y, CellType type) {
    if (!IsCellValid(x, y, type)) return false;
    _cells[_rect.ToArrayIndex(x, y)] = static_cast<char>(type == CellType::Weapon ? CustomWeapon : type);
    ++_extraCells;
    return true;
}

void ShipLayout::FullyUpgrade() {
    for (int i = 0; i < _rect.Square(); ++i) {
        if (_cells[i] != GameDatabase::Layout::CustomizableCell) continue;
        const auto touches = [&](CellType type) { return HasHullNeighbour(_rect.X(i), _rect.Y(i), type); };
        // The first match wins: a place between an inner and an engine cell becomes inner.
        _cells[i] = static_cast<char>(touches(CellType::Weapon)   ? CustomWeapon
                                      : touches(CellType::Inner)  ? CellType::Inner
                                      : touches(CellType::Engine) ? CellType::Engine
                                                                  : CellType::Outer);
    }
}

Common::Bytes ShipLayout::Serialize() const {
    Common::Bytes bytes;
    if (_extraCells == 0) return bytes;
    for (int i = 0; i < _rect.Square(); ++i)
        if (IsCustomizable(_rect.X(i), _rect.Y(i)))
            bytes.push_back(static_cast<std::uint8_t>(StoredCells.find(_cells[i])));
    return bytes;
}

void ShipLayout::Deserialize(std::span<const std::uint8_t> bytes) {
    if (!_isExpandable) return;
    // A byte of 5 or more stops the first attempt, and the older reader starts over from `Reset`,
    // so nothing of that attempt remains. No bytes at all leave the layout without additions.
    if (!TryDeserialize(bytes)) DeserializeObsolete(bytes);
}

bool ShipLayout::TryDeserialize(std::span<const std::uint8_t> bytes) {
    Reset();
    for (int i = 0; i < _rect.Square() && !bytes.empty(); ++i) {
        if (_cells[i] != GameDatabase::Layout::CustomizableCell) continue;
        const auto stored = bytes.front();
        if (stored >= std::size(StoredTypes)) return false;
        const auto& [type, name] = StoredTypes[stored];
        // Bytes 0, 3 leave the first place open and try an engine cell at the second; places
        // beyond the last byte stay open. A refused cell still uses up its byte, so the later ones
        // keep their places.
        if (stored != 0 && !TryAddCell(_rect.X(i), _rect.Y(i), type))
            LogRefusal(std::string(" - ") + name, _rect.X(i), _rect.Y(i));
        bytes = bytes.subspan(1);
    }
    return true;
}

// Cell characters along the hull's own grid; a '0' and a count skip that many cells.
void ShipLayout::DeserializeObsolete(std::span<const std::uint8_t> bytes) {
    Reset();
    std::size_t i = 0;
    for (int cell = 0; cell < _rect.Square() && i < bytes.size(); ++i) {
        // The count is the byte's value, not a digit. On a grid of size 5, a '0' and then the
        // value 7 lead from the start to cell 7, which is x = 2, y = 1.
        if (bytes[i] == '0') {
            if (++i == bytes.size()) return;
            cell += bytes[i];
        } else {
            const int x = cell % Size();
            const int y = cell / Size();
            if (!TryAddCell(x, y, CellType{bytes[i]})) LogRefusal("", x, y);
            ++cell;
        }
    }
}

} // namespace Constructor
