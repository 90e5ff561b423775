#pragma once

#include "common/containers/Sequences.h"
#include "common/containers/Walk.h"
#include "session/containers/IDataChangedCallback.h"

#include <algorithm>
#include <functional>
#include <vector>

namespace Session {

// Session values in order. A handle like the other session containers. Elements are read as they stand; to change one,
// store it again.
template <class Value> class ObservableList {
    using Content = Common::WalkedList<Value>;

public:
    using const_iterator = Common::Walk<Content>;
    using iterator = const_iterator;
    using value_type = Value;

    explicit ObservableList(IDataChangedCallback* owner = nullptr) : _owner(owner) {}
    ObservableList(std::vector<Value> items, IDataChangedCallback* owner) : _owner(owner) {
        _content->Items = std::move(items);
    }

    int Count() const { return static_cast<int>(_content->Items.size()); }
    const Value& operator[](int index) const { return _content->Items.at(index); }
    std::vector<Value> ToArray() const { return _content->Items; }

    template <class Match> int FindIndex(Match match) const {
        const auto& items = _content->Items;
        const auto found = std::find_if(items.begin(), items.end(), match);
        return found == items.end() ? -1 : static_cast<int>(found - items.begin());
    }

    const_iterator begin() const { return const_iterator(*_content); }
    const_iterator end() const { return {}; }

    void Add(Value value) {
        _content->Items.push_back(std::move(value));
        Changed();
    }

    void SetValue(int index, Value value) {
        _content->Items.at(index) = std::move(value);
        Changed();
    }
    template <class Same> void SetValue(int index, Value value, Same same) {
        if (!same((*this)[index], value)) SetValue(index, std::move(value));
    }

    void RemoveAt(int index) {
        _content->Items.at(index);
        _content->Items.erase(_content->Items.begin() + index);
        Changed();
    }

    // Fills the gap with the last element. An index outside the list does nothing.
    void QuickRemove(int index) {
        if (index < 0 || index >= Count()) return;
        Common::QuickRemove(_content->Items, index);
        Changed();
    }

    void Clear() {
        _content->Items.clear();
        Changed();
    }

    // The order is no news to the owner.
    template <class Less = std::less<>> void Sort(Less less = {}) {
        std::stable_sort(_content->Items.begin(), _content->Items.end(), less);
        ++_content->Version;
    }

    void Assign(const ObservableList& other) {
        if (_content != other._content) _content->Items = other._content->Items;
        Changed();
    }

    // Changes nothing, and tells nobody, while the items are the same as before.
    template <class Items, class Same> void Assign(const Items& items, Same same) {
        auto& stored = _content->Items;
        const std::size_t before = stored.size();
        std::size_t position = 0;
        bool changed = false;
        for (const auto& item : items) {
            if (position >= before) {
                stored.push_back(item);
                changed = true;
            } else if (changed || !same(stored[position], item)) {
                stored[position] = item;
                changed = true;
            }
            ++position;
        }
        if (position < before) {
            stored.erase(stored.begin() + position, stored.end());
            changed = true;
        }
        if (changed) Changed();
    }

    template <class Same = std::equal_to<>> bool Equals(const ObservableList& other, Same same = {}) const {
        if (_content == other._content) return true;
        const auto &own = _content->Items, &others = other._content->Items;
        return std::equal(own.begin(), own.end(), others.begin(), others.end(), same);
    }
    bool operator==(const ObservableList& other) const { return Equals(other); }

    int GetHashCode() const {
        unsigned hash = 17;
        for (const auto& item : _content->Items) hash = hash * 31 + static_cast<unsigned>(std::hash<Value>()(item));
        return static_cast<int>(hash);
    }

private:
    void Changed() {
        ++_content->Version;
        _owner.Notify();
    }

    DataOwner _owner;
    std::shared_ptr<Content> _content = std::make_shared<Content>();
};

} // namespace Session
