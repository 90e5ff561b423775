#pragma once

namespace Engine {

class Canvas;
class Context;

// The base of every class that a `Context` builds with itself as the argument.
//
// It makes the class abstract for everybody but the context. So a member that lacks its `&` is a compile error, where
// it would otherwise be a second instance of the service.
class Service {
public:
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;

    // The context calls these on each service that it has built, in the listed order.
    virtual void Initialize() {}
    virtual void FixedTick() {}
    virtual void Tick(float) {}
    virtual void BetweenFrames() {} // when nobody is at work: the time to free and to build
    virtual void Draw(Canvas&) {}

protected:
    Service() = default;
    virtual ~Service() = default;

private:
    virtual void KeepAReferenceToThisService() = 0;
};

} // namespace Engine
