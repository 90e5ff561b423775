#pragma once

#include "common/containers/Walk.h"

#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Common {

// A hash table with an order of its own, the order of entries in a saved game: a new entry takes the slot that was
// freed last, or else a new one at the end.
template <class Key, class Value> class SlotTable {
public:
    using Entry = std::pair<const Key, Value>;

    std::size_t Count() const { return _index.size(); }

    const Value* Find(const Key& key) const {
        const auto found = _index.find(key);
        return found == _index.end() ? nullptr : &_slots[found->second]->second;
    }

    // Says whether the key was new; a present one keeps its value.
    bool Add(const Key& key, Value value) {
        const auto slot = _free.empty() ? _slots.size() : _free.back();
        if (!_index.try_emplace(key, slot).second) return false;
        if (_free.empty()) {
            _slots.emplace_back(std::in_place, key, std::move(value));
        } else {
            _slots[slot].emplace(key, std::move(value));
            _free.pop_back();
        }
        ++Version;
        return true;
    }

    void Set(const Key& key, Value value) {
        if (const auto found = _index.find(key); found != _index.end()) {
            _slots[found->second]->second = std::move(value);
            ++Version;
        } else {
            Add(key, std::move(value));
        }
    }

    bool Remove(const Key& key) {
        const auto found = _index.find(key);
        if (found == _index.end()) return false;
        const auto slot = found->second;
        _index.erase(found); // first: the key may be the one inside the slot
        _slots[slot].reset();
        _free.push_back(slot);
        ++Version;
        return true;
    }

    void Clear() {
        _index.clear();
        _slots.clear();
        _free.clear();
        ++Version;
    }

    unsigned Version = 0;
    std::size_t First() const { return Next(EndOfWalk); }
    std::size_t Next(std::size_t position) const {
        while (++position < _slots.size())
            if (_slots[position]) return position;
        return EndOfWalk;
    }
    const Entry& At(std::size_t position) const { return *_slots[position]; }

private:
    std::vector<std::optional<Entry>> _slots;
    std::vector<std::size_t> _free;
    std::unordered_map<Key, std::size_t> _index;
};

} // namespace Common
