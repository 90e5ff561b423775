#pragma once

#include "common/IDataChangedCallback.h"

namespace Session::Model {

// One part of the player's progress. Its containers and values tell the whole model when they change, so that the game
// is saved again; its plain members don't.
struct Section {
    Common::IDataChangedCallback* Owner;
};

// A number that tells when it changes.
template <class T> class Value {
public:
    explicit Value(Common::IDataChangedCallback* owner, T value = {}) : _owner(owner), _value(value) {}
    Value(const Value&) = delete;
    Value& operator=(const Value&) = delete;

    operator T() const { return _value; }
    Value& operator=(T value) {
        if (_value == value) return *this;
        _value = value;
        _owner->OnDataChanged();
        return *this;
    }

private:
    Common::IDataChangedCallback* _owner; // holds this value
    T _value;
};

} // namespace Session::Model
