#pragma once

#include "common/Signal.h"
#include "world/starmap/system/OrbitalObjects.h"
#include "world/starmap/system/PointedBody.h"

#include <functional>
#include <optional>

namespace Player {
class MotherShip;
class PlayerSkills;
} // namespace Player
namespace Services {
class Localization;
class Messenger;
} // namespace Services

namespace Galaxy {

// The player's star from near: its sun, what circles it, its guardians and the mother ship. A tap on a planet or a
// station tells the screens of it and sends the ship there, which rouses the guardians that lie at it.
class StarSystem : public Engine::Service {
public:
    explicit StarSystem(Engine::Context& context);
    void Initialize() override;

    std::function<void(Common::Vector2 point)> OnMoved; // The camera should look at this point of the map.

    void Open(Star star); // Opening it again shows what has changed.
    void Close() { _isActive = false; }
    bool IsActive() const { return _isActive; }

    const SystemFrame& Frame() const { return _frame; }
    const OrbitalObjects& Objects() const { return _objects; }
    const FleetObjects& Guardians() const { return _guardians; }
    const std::optional<OrbitingShip>& PlayerShip() const { return _playerShip; }

    Common::Vector2 HalfSize() const; // of all there is to see, in world units

    // What lies under the pointer is marked, here and in the list of the information panel.
    void PointAt(std::optional<Common::Vector2> pointOnMap);
    const std::optional<PointedBody>& Pointed() const { return _pointed; }

    bool OnClick(Common::Vector2 pointOnMap); // It says whether anything lies there.

    void Update(float elapsedTime);
    void Paint(Engine::Canvas& canvas) const;
    void PaintMarks(Engine::Canvas& canvas, const MapView& view) const; // in screen units

private:
    void CreatePlayerShip(float distance, int seed);
    void CreateGuardians(Star star);
    std::optional<Common::Vector2> SelectObject(Common::Vector2 point);
    void MoveTo(Common::Vector2 target);
    void LookAt(Common::Vector2 point);
    std::vector<Common::Vector2> PlanetPositions() const;
    void PaintSun(Engine::Canvas& canvas) const;

    const Player::MotherShip& _motherShip;
    const Player::PlayerSkills& _skills;
    const GameDatabase::Database& _database;
    const Services::Localization& _texts;
    Services::Messenger& _messenger;
    Services::ResourceLocator& _resources;

    bool _isActive = false;
    SystemFrame _frame;
    Common::Color _color;
    Engine::Sprite _sun;
    Engine::Sprite _glow;
    float _time = 0;
    const Encounters& _encounters;
    OrbitalObjects _objects;
    FleetObjects _guardians{_resources};
    std::optional<PointedBody> _pointed;
    std::optional<OrbitingShip> _playerShip; // It keeps its place until the player leaves the star.
    Common::Subscriptions _subscriptions;
};

} // namespace Galaxy
