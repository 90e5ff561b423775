#pragma once

#include "combat/units/Unit.h"

namespace Combat {

// A small hull that keeps its place beside a ship and carries one of its weapon platforms. It can't be damaged, and
// shares its ship's fate.
class Satellite : public Unit {
public:
    // Its place, in world units from the ship's centre, as if the ship pointed to the right.
    struct Mount {
        Vector2 Position;
        float Rotation = 0;
    };

    Satellite(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, const Mount& mount);

    void Destroy() { Explode(); }

protected:
    // Where it should point, counted from the ship's heading.
    virtual float Course(Vector2 /* worldPosition */, float /* elapsedTime */) { return _mount.Rotation; }

    const Mount _mount;

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;
};

} // namespace Combat
