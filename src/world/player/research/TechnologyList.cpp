#include "world/player/research/TechnologyList.h"

#include "database/records/Factions.h"

using GameDatabase::Faction;

namespace Player {

TechnologyList TechnologyList::NotHidden() const {
    return Where([](const Technology& technology) { return !technology.Hidden; });
}

TechnologyList TechnologyList::OfFaction(const Faction& faction) const {
    return Where([&](const Technology& technology) { return &technology.Faction() == &faction; });
}

TechnologyList TechnologyList::ForWorkshop(const Faction& faction) const {
    return Where([&](const Technology& technology) {
        return &technology.Faction() == &faction || &technology.Faction() == &Faction::Empty();
    });
}

TechnologyList TechnologyList::Free() const {
    return Where([](const Technology& technology) { return technology.Price < 1; });
}

} // namespace Player
