#pragma once

#include "combat/motion/Engines.h"
#include "combat/ships/Controls.h"
#include "combat/ships/Features.h"
#include "combat/ships/ShipEffect.h"
#include "combat/ships/ShipStats.h"
#include "combat/ships/ShipSystems.h"
#include "combat/units/Unit.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Combat {

// A ship or a drone in battle. A pilot writes its controls, and in each physics step its engine and systems obey them.
class Ship : public Unit {
public:
    using SharedSpecification = std::shared_ptr<const Constructor::ShipSpecification>;

    // A drone or a clone has the type `{UnitClass::Drone, UnitSide::Undefined, &motherShip}`.
    Ship(Combat::Scene& scene, UnitType type, SharedSpecification specification, std::shared_ptr<Combat::Body> body,
         std::unique_ptr<Combat::View> view);
    ~Ship() override;

    Ship* AsShip() override { return this; }
    const Constructor::ShipSpecification& Specification() const { return *_specification; }
    Combat::Controls& Controls() { return _controls; }
    const Combat::Controls& Controls() const { return _controls; }
    ShipStats& Stats() { return _stats; }
    const ShipStats& Stats() const { return _stats; }
    const UnitEngine& Engine() const { return *_engine; }
    const Combat::Features& Features() const { return _features; }
    const ShipSystems& Systems() const { return _systems; }
    const std::vector<std::unique_ptr<ShipEffect>>& Effects() const { return _effects; }
    float DefenseMultiplier() const override { return _stats.HitPointsMultiplier; }

    void SetEngine(std::unique_ptr<UnitEngine> engine) {
        _engine = std::move(engine);
    } // At first it has a null engine.
    WeaponPlatform& AddPlatform(std::unique_ptr<WeaponPlatform> platform);
    void AddSystem(std::unique_ptr<System> system);
    void AddEffect(std::unique_ptr<ShipEffect> effect);

    // Shows a radio message over the ship, if it has a transmitter.
    void Broadcast(const std::string& message, Common::Color color);
    std::function<void(Ship&, const std::string&, Common::Color)> Transmitter;

    virtual void Affect(const Impact& impact, Unit* source); // pushes and damages it
    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;
    void Draw(Engine::Canvas& canvas) const override;

protected:
    // For what only passes for a ship, as a decoy does: it has no pools, no engine, no systems and no ramming.
    Ship(UnitType type, Ship& imitated, Combat::Features features, std::shared_ptr<Combat::Body> body,
         std::unique_ptr<Combat::View> view);

    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;
    void OnDispose() override;

private:
    bool ShouldActivate(int index) const;
    void UpdateSystems(float elapsedTime);
    void DropDeadEffects();

    SharedSpecification _specification;
    Modifications _modifications;
    ShipStats _stats;
    Combat::Features _features;
    Combat::Controls _controls;
    std::unique_ptr<UnitEngine> _engine = std::make_unique<NullEngine>();
    std::vector<std::unique_ptr<WeaponPlatform>> _platforms;
    ShipSystems _systems;
    std::vector<std::unique_ptr<ShipEffect>> _effects;
};

} // namespace Combat
