/*
 * Repeats a step of work on a thread of its own, which other threads can pause, step, await and
 * stop. The controlling methods change the shared flags under the mutex and then notify the
 * condition variable on which both the loop and Wait sleep. The loop lets go of the mutex during a
 * step, so these calls get through while work is being done.
 */
#include "common/Worker.h"

#include "common/Failures.h"
#include "common/Trace.h"

#include <sstream>

namespace Common {

Worker::Worker(std::string name, std::function<bool()> doWork, std::function<void()> onIdle)
    : _name(std::move(name)),
      _doWork(std::move(doWork)),
      _onIdle(std::move(onIdle)) {}

void Worker::Start() {
    if (!_thread.joinable()) _thread = std::thread(&Worker::Run, this);
}

void Worker::Stop() {
    {
        std::scoped_lock lock(_mutex);
        _stopped = true;
    }
    _changed.notify_all();
    // Not joinable before Start or after an earlier join, so the destructor may call Stop again.
    if (_thread.joinable()) _thread.join();
}

void Worker::SetPaused(bool paused) {
    {
        std::scoped_lock lock(_mutex);
        _paused = paused;
    }
    _changed.notify_all();
}

void Worker::Step() {
    {
        std::scoped_lock lock(_mutex);
        ++_steps;
    }
    _changed.notify_all();
}

void Worker::Wait() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _stopped || (!_working && _steps == 0); });
}

void Worker::Run() {
    std::ostringstream id;
    id << std::this_thread::get_id();
    EngineLog().Log("background task started: " + _name + " (" + id.str() + ")");

    std::unique_lock lock(_mutex);
    while (true) {
        _changed.wait(lock, [this] { return _stopped || !_paused || _steps > 0; });
        if (_stopped) break;
        // Taking the step and setting _working happen under one lock. Otherwise Wait could see no
        // steps left and no work before the step had begun.
        if (_steps > 0) --_steps;
        _working = true;
        lock.unlock();
        DoStep();
        lock.lock();
        _working = false;
        _changed.notify_all();
    }
    EngineLog().Log("background task finished: " + _name);
}

void Worker::DoStep() {
    try {
        if (!_doWork() && _onIdle) _onIdle();
    } catch (const std::exception& error) {
        LogFailure(_name, error);
    } catch (...) {
        EngineLog().LogError(_name + " failed");
    }
}

} // namespace Common
