#include "main/robot/Beginner.h"

#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/Context.h"
#include "engine/input/Input.h"
#include "engine/platform/NativeWindow.h"

#include <cmath>

using Common::Vector2;

namespace Robot {
namespace {

constexpr float ReactionTime = 0.3f; // seconds
constexpr float GoodAim = 10;        // degrees, within which the nose seems to point at the enemy
constexpr float FireAim = 20;
constexpr float ThrustAim = 60;
constexpr float CloseEnough = 0.6f; // of the shortest gun's range, which is soon learnt from where its shots end
constexpr float SlipOfHand = 30;    // screen units

} // namespace

Beginner::Beginner(Engine::Context& game, Device device, int seed)
    : _input(game.Get<Engine::Input>()),
      _window(game.Get<Engine::NativeWindow>()),
      _hands(_window),
      _device(device),
      _random(seed) {}

void Beginner::Act(const Combat::Scene& battle) {
    const auto* ship = battle.PlayerShip();
    const auto* enemy = battle.EnemyShip();
    if (ship && ship->IsActive() && enemy && enemy->IsActive()) {
        _sights.push_back(Look(battle, *ship, *enemy));
        while (_sights.size() > 1 && _sights[1].Time <= battle.Clock() - ReactionTime) _sights.pop_front();
        const auto& seen = _sights.front();

        const float turn = Combat::DeltaAngle(ship->Body().Rotation(), seen.Course);
        _device == Device::Keys ? TurnWithKeys(turn) : PointWithMouse(seen.Enemy);
        HoldThrust(seen.Gap > CloseEnough * Combat::Helpers::ShipMinRange(*ship) && std::abs(turn) < ThrustAim);
        HoldFire(seen.Gap < Combat::Helpers::ShipMaxRange(*ship) && std::abs(turn) < FireAim);
    } else {
        LetGo();
    }

    _input.BeginFrame();
    for (SDL_Event event; SDL_PollEvent(&event);) _input.Handle(event);
}

Beginner::Sight Beginner::Look(const Combat::Scene& battle, const Combat::Ship& ship, const Combat::Ship& enemy) const {
    const Vector2 screen{Engine::Canvas::ScreenWidth,
                         Engine::Canvas::ScreenWidth * _window.Size().Y / _window.Size().X};
    const auto offset = Combat::Helpers::OffsetTo(ship, enemy);
    return {.Time = battle.Clock(),
            .Course = Combat::Angle(offset),
            .Gap = Combat::Helpers::Distance(ship, enemy),
            .Enemy = battle.Camera.ToScreen(ship.Body().Position() + offset, screen)};
}

void Beginner::LetGo() {
    _sights.clear();
    TurnWithKeys(0);
    HoldThrust(false);
    HoldFire(false);
}

// They let go when the nose points at the enemy. How far the ship then turns on by itself is a surprise.
void Beginner::TurnWithKeys(float turn) {
    HoldKey(SDL_SCANCODE_A, "<Keyboard>/a", turn > GoodAim);
    HoldKey(SDL_SCANCODE_D, "<Keyboard>/d", turn < -GoodAim);
}

void Beginner::PointWithMouse(Vector2 position) {
    _hands.Move(Hands::Mouse, position + Vector2{_random.NextFloatNormal(), _random.NextFloatNormal()} * SlipOfHand);
}

void Beginner::HoldThrust(bool isHeld) {
    if (_device == Device::Keys) return HoldKey(SDL_SCANCODE_W, "<Keyboard>/w", isHeld);
    if (_input.IsDown("<Mouse>/leftButton") != isHeld) _hands.Touch(Hands::Mouse, isHeld, _input.MousePosition());
}

void Beginner::HoldFire(bool isHeld) {
    HoldKey(SDL_SCANCODE_2, "<Keyboard>/2", isHeld);
    if (_device == Device::Keys) return HoldKey(SDL_SCANCODE_SPACE, "<Keyboard>/space", isHeld);
    if (_input.IsDown("<Mouse>/rightButton") != isHeld) _hands.RightButton(isHeld, _input.MousePosition());
}

void Beginner::HoldKey(SDL_Scancode key, const char* path, bool isHeld) {
    if (_input.IsDown(path) != isHeld) _hands.Key(key, isHeld);
}

} // namespace Robot
