#pragma once

#include "common/containers/SlotTable.h"
#include "session/containers/IDataChangedCallback.h"

#include <variant>

namespace Session {

// Distinct session values. A handle like the other session containers.
template <class Value> class ObservableSet {
    struct Content : Common::SlotTable<Value, std::monostate> {
        const Value& At(std::size_t position) const {
            return Common::SlotTable<Value, std::monostate>::At(position).first;
        }
    };

public:
    using const_iterator = Common::Walk<Content>;
    using iterator = const_iterator;
    using value_type = Value;

    explicit ObservableSet(IDataChangedCallback* owner = nullptr) : _owner(owner) {}

    int Count() const { return static_cast<int>(_content->Count()); }
    bool Contains(const Value& value) const { return _content->Find(value); }

    const_iterator begin() const { return const_iterator(*_content); }
    const_iterator end() const { return {}; }

    bool Add(const Value& value) {
        if (!_content->Add(value, {})) return false;
        _owner.Notify();
        return true;
    }

    bool Remove(const Value& value) {
        if (!_content->Remove(value)) return false;
        if (_content->Count() == 0) _content->Clear(); // unlike a map, an emptied set forgets its order
        _owner.Notify();
        return true;
    }

    void Clear() {
        _content->Clear();
        _owner.Notify();
    }

    void Assign(const ObservableSet& other) {
        if (_content != other._content) {
            _content->Clear();
            for (const auto& value : other) _content->Add(value, {});
        }
        _owner.Notify();
    }

    bool Equals(const ObservableSet& other) const {
        if (_content == other._content) return true;
        if (Count() != other.Count()) return false;
        for (const auto& value : other)
            if (!Contains(value)) return false;
        return true;
    }
    bool operator==(const ObservableSet& other) const { return Equals(other); }

private:
    DataOwner _owner;
    std::shared_ptr<Content> _content = std::make_shared<Content>();
};

} // namespace Session
