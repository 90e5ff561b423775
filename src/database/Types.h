#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"
#include "common/values/ResourceIds.h"
#include "database/Enums.h"

#include <algorithm>
#include <compare>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace GameDatabase {

using Common::AudioClipId;
using Common::SpriteId;
using Common::Vector2;

// Faulty content: a duplicate, an unknown kind, a reference that leads nowhere.
struct DatabaseException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// "Ship_12", "LootModel_3", "Technology_NULL". Saved games and messages carry this text.
std::string ItemText(ItemType type, int id);

// The id of one record of a kind; below zero: none.
template <class T> struct ItemId {
    int Value = -1;

    constexpr ItemId() = default;
    constexpr ItemId(int value) : Value(value) {}

    constexpr bool IsNull() const { return Value < 0; }
    std::string ToString() const { return ItemText(T::RecordType, Value); }
    constexpr auto operator<=>(const ItemId&) const = default;
};

[[noreturn]] void FailIndex(std::size_t index, std::size_t size);

// A list that never changes; copies share it.
template <class T> class List {
public:
    List() = default;
    explicit List(std::vector<T> items) {
        if (!items.empty()) _items = std::make_shared<const std::vector<T>>(std::move(items));
    }

    auto begin() const { return _items ? _items->data() : nullptr; }
    auto end() const { return _items ? _items->data() + _items->size() : nullptr; }
    std::size_t size() const { return _items ? _items->size() : 0; }
    bool empty() const { return !_items; }
    const T& operator[](std::size_t index) const {
        if (index >= size()) FailIndex(index, size()); // a mod decides how long its lists are
        return (*_items)[index];
    }
    T FirstOrDefault() const { return empty() ? T() : _items->front(); }
    int IndexOf(const T& item) const { // -1: not there
        const auto found = std::find(begin(), end(), item);
        return found == end() ? -1 : static_cast<int>(found - begin());
    }

    friend List operator+(const List& list, T item) {
        std::vector<T> items(list.begin(), list.end());
        items.push_back(std::move(item));
        return List(std::move(items));
    }

private:
    std::shared_ptr<const std::vector<T>> _items; // none: empty
};

// A few distinct values.
template <class T> class Set {
public:
    Set() = default;
    explicit Set(std::vector<T> items) : _items(std::move(items)) {
        std::sort(_items.begin(), _items.end());
        _items.erase(std::unique(_items.begin(), _items.end()), _items.end());
    }

    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    std::size_t size() const { return _items.size(); }
    bool empty() const { return _items.empty(); }
    bool Contains(T item) const { return std::binary_search(_items.begin(), _items.end(), item); }

private:
    std::vector<T> _items;
};

// "#RRGGBB" or "#AARRGGBB". Anything else is white; what begins with "#" and is no number is logged, too.
Common::Color ParseColor(std::string_view text);
std::string ColorText(Common::Color color);

// The colour of something that may take after its owner, such as the flash of a weapon. Throws where the mode is
// unknown.
Common::Color Apply(ColorMode mode, Common::Color own, Common::Color owner);

// The square cell grid of a hull or a component, row after row. Cells outside read as empty.
class Layout {
public:
    static constexpr char EmptyCell = '0';
    static constexpr char CustomizableCell = '*'; // may become a cell of the hull
    static constexpr char CustomWeaponCell = 'X'; // a weapon cell that a modification has added

    Layout() = default; // no text, no cells
    explicit Layout(std::string_view text);

    const std::string& Data() const { return _cells; }
    int Size() const { return _size; }
    int CellCount() const { return _cellCount; } // in the text as it was given

    char operator()(int x, int y) const { return IsInside(x, y) ? _cells[x + y * _size] : EmptyCell; }
    void Set(int x, int y, char cell) {
        if (IsInside(x, y)) _cells[x + y * _size] = cell;
    }

private:
    bool IsInside(int x, int y) const { return x >= 0 && y >= 0 && x < _size && y < _size; }

    std::string _cells;
    int _size = 0;
    int _cellCount = 0;
};

// The number of a quest's node, 0 to 1000.
struct NodeId {
    int Value = 0;

    constexpr NodeId() = default;
    constexpr NodeId(int value) : Value(std::clamp(value, 0, 1000)) {}
    constexpr operator int() const { return Value; }
};

// Names something that a battle shows.
struct PrefabId {
    enum class Type { Undefined, Bullet, Object, Effect };

    std::string Name;
    Type Kind = Type::Undefined;

    explicit operator bool() const { return !Name.empty(); }
    std::string Path() const; // "Combat/Effects/Name"
};

} // namespace GameDatabase

template <class T> struct std::hash<GameDatabase::ItemId<T>> {
    std::size_t operator()(GameDatabase::ItemId<T> id) const { return static_cast<std::size_t>(id.Value); }
};
