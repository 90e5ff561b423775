#pragma once

namespace Engine {

class Context;

// The base of every class that a `Context` builds with itself as the argument.
//
// It makes the class abstract for everybody but the context. So a member that lacks its `&` is a compile error, where
// it would otherwise be a second instance of the service.
class Service {
public:
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;

protected:
    Service() = default;
    virtual ~Service() = default;

private:
    virtual void KeepAReferenceToThisService() = 0;
};

} // namespace Engine
