#pragma once

#include "session/containers/IDataChangedCallback.h"

namespace Session::Model {

// One part of the player's progress. Its containers and values tell the whole model when they change, so that the game
// is saved again; its plain members don't.
struct Section {
    IDataChangedCallback* Owner;
};

// A number that tells when it changes.
template <class T> class Value {
public:
    explicit Value(IDataChangedCallback* owner, T value = {}) : _owner(owner), _value(value) {}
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
    IDataChangedCallback* _owner; // holds this value
    T _value;
};

} // namespace Session::Model
