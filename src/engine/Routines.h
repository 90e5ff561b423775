#pragma once

#include "common/Signal.h"
#include "engine/Time.h"

#include <coroutine>
#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

// What a routine may wait for.
struct NextFrame {};
struct EndOfFrame {}; // when everything has been drawn
struct Delay {
    double Seconds = 0; // on the unscaled clock
};

// A function that runs across frames:
//
//     Routine Blink(Light& light) {
//         light.SetOn(true);
//         co_await Delay{0.5};
//         light.SetOn(false);
//     }
class Routine {
public:
    struct promise_type {
        std::variant<NextFrame, EndOfFrame, Delay> Wait;
        std::exception_ptr Error;
        const char* Name = ""; // The name of the function, for the log.

        Routine get_return_object(const char* name = __builtin_FUNCTION()) {
            Name = name;
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always await_transform(auto wait) {
            Wait = wait;
            return {};
        }
        void return_void() {}
        void unhandled_exception() { Error = std::current_exception(); }
    };

    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (_handle) _handle.destroy();
    }

private:
    friend class RoutineManager;
    explicit Routine(std::coroutine_handle<promise_type> handle) : _handle(handle) {}

    std::coroutine_handle<promise_type> _handle;
};

// Runs routines and puts off callbacks to the next frame, all on the main thread.
class RoutineManager {
public:
    explicit RoutineManager(const Time& time) : _time(time) {}

    // Runs it to its first wait. It ends with what is returned here: keep that as a member of whatever the routine
    // uses. A routine that ends itself so still finishes its current step.
    [[nodiscard]] Common::Subscription StartRoutine(Routine routine);

    // Those with one text run before those with two.
    void StartActionOnNextUpdate(std::function<void(const std::string&)> action, std::string text);
    void StartActionOnNextUpdate(std::function<void(const std::string&, const std::string&)> action, std::string first,
                                 std::string second);

    // Called by the frame loop.
    void Update();
    void EndFrame();

private:
    struct Running;

    void Resume(const std::shared_ptr<Running>& running);
    void ResumeDue(bool isEndOfFrame);
    void RunActions();

    const Time& _time;
    std::int64_t _frame = 0;
    std::vector<std::weak_ptr<Running>> _running;
    std::deque<std::function<void()>> _actions[2];
};

} // namespace Engine
