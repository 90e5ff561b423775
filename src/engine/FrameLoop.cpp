#include "engine/FrameLoop.h"

#include "common/Trace.h"
#include "engine/Context.h"
#include "engine/Window.h"

#include <SDL.h>

#include <chrono>
#include <semaphore>
#include <thread>

namespace Engine {
namespace {

// What fails in one stage must not keep the next one from its frame.
void Guard(const auto& stage) {
    try {
        stage();
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
}

} // namespace

// One thread that waits for the next canvas.
class FrameLoop::Worker {
public:
    explicit Worker(CanvasShowingSignal& work) : _work(work), _thread([this] { Run(); }) {}
    ~Worker() {
        _isEnding = true;
        _begin.release();
        _thread.join();
    }

    void Begin() { _begin.release(); }
    void Finish() { _end.acquire(); }

private:
    void Run() {
        while (_begin.acquire(), !_isEnding) {
            _work.Fire();
            _end.release();
        }
    }

    CanvasShowingSignal& _work;
    bool _isEnding = false;
    std::binary_semaphore _begin{0}, _end{0};
    std::thread _thread;
};

FrameLoop::FrameLoop(Window& window, Context& context)
    : _window(window),
      _context(context),
      _worker(std::make_unique<Worker>(_canvasShowing)) {
    context.Refer<Engine::Time>(_time);
    context.Refer<MainThreadQueue>(_queue);
    context.Refer<RoutineManager>(_routines);
    context.Refer<CanvasShowingSignal>(_canvasShowing);
    context.Refer<FrameLoop>(*this);
}

FrameLoop::~FrameLoop() = default;

void FrameLoop::Run() {
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    for (_isRunning = true; _isRunning;) {
        if (!_runsInBackground && !_window.HasFocus()) {
            SDL_WaitEvent(nullptr);
            TakeEvents();
            last = Clock::now();
            continue;
        }
        const auto now = Clock::now();
        Step(std::chrono::duration<float>(now - last).count());
        last = now;
        if (!_window.WaitsForScreen())
            std::this_thread::sleep_until(
                now + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / _frameRate)));
    }
}

void FrameLoop::Step(float seconds) {
    _time.Advance(seconds);
    TakeEvents();
    Guard([&] { _queue.Run(); });
    _routines.Update();

    TickPhysics();
    _context.Tick(_time.Elapsed());
    _context.BetweenFrames();

    _window.Begin(_canvas, _time.UnscaledSinceStart());
    _context.Draw(_canvas);
    _routines.EndFrame();

    _worker->Begin();
    Guard([&] { _window.Show(_canvas); });
    _worker->Finish();
}

void FrameLoop::TakeEvents() {
    if (BeginInput) BeginInput();
    for (SDL_Event event; SDL_PollEvent(&event);)
        Guard([&] {
            _window.Handle(event);
            if (HandleInput) HandleInput(event);
        });
}

void FrameLoop::TickPhysics() {
    _physicsTime += _time.Elapsed();
    for (; _physicsTime >= Time::FixedStep; _physicsTime -= Time::FixedStep) _context.FixedTick();
}

} // namespace Engine
