#include "engine/physics/RigidBody.h"

#include "engine/physics/Hitbox.h"
#include "engine/physics/Meters.h"
#include "engine/physics/PhysicsWorld.h"

#include <box2d/box2d.h>

using Common::Vector2;

namespace Engine {
namespace {

constexpr float LeastMass = 0.001f;
constexpr float LeastInertiaPerMass = 0.001f;
constexpr float LeastSolidRadius = 0.01f;
constexpr float Friction = 0.1f;
constexpr float Bounce = 0.3f;

} // namespace

RigidBody::RigidBody(PhysicsWorld& world, Vector2 position, float rotation, Motion motion) {
    b2BodyDef definition;
    definition.type = motion == Motion::Free ? b2_dynamicBody : b2_kinematicBody;
    definition.position = ToMeters(position);
    definition.angle = Bounded(rotation) * RadiansPerDegree;
    _body = world.Solver().CreateBody(&definition);
    UpdateMass();
}

RigidBody::~RigidBody() {
    _body->GetWorld()->DestroyBody(_body);
}

Vector2 RigidBody::Position() const {
    return ToUnits(_body->GetPosition());
}

float RigidBody::Rotation() const {
    return _body->GetAngle() / RadiansPerDegree;
}

Vector2 RigidBody::Velocity() const {
    return ToUnits(_body->GetLinearVelocity());
}

float RigidBody::AngularVelocity() const {
    return _body->GetAngularVelocity() / RadiansPerDegree;
}

void RigidBody::SetPosition(Vector2 position) {
    _body->SetTransform(ToMeters(position), _body->GetAngle());
}

// Joints compare raw angles, so the body takes the shorter way.
void RigidBody::SetRotation(float rotation) {
    const float turn = std::remainder(Bounded(rotation) - Rotation(), 360.0f);
    _body->SetTransform(_body->GetPosition(), _body->GetAngle() + turn * RadiansPerDegree);
}

void RigidBody::SetVelocity(Vector2 velocity) {
    _body->SetLinearVelocity(ToMeters(velocity));
}

void RigidBody::SetAngularVelocity(float angularVelocity) {
    _body->SetAngularVelocity(Bounded(angularVelocity) * RadiansPerDegree);
}

void RigidBody::SetMass(float mass) {
    _mass = std::max(Bounded(mass), LeastMass);
    UpdateMass();
}

void RigidBody::ApplyImpulse(Vector2 point, Vector2 impulse) {
    _body->ApplyLinearImpulse(ToMeters(impulse), ToMeters(point), true);
}

void RigidBody::SetShape(const Hitbox& hitbox) {
    RemoveFixtures();
    if (hitbox.Radius() < LeastSolidRadius) return;
    const float scale = hitbox.Frame().Scale;
    _inertiaPerMass = std::max(Bounded(hitbox.Figure().InertiaPerMass() * scale * scale), LeastInertiaPerMass);
    UpdateMass();
}

// Box2D works the mass out anew when a fixture goes.
void RigidBody::RemoveFixtures() {
    if (!_body->GetFixtureList()) return;
    while (auto* fixture = _body->GetFixtureList()) _body->DestroyFixture(fixture);
    UpdateMass();
}

void RigidBody::AddFixtures(Hitbox& hitbox) {
    if (_body->GetFixtureList() || hitbox.Radius() < LeastSolidRadius) return;
    const auto add = [&](const b2Shape& shape) {
        b2FixtureDef definition;
        definition.shape = &shape;
        definition.friction = Friction;
        definition.restitution = Bounce;
        definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&hitbox);
        _body->CreateFixture(&definition);
    };
    const auto& figure = hitbox.Figure();
    if (figure.IsCircle()) {
        b2CircleShape circle;
        circle.m_radius = Bounded(hitbox.Radius()) * MetersPerUnit;
        add(circle);
    }
    for (const auto& piece : figure.Pieces()) add(ToShape(piece, hitbox.Frame().Scale));
}

void RigidBody::Refilter() {
    for (auto* fixture = _body->GetFixtureList(); fixture; fixture = fixture->GetNext()) fixture->Refilter();
}

void RigidBody::UpdateMass() {
    const b2MassData data{_mass, {0, 0}, _mass * _inertiaPerMass * MetersPerUnit * MetersPerUnit};
    _body->SetMassData(&data);
}

} // namespace Engine
