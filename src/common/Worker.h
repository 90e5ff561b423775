#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

namespace Common {

// A thread that repeats one step of work until it is stopped. What a step throws is logged, and the next one follows.
//
// Its destructor waits for the thread: declare it after everything that the work uses.
class Worker {
public:
    // `doWork` says whether there was anything to do. After a step without work comes `onIdle`, which may sleep.
    Worker(std::string name, std::function<bool()> doWork, std::function<void()> onIdle = {});
    ~Worker() { Stop(); }
    Worker(const Worker&) = delete;

    void Start(); // once
    void Stop();  // waits for the step that is being done; the worker cannot start again

    // A paused worker finishes its step and does no more than it is asked for.
    void SetPaused(bool paused);
    void Step(); // lets a paused worker do one step while the caller goes on
    void Wait(); // until a paused worker has done all that it was asked for

private:
    void Run();
    void DoStep();

    std::string _name;
    std::function<bool()> _doWork;
    std::function<void()> _onIdle;

    std::mutex _mutex; // guards what follows, never held while working
    std::condition_variable _changed;
    bool _stopped = false;
    bool _paused = false;
    bool _working = false;
    int _steps = 0;

    std::thread _thread;
};

} // namespace Common
