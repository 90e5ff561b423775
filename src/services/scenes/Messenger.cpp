#include "services/scenes/Messenger.h"

#include <stdexcept>

namespace Services {

Messenger::Messenger(Engine::Context& scene) : _scene(scene.Get<SceneId>().Scene), _context(scene) {
    _beforeUnload = scene.Get<SceneBeforeUnloadSignal>().Subscribe([this](GameScene dropped) { Cleanup(dropped); });
}

void Messenger::RequireEnabled() const {
    if (!_isEnabled) throw std::logic_error("The scene of this messenger is gone: " + ToSceneName(_scene));
}

void Messenger::Cleanup(GameScene scene) {
    if (!_isEnabled || scene != _scene) return;
    _isEnabled = false;
    _context.Cleanup(scene);
    Common::EngineLog().Log("Messenger.Cleanup - " + std::string(ToString(scene)));
}

} // namespace Services
