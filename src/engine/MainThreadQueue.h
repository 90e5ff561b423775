#pragma once

#include <functional>
#include <memory>

namespace Engine {

// Hands actions of other threads to the main thread, which runs them at the beginning of its next frame.
class MainThreadQueue {
public:
    using Action = std::function<void()>;

    MainThreadQueue();

    // From any thread, to the queue that was made last. Before there is one, the action runs at once on the caller's
    // thread; after it has ended, the action is dropped. The log tells of both.
    static void Execute(Action action);

    void Enqueue(Action action);
    Action Dequeue(); // empty: nothing waits

    // Runs all that waits, and what those actions enqueue. When one throws, the rest waits for the next frame.
    void Run();

private:
    struct Actions;
    std::shared_ptr<Actions> _actions;
};

} // namespace Engine
