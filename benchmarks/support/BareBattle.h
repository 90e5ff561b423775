#pragma once

#include "combat/factories/ShipFactory.h"
#include "combat/units/Scene.h"
#include "constructor/stats/ShipSpecification.h"
#include "engine/physics/Meters.h"

#include <box2d/box2d.h>

#include <map>
#include <memory>
#include <vector>

// The bare work of a battle's step: Box2D moves the same hulls, and is asked once for each shot what that overlaps.
class BareBattle {
public:
    BareBattle() {
        _world.SetAllowSleeping(false);
        _world.SetContinuousPhysics(false);
    }

    // Takes over the scene's ships and shots as they are now.
    void Follow(const Combat::Scene& scene, Combat::ShipFactory& ships) {
        using enum Combat::UnitClass;
        std::erase_if(_hulls, [&](const auto& hull) {
            if (!hull.first->IsActive()) _world.DestroyBody(hull.second);
            return !hull.first->IsActive();
        });
        for (const auto& ship : scene.Ships()) {
            if (!ship->IsActive() || ship->Is(Decoy)) continue;
            auto*& hull = _hulls[ship];
            if (!hull) hull = CreateHull(*ship, ships.Outline(ship->Specification().Stats.ShipModel()));
            Place(*hull, ship->Body());
        }

        _shots.clear();
        for (const auto& unit : scene.Units()) {
            if (!unit->Is(Missile, EnergyBolt, AreaOfEffect)) continue;
            const auto center = unit->Body().WorldPosition();
            const auto corner = Common::Vector2{1, 1} * (unit->Body().WorldScale() / 2);
            _shots.push_back({Engine::ToMeters(center - corner), Engine::ToMeters(center + corner)});
        }
    }

    // It answers the number of overlaps.
    int Step() {
        _world.Step(Combat::Scene::StepLength, 8, 3);
        Counter overlaps;
        for (const auto& shot : _shots) _world.QueryAABB(&overlaps, shot);
        return overlaps.Count;
    }

private:
    struct Counter : b2QueryCallback {
        bool ReportFixture(b2Fixture*) override { return ++Count; }
        int Count = 0;
    };

    // As in the game, a drone flies through all hulls of its own side.
    static b2Filter FilterOf(const Combat::Ship& ship) {
        constexpr int Ships = 1, Drones = 2;
        const int own = ship.Side() == Combat::UnitSide::Enemy ? 2 : 0, other = 2 - own;
        const bool isDrone = ship.Is(Combat::UnitClass::Drone);
        b2Filter filter;
        filter.categoryBits = static_cast<uint16>((isDrone ? Drones : Ships) << own);
        filter.maskBits = static_cast<uint16>((Ships | Drones) << other | (isDrone ? 0 : Ships << own));
        return filter;
    }

    b2Body* CreateHull(const Combat::Ship& ship, const Engine::Figure& outline) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        auto* hull = _world.CreateBody(&definition);
        const auto add = [&](const b2Shape& shape) {
            b2FixtureDef fixture;
            fixture.shape = &shape;
            fixture.density = 1;
            fixture.filter = FilterOf(ship);
            hull->CreateFixture(&fixture);
        };
        const float scale = ship.Body().Scale();
        if (outline.IsCircle()) {
            b2CircleShape circle;
            circle.m_radius = outline.Radius() * scale * Engine::MetersPerUnit;
            add(circle);
        }
        for (const auto& piece : outline.Pieces()) add(Engine::ToShape(piece, scale));
        return hull;
    }

    // The hull's own step has brought it nearly there, so Box2D's tree seldom changes outside the measured time.
    static void Place(b2Body& hull, const Combat::Body& body) {
        hull.SetTransform(Engine::ToMeters(body.Position()), body.Rotation() * Engine::RadiansPerDegree);
        hull.SetLinearVelocity(Engine::ToMeters(body.Velocity()));
        hull.SetAngularVelocity(body.AngularVelocity() * Engine::RadiansPerDegree);
    }

    b2World _world{{0, 0}};
    std::map<std::shared_ptr<Combat::Ship>, b2Body*> _hulls;
    std::vector<b2AABB> _shots;
};
