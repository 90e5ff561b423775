#pragma once

#include "combat/ai/AiSignals.h"
#include "combat/ai/Controller.h"
#include "engine/Context.h"

#include <memory>
#include <vector>

namespace Combat {

// Runs the controllers of a battle: one pass over all of them, on the worker, while the canvas goes to the screen.
// The main thread touches no unit in that time, so there is no lock. A pass covers all physics steps since the last
// one; without a step there is none.
class AiManager : public Engine::Service {
public:
    explicit AiManager(Engine::Context& scene);
    ~AiManager() override;

    // Controllers run in the order in which they came, from the next pass on. A ship may have several.
    void Add(std::unique_ptr<Controller> controller) { _controllers.push_back(std::move(controller)); }

    void FixedTick() override { ++_stepsSinceLastPass; }

private:
    static constexpr std::size_t MaxControllersBeforeOptimization = 30;

    void RunPass();

    std::vector<std::unique_ptr<Controller>> _controllers;
    AiOptions _options;
    float _timeSinceLastPlayerInput = 0;
    int _stepsSinceLastPass = 1; // The first pass doesn't wait for a step.
    Common::Subscriptions _subscriptions;
};

} // namespace Combat
