#pragma once

#include "database/RecordLists.h"
#include "world/player/research/Technology.h"

namespace Player {

// Some technologies, in the database's order. Each step keeps fewer of them.
class TechnologyList : public GameDatabase::RecordList<Technology, TechnologyList> {
public:
    using RecordList::RecordList;

    TechnologyList NotHidden() const;
    TechnologyList OfFaction(const GameDatabase::Faction& faction) const;
    TechnologyList ForWorkshop(const GameDatabase::Faction& faction) const; // its own and the neutral ones
    TechnologyList Free() const;
};

} // namespace Player
