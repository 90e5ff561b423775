#pragma once

#include "engine/physics/Figure.h"
#include "engine/physics/HitboxGrid.h"

#include <cstdint>

namespace Engine {

class Hitbox;
class PhysicsWorld;
class RigidBody;

// One hitbox touches another. In each step a pair has either a `Begin` or a `Stay`, however many pieces touch.
struct Contact {
    enum class Phase { Begin, Stay, End };

    const Hitbox& Other;
    Phase When;
    bool IsSolid; // Both are solid. Only such a contact has a point and a velocity.
    Common::Vector2 Point;
    Common::Vector2 RelativeVelocity; // of the other, before the two bounced off
};

// A figure in the world that reports what it touches. Its owner places it before each step.
class Hitbox {
public:
    class Listener {
    public:
        // It may create, move and destroy anything in the world. An `End` also comes when the other is destroyed.
        virtual void OnContact(const Contact& contact) = 0;

    protected:
        ~Listener() = default;
    };

    struct Options {
        RigidBody* Solid = nullptr; // This body bounces off other solids. Without one, everything passes through.
        // For the many short-lived ones that never touch each other, such as shots. They have a grid of their own,
        // so that they need not look at each other.
        bool IsFleeting = false;
        const void* Group = nullptr; // Hitboxes of one group never touch.
    };

    Hitbox(PhysicsWorld& world, Listener& owner, Engine::Figure figure, const Options& options);
    Hitbox(const Hitbox&) = delete;
    Hitbox& operator=(const Hitbox&) = delete;
    ~Hitbox();

    Listener& Owner() const { return _owner; }
    const Engine::Figure& Figure() const { return _figure; }
    const Engine::Frame& Frame() const { return _frame; }
    float Radius() const { return _figure.Radius() * _frame.Scale; }
    bool IsEnabled() const { return _isEnabled; }

    void Place(Engine::Frame frame); // Without a finite position and a size above 0 it touches nothing.
    void SetLayer(int layer);        // 0 to 31
    void SetEnabled(bool isEnabled);

    Common::Vector2 ClosestPoint(Common::Vector2 point) const;

private:
    friend class PhysicsWorld;

    bool IsOn(std::uint32_t layers) const { return _isEnabled && (layers >> _layer & 1) && Radius() > 0; }

    PhysicsWorld& _world;
    Listener& _owner;
    Engine::Figure _figure;
    const Options _options;
    Engine::Frame _frame{.Scale = 0};
    int _layer = 0;
    bool _isEnabled = true;

    // The world keeps these.
    std::uint64_t _id = 0; // It counts up, and settles the order of contacts.
    HitboxGrid::Entry _gridEntry{this, {}};
    int _index = 0;           // among the solids or the sensors
    int _stepsAsFixtures = 0; // that are left for a solid, unless it touches another again
    int _touchCount = 0;
};

} // namespace Engine
