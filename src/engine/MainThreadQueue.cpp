#include "engine/MainThreadQueue.h"

#include "common/Trace.h"
#include "engine/Guard.h"

#include <deque>
#include <mutex>
#include <optional>

namespace Engine {

struct MainThreadQueue::Actions {
    std::mutex Mutex; // held for one change of the list only, so nobody waits for long
    std::deque<Action> Waiting;

    void Add(Action action) {
        std::scoped_lock lock(Mutex);
        Waiting.push_back(std::move(action));
    }

    static inline std::mutex LatestMutex;
    static inline std::optional<std::weak_ptr<Actions>> Latest;
};

MainThreadQueue::MainThreadQueue() : _actions(std::make_shared<Actions>()) {
    std::scoped_lock lock(Actions::LatestMutex);
    Actions::Latest = _actions;
}

void MainThreadQueue::Execute(Action action) {
    std::unique_lock lock(Actions::LatestMutex);
    const auto latest = Actions::Latest;
    lock.unlock();
    if (!latest) {
        Common::EngineLog().Log("The main-thread queue is not yet initialized");
        return action();
    }
    if (const auto actions = latest->lock()) return actions->Add(std::move(action));
    Common::EngineLog().Log("The main-thread queue is gone, and an action with it");
}

void MainThreadQueue::Enqueue(Action action) {
    _actions->Add(std::move(action));
}

MainThreadQueue::Action MainThreadQueue::Dequeue() {
    std::scoped_lock lock(_actions->Mutex);
    if (_actions->Waiting.empty()) return {};
    auto action = std::move(_actions->Waiting.front());
    _actions->Waiting.pop_front();
    return action;
}

void MainThreadQueue::Run() {
    while (const auto action = Dequeue())
        if (!Guard(action)) return; // The rest waits for the next frame.
}

} // namespace Engine
