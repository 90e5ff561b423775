#pragma once

#include "combat/objects/companions/AuxiliaryUnit.h"

namespace Combat {

// Circles its ship and welds it during one second in three. Switched off, it flies back in. It can be shot down.
// Its triggers get `OnActivate` and `OnDeactivate` when it begins and ends to weld.
class RepairBot : public AuxiliaryUnit {
public:
    struct Options {
        float HitPoints = 0;
        float Radius = 0;     // of its circle, from the ship's centre
        float RepairRate = 0; // in points for each second of welding
    };

    RepairBot(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
              const Options& options);

    void Destroy() override { Explode(); }
    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void Fly(bool isRepairing);

    const Options _options;
    float _hitPoints = _options.HitPoints;
    float _elapsedTime = 0;
    bool _isRepairing = false;
};

} // namespace Combat
