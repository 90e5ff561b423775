#include "world/player/fleet/ShipSquad.h"

#include "common/containers/Sequences.h"
#include "constructor/ship/CommonShip.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <map>
#include <optional>
#include <stdexcept>

using GameDatabase::SizeClass;

namespace Player {
namespace {

// The number of free slots of each size.
class FreeSlots {
public:
    explicit FreeSlots(const PlayerSkills& skills) {
        using enum SizeClass;
        for (const auto size : {Undefined, Frigate, Destroyer, Cruiser, Battleship, Titan, Starbase})
            _counts[size] = skills.HangarSlotsOfSize(size);
    }

    bool TryTakeBestSlot(SizeClass size) {
        for (auto slots = _counts.find(size); slots != _counts.end(); ++slots) {
            if (slots->second < 1) continue;
            --slots->second;
            return true;
        }
        return false;
    }

private:
    std::map<SizeClass, int> _counts;
};

} // namespace

SharedShip ShipSquad::operator[](int index) const {
    return index >= 0 && index < Count() ? _slots[index] : nullptr;
}

std::vector<SharedShip> ShipSquad::Ships() const {
    return Common::NotNull(_slots);
}

bool ShipSquad::Contains(const SharedShip& ship) const {
    return ship && std::ranges::count(_slots, ship) > 0;
}

void ShipSquad::Set(int index, SharedShip ship) {
    if (index < 0) throw std::out_of_range("There is no hangar slot " + std::to_string(index));
    Common::SetValue(_slots, std::move(ship), index);
    IsChanged = true;
}

void ShipSquad::Add(const SharedShip& ship) {
    if (!Contains(ship)) Set(static_cast<int>(std::ranges::find(_slots, nullptr) - _slots.begin()), ship);
}

void ShipSquad::Remove(const SharedShip& ship) {
    if (Contains(ship)) Set(static_cast<int>(std::ranges::find(_slots, ship) - _slots.begin()), nullptr);
}

void ShipSquad::Clear() {
    _slots.clear();
    IsChanged = true;
}

bool ShipSquad::IsOrderValid(std::span<const SizeClass> order) const {
    for (std::size_t i = 0; i < std::min(order.size(), _slots.size()); ++i)
        if (_slots[i] && _slots[i]->Model().SizeClass() > order[i]) return false;
    return true;
}

void ShipSquad::Rearrange(std::span<const SizeClass> newOrder) {
    const auto ships = Ships();
    Clear();
    for (const auto& ship : ships) {
        std::optional<int> best;
        for (int i = 0; i < static_cast<int>(newOrder.size()); ++i) {
            const bool fits = !(*this)[i] && newOrder[i] >= ship->Model().SizeClass();
            if (fits && (!best || newOrder[i] < newOrder[*best])) best = i;
        }
        if (best)
            Set(*best, ship);
        else
            Common::Trace::Log("Rearrange(): ship removed - " + ship->Name());
    }
}

bool ShipSquad::FitsIntoHangar(const PlayerSkills& skills) const {
    FreeSlots freeSlots(skills);
    return std::ranges::all_of(
        Ships(), [&](const SharedShip& ship) { return freeSlots.TryTakeBestSlot(ship->Model().SizeClass()); });
}

void ShipSquad::RemoveExcess(const PlayerSkills& skills) {
    FreeSlots freeSlots(skills);
    for (const auto& ship : Ships())
        if (!freeSlots.TryTakeBestSlot(ship->Model().SizeClass())) Remove(ship);
}

} // namespace Player
