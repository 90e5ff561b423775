#include "world/starmap/PlayerShipObject.h"

#include "common/math/Geometry.h"
#include "database/Database.h"
#include "database/LegacyNames.h"
#include "database/records/Ships.h"
#include "engine/graphics/Material.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "world/player/MotherShip.h"
#include "world/starmap/Fade.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;
using Player::ViewMode;
using Services::EventType;
namespace RotationHelpers = Common::RotationHelpers;

namespace Galaxy {
namespace {

constexpr float OrbitSpeed = 1 / 20.0f;     // radians a second
constexpr float TurnSpeed = 57.29578f / 12; // degrees a second
constexpr float MapSize = 1.5f;
constexpr float GalaxySize = 9;
constexpr float SizePerZoom = 0.09f; // Between these two sizes the marker keeps its size on the screen.
constexpr float Upright = 90;
constexpr float SettlingSpeed = 8;
constexpr Common::Color FlameColor{0.45f, 0.75f, 1};

} // namespace

const GameDatabase::Ship* FindMotherShipModel(const GameDatabase::Database& database) {
    return database.Find<GameDatabase::Ship>(GameDatabase::LegacyShipNames.GetId("mothership"));
}

PlayerShipObject::PlayerShipObject(Engine::Context& context)
    : _motherShip(context),
      _stars(context),
      _database(context),
      _messenger(context),
      _resources(context),
      _sounds(context),
      _soundId(Services::SoundPlayer::NewId()) {}

void PlayerShipObject::Initialize() {
    _subscriptions += _messenger.AddListener<EventType::PlayerShipMoved>(
        [this](int from, int to, float progress) { OnShipMoved(from, to, progress); });
    _subscriptions +=
        _messenger.AddListener<EventType::PlayerPositionChanged>([this](int starId) { OnPositionChanged(starId); });

    const auto* model = FindMotherShipModel(_database);
    _sprite = model ? _resources.GetSprite(model->ModelImage) : _resources.GetSprite("Sprites/Ship/mothership");
    _flame = _resources.GetSprite("Textures/Effects/engine");
    _star = PositionOnMap(_motherShip.CurrentStar());
    _offset = RestingOffset();
    _opacity = _motherShip.ViewMode() == ViewMode::StarSystem ? 0 : 1;
}

Vector2 PlayerShipObject::RestingOffset() const {
    if (_motherShip.ViewMode() == ViewMode::GalaxyMap) return {};
    return Vector2{std::sin(_orbitalAngle), std::cos(_orbitalAngle)} * OrbitRadius;
}

void PlayerShipObject::Update(float elapsedTime) {
    Fade(_opacity, _motherShip.ViewMode() != ViewMode::StarSystem, elapsedTime);
    Fade(_thrust, _flight.has_value(), elapsedTime);
    if (_flight) return;

    const float settled = std::min(SettlingSpeed * elapsedTime, 1.0f);
    if (_motherShip.ViewMode() == ViewMode::GalaxyMap) {
        _rotation += std::remainder(Upright - _rotation, 360.0f) * settled;
    } else {
        _orbitalAngle += OrbitSpeed * elapsedTime;
        _rotation += TurnSpeed * elapsedTime;
    }
    _offset += (RestingOffset() - _offset) * settled;
}

void PlayerShipObject::OnShipMoved(int from, int to, float progress) {
    if (!_flight) _sounds.Play(Common::AudioClipId("engine_loop*"), _soundId, Services::GameScene::StarMap);
    if (!_flight || _flight->From != from || _flight->To != to) StartFlight(from, to);

    const auto offset = Common::Geometry::Bezier(_flight->Start, _flight->Control, _flight->End, progress);
    if (offset != _offset) _rotation = RotationHelpers::Angle(offset - _offset);
    _offset = offset;
    if (OnMoved) OnMoved(Position());
}

// The curve leaves in the direction that the ship faces, and ends on the near side of the destination's orbit.
void PlayerShipObject::StartFlight(int from, int to) {
    const auto destination = PositionOnMap({to, _stars});
    const auto start = Position() - destination;
    const auto end = Common::Normalized(start) * OrbitRadius;
    const float lead = std::min(Common::Distance(start, end), DistanceBetweenStars) / 2;
    _flight = Flight{from, to, start, start + RotationHelpers::Direction(_rotation) * lead, end};
    _orbitalAngle = std::atan2(start.X, start.Y);
    _star = destination;
    _offset = start;
}

void PlayerShipObject::OnPositionChanged(int starId) {
    if (_flight) _sounds.Stop(_soundId);
    _flight.reset();
    _star = PositionOnMap({starId, _stars});
}

float PlayerShipObject::SizeAt(float zoom) {
    return std::clamp(zoom * SizePerZoom, MapSize, GalaxySize);
}

void PlayerShipObject::Paint(Engine::Canvas& canvas, float zoom) const {
    if (_opacity <= 0) return;
    const float size = SizeAt(zoom);
    if (_thrust > 0) {
        const float length = size * _thrust;
        const auto behind = Position() - RotationHelpers::Direction(_rotation) * (0.4f * size + length / 2);
        canvas.Draw(_flame, {behind, _rotation, {length, size * 1.4f}},
                    {FlameColor.WithAlpha(_thrust), MapDepth::Ships, &Engine::Material::Light()});
    }
    canvas.Draw(_sprite, {Position(), _rotation, size}, {.Tint = {1, 1, 1, _opacity}, .Z = MapDepth::MotherShip});
}

} // namespace Galaxy
