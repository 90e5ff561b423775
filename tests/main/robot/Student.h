#pragma once

namespace Engine {
class Context;
}

namespace Robot {

struct Report;

// Spends skill points on berths, attack and defence in turn, and research points on the cheapest technology.
class Student {
public:
    Student(Engine::Context& game, Report& report) : _game(game), _report(report) {}

    void Learn();
    void Research();

private:
    bool LacksBerth() const;

    Engine::Context& _game;
    Report& _report;
};

} // namespace Robot
