#pragma once

#include <memory>

namespace Session {

// Whoever keeps session data and has to know when it changes, so that the game is saved again.
//
// Containers are handles that are copied freely and may outlive their owner. They find it through a counted link, which
// is empty once the owner is gone.
class IDataChangedCallback {
public:
    virtual void OnDataChanged() = 0;

protected:
    IDataChangedCallback() = default;
    IDataChangedCallback(const IDataChangedCallback&) {} // a copy is an owner of its own
    IDataChangedCallback& operator=(const IDataChangedCallback&) { return *this; }
    ~IDataChangedCallback() { *_link = nullptr; }

private:
    friend class DataOwner;
    std::shared_ptr<IDataChangedCallback*> _link = std::make_shared<IDataChangedCallback*>(this);
};

// The owner as its containers know it; there may be none.
class DataOwner {
public:
    DataOwner(IDataChangedCallback* owner) : _link(owner ? owner->_link : nullptr) {}

    void Notify() const {
        if (_link && *_link) (*_link)->OnDataChanged();
    }

private:
    std::shared_ptr<IDataChangedCallback*> _link;
};

} // namespace Session
