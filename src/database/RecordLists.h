/*
 * Holds lists of pointers to database records and narrows them step by step. Where filters a copy
 * and returns the derived list type, so further steps of that type can be chained and the list it
 * started from stays as it was. The order of the records is kept. The lists own nothing, so the
 * records must outlive them.
 */
#pragma once

#include "database/records/Forward.h"

#include <algorithm>
#include <span>
#include <vector>

namespace GameDatabase {

// Some records of a kind, in the database's order. Each step keeps fewer of them:
//
//     ComponentList(database.All<Component>()).CommonAndRare().LevelLessOrEqual(level)
template <class T, class List> class RecordList {
public:
    explicit RecordList(std::span<const T* const> records) : _records(records.begin(), records.end()) {}

    // `List` must be the class derived from this very RecordList, or the cast is undefined. `test`
    // gets a reference, so no pointer in the list may be null.
    template <class Test> List Where(Test test) const {
        List kept(*static_cast<const List*>(this));
        std::erase_if(kept._records, [&](const T* record) { return !test(*record); });
        return kept;
    }

    auto begin() const { return _records.begin(); }
    auto end() const { return _records.end(); }
    std::size_t size() const { return _records.size(); }
    bool empty() const { return _records.empty(); }

private:
    std::vector<const T*> _records;
};

class ComponentList : public RecordList<Component, ComponentList> {
public:
    using RecordList::RecordList;

    ComponentList Common() const;
    ComponentList CommonAndRare() const;
    ComponentList Available() const { return CommonAndRare(); }
    ComponentList AvailableForMerchants() const;
    ComponentList FilterByFaction(const Faction& faction) const;
    ComponentList FilterByFactionOrEmpty(const Faction& faction) const; // or of the neutral one
    ComponentList LevelLessOrEqual(int level) const;                    // a negative level counts as 0
};

class FactionList : public RecordList<Faction, FactionList> {
public:
    using RecordList::RecordList;

    FactionList WithTechTree() const;
    FactionList CanGiveTechPoints(int distance) const;
    FactionList ValidForMerchants() const;
    FactionList WithStarbases(int distance) const;
};

} // namespace GameDatabase
