#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/graphics/Canvas.h"

#include <functional>
#include <optional>

namespace GameDatabase {
class Database;
struct Ship;
} // namespace GameDatabase
namespace Player {
class MotherShip;
}
namespace Services {
class Messenger;
class ResourceLocator;
class SoundPlayer;
} // namespace Services

namespace Galaxy {

class StarData;

// The record that gives the mother ship its looks. A mod may lack it.
const GameDatabase::Ship* FindMotherShipModel(const GameDatabase::Database& database);

// The mother ship's marker on the map. At rest it circles its star; in flight it follows a curve to the orbit of its
// destination.
class PlayerShipObject : public Engine::Service {
public:
    explicit PlayerShipObject(Engine::Context& context);
    void Initialize() override;

    std::function<void(Common::Vector2 position)> OnMoved; // for each step of a flight

    Common::Vector2 Position() const { return _star + _offset; }
    static constexpr float OrbitRadius = 1.5f; // in world units, as all sizes are
    static float SizeAt(float zoom);

    void Update(float elapsedTime);
    void Paint(Engine::Canvas& canvas, float zoom) const;

private:
    // A quadratic Bézier curve, relative to the destination.
    struct Flight {
        int From;
        int To;
        Common::Vector2 Start;
        Common::Vector2 Control;
        Common::Vector2 End;
    };

    void OnShipMoved(int from, int to, float progress);
    void OnPositionChanged(int starId);
    void StartFlight(int from, int to);
    Common::Vector2 RestingOffset() const;

    const Player::MotherShip& _motherShip;
    StarData& _stars;
    const GameDatabase::Database& _database;
    Services::Messenger& _messenger;
    Services::ResourceLocator& _resources;
    Services::SoundPlayer& _sounds;

    Engine::Sprite _sprite;
    Engine::Sprite _flame;
    const int _soundId;
    Common::Vector2 _star;   // where it rests, or where it is flying to
    Common::Vector2 _offset; // from there
    float _rotation = 0;
    float _orbitalAngle = -1.7f; // Radians, clockwise from the top. It starts clear of the star's marks.
    float _opacity = 1;
    float _thrust = 0;
    std::optional<Flight> _flight;
    Common::Subscriptions _subscriptions;
};

} // namespace Galaxy
