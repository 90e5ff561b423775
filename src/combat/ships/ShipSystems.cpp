/*
 * Groups the systems that a pilot switches by their key: the keys 2, -1, 0, 2 give {2}, {0, 3}.
 */
#include "combat/ships/ShipSystems.h"

#include <map>

namespace Combat {

std::vector<std::vector<int>> ShipSystems::GetKeyBindings() const {
    std::map<int, std::vector<int>> byKey;
    for (int i = 0; i < Count(); ++i)
        if (!_systems[i]->IsAutomatic()) byKey[_systems[i]->KeyBinding()].push_back(i);

    std::vector<std::vector<int>> groups;
    for (auto& entry : byKey) groups.push_back(std::move(entry.second));
    return groups;
}

} // namespace Combat
