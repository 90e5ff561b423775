#pragma once

#include "combat/ships/System.h"

#include <memory>
#include <vector>

namespace Combat {

// The systems of a ship. A system's place in the list is its index in the controls. A ship that is disposed has none.
class ShipSystems {
public:
    int Count() const { return static_cast<int>(_systems.size()); }
    System& operator[](int index) const { return *_systems.at(index); }
    const std::vector<std::unique_ptr<System>>& All() const { return _systems; }

    // The system at this index if it is of that kind, such as `Weapon`.
    template <class Kind> Kind* As(int index) const { return dynamic_cast<Kind*>(&(*this)[index]); }

    // The indices of the systems of a kind that pass the test.
    template <class Kind, class Test> std::vector<int> FindAll(Test test) const {
        std::vector<int> indices;
        for (int i = 0; i < Count(); ++i)
            if (const auto* system = As<Kind>(i); system && test(*system)) indices.push_back(i);
        return indices;
    }
    // The first of them, or -1.
    template <class Kind, class Test> int FindFirst(Test test) const {
        for (int i = 0; i < Count(); ++i)
            if (const auto* system = As<Kind>(i); system && test(*system)) return i;
        return -1;
    }
    template <class Kind> int FindFirst() const {
        return FindFirst<Kind>([](const Kind&) { return true; });
    }

    // The indices of the systems on each key that is in use, the lowest key first.
    std::vector<std::vector<int>> GetKeyBindings() const;

private:
    friend class Ship;
    std::vector<std::unique_ptr<System>> _systems;
};

} // namespace Combat
