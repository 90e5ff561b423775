#pragma once

#include "common/Signal.h"
#include "common/Worker.h"
#include "engine/graphics/Canvas.h"
#include "engine/input/Input.h"
#include "engine/MainThreadQueue.h"
#include "engine/Routines.h"
#include "engine/Time.h"

#include <functional>

namespace Engine {

class Context;
class NativeWindow;

// Fires on a thread of its own while the finished canvas goes to the screen, for work that takes long and draws
// nothing. The next frame begins when both are done, so neither needs a lock.
struct CanvasShowingSignal : Common::Signal<> {};

// Runs the services of a context frame by frame:
//
// 1. clocks, input, actions from other threads, routines
// 2. `FixedTick` for each physics step of 0.02 s that is due
// 3. `Tick`
// 4. `BetweenFrames`: what is closed is freed, what is asked for is built
// 5. `Draw`
// 6. the canvas goes to the screen
//
// The context finds here: `Time`, `Input`, `MainThreadQueue`, `RoutineManager`, `CanvasShowingSignal` and `FrameLoop`.
class FrameLoop {
public:
    FrameLoop(NativeWindow& window, Context& context);
    ~FrameLoop();

    void Run(); // until `Quit`
    void Quit() { _isRunning = false; }

    // Runs one frame of this length. Tests step frames by hand, and draw only when they look.
    enum class Drawing { On, Off };
    void Step(float seconds, Drawing drawing = Drawing::On);
    void Draw(); // Fills the canvas anew. No time passes.
    // Puts a picture on the screen in the middle of a long frame. In a frame without drawing, `draw` is not called.
    void ShowAtOnce(const std::function<void(Engine::Canvas&)>& draw);

    // For a driver that doesn't wait for the screen.
    void SetFrameRate(int framesPerSecond) { _frameRate = framesPerSecond; }
    // Otherwise the game stands still while another window is in front.
    void SetRunsInBackground(bool runs) { _runsInBackground = runs; }

    const Engine::Time& Time() const { return _time; }
    Engine::Canvas& Canvas() { return _canvas; }

private:
    void StandStill(); // until the next event
    void TakeEvents();
    void Take(const SDL_Event& event);
    void TickPhysics();

    NativeWindow& _window;
    Context& _context;
    Engine::Time _time;
    Input _input;
    MainThreadQueue _queue;
    RoutineManager _routines{_time};
    CanvasShowingSignal _canvasShowing;
    Engine::Canvas _canvas;
    Drawing _drawing = Drawing::Off; // of the current frame
    int _frameRate = 60;
    bool _runsInBackground = true;
    bool _isRunning = false;

    Common::Worker _worker; // last: it ends before what it uses
};

} // namespace Engine
