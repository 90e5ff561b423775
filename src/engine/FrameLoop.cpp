#include "engine/FrameLoop.h"

#include "engine/Context.h"
#include "engine/Guard.h"
#include "engine/platform/NativeWindow.h"

#include <SDL.h>

#include <chrono>
#include <thread>

namespace Engine {

FrameLoop::FrameLoop(NativeWindow& window, Context& context)
    : _window(window),
      _context(context),
      _worker("frame worker", [this] {
          _canvasShowing.Fire();
          return true;
      }) {
    context.Refer<Engine::Time>(_time);
    context.Refer<Input>(_input);
    context.Refer<MainThreadQueue>(_queue);
    context.Refer<RoutineManager>(_routines);
    context.Refer<CanvasShowingSignal>(_canvasShowing);
    context.Refer<FrameLoop>(*this);
    _worker.SetPaused(true);
    _worker.Start();
}

FrameLoop::~FrameLoop() {
    Common::FlushFailures();
}

void FrameLoop::Run() {
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    for (_isRunning = true; _isRunning;) {
        if (_window.IsInBackground() || (!_runsInBackground && !_window.HasFocus())) {
            StandStill();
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

// Events come one by one: the click that brings the player back belongs to the next frame.
void FrameLoop::StandStill() {
    _input.BeginFrame();
    SDL_Event event;
    if (!SDL_WaitEvent(&event)) return;
    Take(event);

    // A window that is uncovered or resized behind another one still has to show the game.
    if (event.type != SDL_WINDOWEVENT || _window.IsInBackground()) return;
    if (event.window.event != SDL_WINDOWEVENT_EXPOSED && event.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) return;
    Draw();
    Guard([&] { _window.Show(_canvas); });
}

void FrameLoop::Step(float seconds, Drawing drawing) {
    _drawing = drawing;
    _time.Advance(seconds);
    Common::TickFailures(_time.UnscaledElapsed());
    TakeEvents();
    _queue.Run();
    _routines.Update();

    TickPhysics();
    _context.Tick(_time.Elapsed());
    _context.BetweenFrames();

    if (drawing == Drawing::On)
        Draw();
    else
        _window.Begin(_canvas); // An empty canvas holds no textures of earlier frames.
    _routines.EndFrame();

    _worker.Step();
    if (drawing == Drawing::On) Guard([&] { _window.Show(_canvas); });
    _worker.Wait();
}

void FrameLoop::TakeEvents() {
    _input.Resize(_window.Size());
    _input.BeginFrame();
    for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
}

void FrameLoop::Take(const SDL_Event& event) {
    Guard([&] {
        _window.Handle(event);
        _input.Handle(event);
    });
}

void FrameLoop::TickPhysics() {
    while (_time.TakeFixedStep()) _context.FixedTick();
}

void FrameLoop::Draw() {
    _window.Begin(_canvas, _time.UnscaledSinceStart());
    _context.Draw(_canvas);
}

void FrameLoop::ShowAtOnce(const std::function<void(Engine::Canvas&)>& draw) {
    if (_drawing == Drawing::Off) return;
    _window.Begin(_canvas, _time.UnscaledSinceStart());
    Guard([&] {
        draw(_canvas);
        _window.Show(_canvas);
    });
}

} // namespace Engine
