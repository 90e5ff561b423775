#pragma once

#include "common/Failures.h"
#include "common/Trace.h"

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Common {

// Keeps a handler subscribed for as long as it lives. Make it a member of whoever listens.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<void> slot) : _slot(std::move(slot)) {}

    void End() { _slot.reset(); }

private:
    std::shared_ptr<void> _slot;
};

// All that one object listens to.
class Subscriptions {
public:
    void operator+=(Subscription subscription) { _all.push_back(std::move(subscription)); }
    void End() { _all.clear(); }

private:
    std::vector<Subscription> _all;
};

// Calls its subscribers one after another, in the order in which they came. What a handler throws reaches the sender.
//
// Who holds an event non-const may fire it; the others subscribe through const. A handler that subscribes during a fire
// is first called by the next one; one whose subscription ends during a fire is not called any more. Subscribing and
// firing may happen on different threads.
template <class... Args> class Event {
public:
    using Handler = std::function<void(Args...)>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    [[nodiscard]] Subscription Subscribe(Handler handler) const {
        auto slot = std::make_shared<Handler>(std::move(handler));
        std::scoped_lock lock(_mutex);
        auto slots = std::make_shared<Slots>();
        for (const auto& other : *_slots)
            if (!other.expired()) slots->push_back(other);
        slots->push_back(slot);
        _slots = std::move(slots);
        return Subscription(std::move(slot));
    }

    void Fire(Args... args) {
        const auto slots = Snapshot(); // outlives a handler that subscribes
        for (const auto& slot : *slots)
            if (auto handler = slot.lock()) (*handler)(args...);
    }

protected:
    using Slots = std::vector<std::weak_ptr<Handler>>;

    std::shared_ptr<const Slots> Snapshot() const {
        std::scoped_lock lock(_mutex);
        return _slots;
    }

private:
    mutable std::mutex _mutex;
    mutable std::shared_ptr<const Slots> _slots = std::make_shared<Slots>();
};

// An event between services, a named type of its own: `struct SceneLoadedSignal : Signal<GameScene> {};`
// A failing handler is logged and the next one still runs, so that no service can break another.
template <class... Args> class Signal : public Event<Args...> {
public:
    void Fire(Args... args) {
        const auto slots = this->Snapshot();
        for (const auto& slot : *slots) {
            const auto handler = slot.lock();
            if (!handler) continue;
            try {
                (*handler)(args...);
            } catch (const std::exception& error) {
                LogFailure(TypeName(handler->target_type()), error);
            }
        }
    }
};

} // namespace Common
