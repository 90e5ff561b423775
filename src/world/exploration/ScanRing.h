#pragma once

#include "combat/Forward.h"
#include "common/Signal.h"
#include "engine/Context.h"

#include <memory>

namespace Services {
class Messenger;
}

namespace Galaxy {

class ExplorationSceneManager;

// The rings on the ground round all that can be scanned, which tell finds from scenery. A scan lights its ring up, and
// the ship must not leave it.
class ScanRing : public Engine::Service {
public:
    explicit ScanRing(Engine::Context& scene);

    void Initialize() override;
    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    void Show(int objectiveId);
    void DrawRing(Engine::Canvas& canvas, const Combat::Unit& find, float opacity) const;

    ExplorationSceneManager& _manager;
    const Combat::Scene& _scene;
    Services::Messenger& _messenger;
    const Common::Color _color;

    std::shared_ptr<const Combat::Unit> _find;
    bool _isScanning = false;
    float _opacity = 0;
    Common::Subscriptions _subscriptions;
};

} // namespace Galaxy
