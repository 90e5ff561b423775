#include "engine/Routines.h"

#include "engine/Guard.h"

namespace Engine {

struct RoutineManager::Running {
    Routine Steps;
    std::int64_t Frame = 0; // in which it was last resumed
    double Until = 0;
    bool WaitsForEnd = false;
};

Common::Subscription RoutineManager::StartRoutine(Routine routine) {
    auto running = std::make_shared<Running>(Running{std::move(routine)});
    Resume(running);
    if (!running->Steps._handle.done()) _running.push_back(running);
    return Common::Subscription(std::move(running));
}

void RoutineManager::Resume(const std::shared_ptr<Running>& running) {
    const auto handle = running->Steps._handle;
    handle.resume();
    if (handle.done()) {
        if (handle.promise().Error) std::rethrow_exception(handle.promise().Error);
        return;
    }
    const auto& wait = handle.promise().Wait;
    running->Frame = _frame;
    running->WaitsForEnd = std::holds_alternative<EndOfFrame>(wait);
    const auto* delay = std::get_if<Delay>(&wait);
    running->Until = delay ? _time.UnscaledSinceStart() + delay->Seconds : 0;
}

void RoutineManager::ResumeDue(bool isEndOfFrame) {
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        const auto running = _running[i].lock();
        if (!running || running->WaitsForEnd != isEndOfFrame) continue;
        if (!isEndOfFrame && (running->Frame == _frame || running->Until > _time.UnscaledSinceStart())) continue;
        Guard([&] { Resume(running); }, [&] { return running->Steps._handle.promise().Name; });
        if (running->Steps._handle.done()) _running[i].reset();
    }
    std::erase_if(_running, [](const auto& running) { return running.expired(); });
}

void RoutineManager::StartActionOnNextUpdate(std::function<void(const std::string&)> action, std::string text) {
    _actions[0].push_back([action = std::move(action), text = std::move(text)] { action(text); });
}

void RoutineManager::StartActionOnNextUpdate(std::function<void(const std::string&, const std::string&)> action,
                                             std::string first, std::string second) {
    _actions[1].push_back(
        [action = std::move(action), first = std::move(first), second = std::move(second)] { action(first, second); });
}

// After a failure the rest waits for the next frame.
void RoutineManager::RunActions() {
    for (auto& actions : _actions)
        while (!actions.empty()) {
            const auto action = std::move(actions.front());
            actions.pop_front();
            if (!Guard(action)) return;
        }
}

void RoutineManager::Update() {
    ++_frame;
    RunActions();
    ResumeDue(false);
}

void RoutineManager::EndFrame() {
    ResumeDue(true);
}

} // namespace Engine
