#pragma once

#include "common/containers/SlotTable.h"
#include "session/containers/IDataChangedCallback.h"

#include <functional>

namespace Session {

// Session data by key. Like every session container it is a handle: copies share the entries and the owner, which hears
// of each change once, when it is complete. It enumerates in the order in which a saved game holds the entries.
template <class Key, class Value> class ObservableMap {
    using Table = Common::SlotTable<Key, Value>;

public:
    using const_iterator = Common::Walk<Table>;
    using iterator = const_iterator;
    using value_type = typename Table::Entry;

    explicit ObservableMap(IDataChangedCallback* owner = nullptr) : _owner(owner) {}

    // A view: the same entries, but what is changed through it is told to its own owner only.
    ObservableMap(const ObservableMap& original, IDataChangedCallback* owner)
        : _owner(owner),
          _table(original._table) {}

    int Count() const { return static_cast<int>(_table->Count()); }
    bool ContainsKey(const Key& key) const { return _table->Find(key); }

    const Value& operator[](const Key& key) const {
        if (const auto* value = _table->Find(key)) return *value;
        throw std::out_of_range("The key is not in the map");
    }

    // Without the key, `value` becomes the type's default.
    bool TryGetValue(const Key& key, Value& value) const {
        const auto* found = _table->Find(key);
        value = found ? *found : Value();
        return found;
    }
    Value ValueOr(const Key& key, Value fallback = Value()) const {
        const auto* value = _table->Find(key);
        return value ? *value : fallback;
    }

    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& entry : *this) keys.push_back(entry.first);
        return keys;
    }
    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const auto& entry : *this) values.push_back(entry.second);
        return values;
    }

    const_iterator begin() const { return const_iterator(*_table); }
    const_iterator end() const { return {}; }

    void Add(const Key& key, Value value) {
        if (!TryAdd(key, std::move(value))) throw std::invalid_argument("The key is in the map already");
    }
    bool TryAdd(const Key& key, Value value) {
        if (!_table->Add(key, std::move(value))) return false;
        _owner.Notify();
        return true;
    }

    void SetValue(const Key& key, Value value) {
        _table->Set(key, std::move(value));
        _owner.Notify();
    }
    template <class Same> void SetValue(const Key& key, Value value, Same same) {
        const auto* stored = _table->Find(key);
        if (!stored || !same(value, *stored)) SetValue(key, std::move(value));
    }

    bool Remove(const Key& key) {
        if (!_table->Remove(key)) return false;
        _owner.Notify();
        return true;
    }

    void Clear() {
        _table->Clear();
        _owner.Notify();
    }

    void Assign(const ObservableMap& other) {
        if (_table != other._table) {
            _table->Clear();
            for (const auto& [key, value] : other) _table->Add(key, value);
        }
        _owner.Notify();
    }

    template <class Same = std::equal_to<>> bool Equals(const ObservableMap& other, Same same = {}) const {
        if (_table == other._table) return true;
        if (Count() != other.Count()) return false;
        for (const auto& [key, value] : *this) {
            const auto* others = other._table->Find(key);
            if (!others || !same(value, *others)) return false;
        }
        return true;
    }
    bool operator==(const ObservableMap& other) const { return Equals(other); }

private:
    DataOwner _owner;
    std::shared_ptr<Table> _table = std::make_shared<Table>();
};

} // namespace Session
