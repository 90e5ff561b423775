#include "combat/ai/AiManager.h"

#include "common/Trace.h"
#include "engine/FrameLoop.h"
#include "engine/Guard.h"

#include <utility>

namespace Combat {
namespace {

bool IsDead(const std::unique_ptr<Controller>& controller) {
    return controller->Status() == ControllerStatus::Dead;
}

} // namespace

AiManager::AiManager(Engine::Context& scene) {
    _subscriptions += scene.Get<Engine::CanvasShowingSignal>().Subscribe([this] { RunPass(); });
    _subscriptions += scene.Get<CeasefireSignal>().Subscribe([this](bool isOn) { _options.CeaseFire = isOn; });
    _subscriptions += scene.Get<PlayerInputSignal>().Subscribe([this] { _timeSinceLastPlayerInput = 0; });
}

AiManager::~AiManager() {
    Common::EngineLog().Log("AiManager.Dispose");
}

void AiManager::RunPass() {
    if (_stepsSinceLastPass == 0) return;
    const float deltaTime = Engine::Time::FixedStep * static_cast<float>(std::exchange(_stepsSinceLastPass, 0));

    const std::size_t count = _controllers.size();
    _options.DisableThreats = count > MaxControllersBeforeOptimization;
    _options.TimeSinceLastPlayerInput = _timeSinceLastPlayerInput;
    _timeSinceLastPlayerInput += deltaTime;

    // By index, because a controller may add another one.
    for (std::size_t i = 0; i < count; ++i) {
        if (IsDead(_controllers[i])) continue;
        Controller& controller = *_controllers[i];
        Engine::Guard([&] { controller.Update(deltaTime, _options); },
                      [&] { return Common::TypeName(typeid(controller)); });
    }
    std::erase_if(_controllers, IsDead);
}

} // namespace Combat
