/*
 * Drives the life, colour, place and visibility of effects from the state of a ship or body. Most
 * triggers hold one lasting visual: `Invoke` sets it off, and `Update` then moves its `Life` frame
 * by frame, with the returned bool telling whether it goes on. Engine lights, shields and constant
 * effects wait for no condition. Static and warp effects instead make new visuals each time they
 * fire. The ships, bodies and factories are held by reference and must outlive the triggers.
 */
#include "combat/effects/triggers/VisualTriggers.h"

#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/ships/Ship.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Combat {
namespace {

constexpr Common::Color WarpColor{0.5f, 0.5f, 1, 1};

// The share of a fade that a frame takes. A fade of no length is over at once.
float FadeShare(float elapsedTime, float lifetime) {
    // A frame of 0.1 in a fade of 0.5 takes 0.2.
    return lifetime > 0 ? elapsedTime / lifetime : 1;
}

void PlaceAt(Effect& visual, const Body& body, Vector2 offset) {
    // The rotation must be set first, because the offset is turned by it. The offset also grows
    // with the body's scale.
    visual.Rotation = body.VisualWorldRotation();
    visual.Position = body.VisualWorldPosition() + Transform(offset, visual.Rotation) * body.WorldScale();
}

// Holds a share of the visual for as long as the trigger lives. By itself it changes nothing,
// which is all that `ConstantEffect` needs.
class VisualTrigger : public Trigger {
public:
    VisualTrigger(SharedEffect visual, ConditionType condition) : Trigger(condition), _visual(std::move(visual)) {}

protected:
    SharedEffect _visual;
};

// Lights up at once with the throttle but cools down gradually.
class EngineLight : public VisualTrigger {
public:
    // The parameter has been moved into the base by the time the members are set, so the base
    // colour is read from `_visual`.
    EngineLight(SharedEffect visual, const Ship& ship, bool isPainted)
        : VisualTrigger(std::move(visual), ConditionType::None),
          _ship(ship),
          _baseColor(_visual->Color),
          _isPainted(isPainted) {
        _visual->Life = 0;
    }

    bool Update(float elapsedTime) override {
        constexpr float CoolingRate = 3;
        // An engine without propulsion stays dark whatever its throttle.
        const float throttle = _ship.Engine().Propulsion() > 0.001f ? _ship.Engine().Throttle() : 0;
        // From 0.8, with the throttle cut to 0.2 and a frame of 0.1, the life falls by 0.3 to 0.5.
        // It never drops below the throttle.
        _visual->Life = std::max(throttle, _visual->Life - CoolingRate * elapsedTime);
        const auto& features = _ship.Features();
        // It starts from the stored base colour each time; multiplying the current colour would
        // add up from frame to frame. An unpainted light takes the ship's opacity but not its
        // colour.
        _visual->Color = (_isPainted ? features.Color() : Common::Color().WithAlpha(features.Opacity())) * _baseColor;
        return true;
    }

private:
    const Ship& _ship;
    Common::Color _baseColor;
    bool _isPainted;
};

// Shows the strength of the shield as the visual's life, and restarts the visual whenever the
// shield has dropped since the last update.
class ShieldGlow : public VisualTrigger {
public:
    ShieldGlow(SharedEffect visual, const Ship& ship)
        : VisualTrigger(std::move(visual), ConditionType::None),
          _ship(ship),
          _baseColor(_visual->Color) {}

    bool Update(float) override {
        const float share = _ship.Stats().Shield.Percentage();
        // The exchange stores the new share and compares with the old one in one step. As the old
        // one begins at 0, the first update of a full shield restarts nothing.
        if (share < std::exchange(_lastShare, share)) _visual->Restart();
        const float opacity = _ship.Features().Opacity();
        _visual->Life = opacity * share;
        _visual->Color.A = opacity * _baseColor.A;
        return true;
    }

private:
    const Ship& _ship;
    Common::Color _baseColor;
    float _lastShare = 0;
};

// Shows the visual at full life when the condition comes, then fades it out while it follows the
// body.
class Flash : public VisualTrigger {
public:
    Flash(SharedEffect visual, const Body& body, float lifetime, Vector2 offset, ConditionType condition)
        : VisualTrigger(std::move(visual), condition),
          _body(body),
          _lifetime(lifetime),
          _offset(offset) {
        _visual->Life = 0;
        _visual->Visible = false;
    }

    bool Invoke(ConditionType) override {
        _visual->Visible = true;
        // A new condition during a fade sets it back to full, so flashes do not add up.
        _visual->Life = 1;
        return true;
    }

    bool Update(float elapsedTime) override {
        // The end is seen one update after the life reaches 0. With a lifetime of 1 and frames of
        // 0.25, the fourth update brings it to 0 and the fifth hides it and ends the run.
        if (_visual->Life <= 0) {
            _visual->Visible = false;
            return false;
        }
        _visual->Life = std::max(_visual->Life - FadeShare(elapsedTime, _lifetime), 0.0f);
        PlaceAt(*_visual, _body, _offset);
        return true;
    }

private:
    const Body& _body;
    float _lifetime;
    Vector2 _offset;
};

// Follows a power level up at once, and down no faster than the lifetime allows.
class ChargeGlow : public VisualTrigger {
public:
    // The function is called on every update, so whatever it refers to must live as long as the
    // trigger.
    ChargeGlow(SharedEffect visual, std::function<float()> powerLevel, const Body& body, Vector2 offset, float lifetime,
               ConditionType condition)
        : VisualTrigger(std::move(visual), condition),
          _powerLevel(std::move(powerLevel)),
          _body(body),
          _offset(offset),
          _lifetime(lifetime) {
        _visual->Life = 0;
        _visual->Visible = false;
    }

    bool Invoke(ConditionType) override {
        _visual->Life = _powerLevel();
        return true;
    }

    // It goes on at a power of 0, because a charge begins there, but then shows nothing.
    bool Update(float elapsedTime) override {
        // If the power falls from 1 to 0 with a lifetime of 0.5, a frame of 0.1 leaves a life of
        // 0.8.
        _visual->Life = std::max({_powerLevel(), _visual->Life - FadeShare(elapsedTime, _lifetime), 0.0f});
        _visual->Visible = _visual->Life > 0;
        if (_visual->Visible) PlaceAt(*_visual, _body, _offset);
        return true;
    }

private:
    std::function<float()> _powerLevel;
    const Body& _body;
    Vector2 _offset;
    float _lifetime;
};

// Fades a visual in and out between two conditions. It leaves the visual's place alone.
class Fade : public VisualTrigger {
public:
    Fade(SharedEffect visual, float lifetime, ConditionType activate, ConditionType deactivate)
        : VisualTrigger(std::move(visual), activate | deactivate),
          _lifetime(lifetime),
          _activate(activate),
          _deactivate(deactivate) {
        _visual->Life = 0;
        _visual->Visible = false;
    }

    bool Invoke(ConditionType condition) override {
        // Deactivation wins if a condition matches both. One that matches neither leaves the state
        // as it is.
        if (Matches(condition, _deactivate))
            _isOn = false;
        else if (Matches(condition, _activate))
            _isOn = true;
        return true;
    }

    bool Update(float elapsedTime) override {
        const float share = FadeShare(elapsedTime, _lifetime);
        // A change of direction goes on from the current life, without a jump. With a lifetime of
        // 2, a frame of 0.5 moves it by 0.25.
        _visual->Life = std::clamp(_visual->Life + (_isOn ? share : -share), 0.0f, 1.0f);
        // Once switched off, it stays visible until it has faded out.
        _visual->Visible = _isOn || _visual->Life > 0;
        return true;
    }

private:
    float _lifetime;
    ConditionType _activate;
    ConditionType _deactivate;
    bool _isOn = false;
};

// Makes its wave only when the start condition comes and drops it at the stop. Until then the
// base's `_visual` is null.
class RetreatWave : public VisualTrigger {
public:
    RetreatWave(const Body& body, EffectFactory& effects, ConditionType start, ConditionType stop)
        : VisualTrigger(nullptr, start | stop),
          _body(body),
          _effects(effects),
          _start(start),
          _stop(stop) {}

    bool Invoke(ConditionType condition) override {
        // Stop is tested before start. Dropping the pointer is also what makes `Update` end.
        if (Matches(condition, _stop)) {
            _visual.reset();
            return false;
        }
        if (!Matches(condition, _start)) return false;
        // A repeated start keeps the wave that is already there.
        if (_visual) return true;
        _visual = _effects.CreateEffect("Wave");
        _visual->Color = WarpColor;
        _visual->Position = _body.WorldPosition();
        _visual->Size = _body.Scale() * 1.5f;
        return true;
    }

    bool Update(float elapsedTime) override {
        if (!_visual) return false;
        _time += elapsedTime;
        // The life swings between 0.25 and 0.75 and never reaches 0, so the wave lasts until the
        // stop. `_time` is not reset, so a later wave goes on from the same phase.
        _visual->Life = std::sin(_time) * 0.25f + 0.5f;
        _visual->Position = _body.VisualWorldPosition();
        return true;
    }

private:
    const Body& _body;
    EffectFactory& _effects;
    ConditionType _start;
    ConditionType _stop;
    float _time = 0;
};

// Builds a trigger around a visual, or gives null when there is none, so that the constructors may
// use `_visual` unchecked. Each kind must take the visual as its first argument.
template <class Kind, class... Arguments> std::unique_ptr<Trigger> Over(SharedEffect visual, Arguments&&... arguments) {
    if (!visual) return nullptr;
    return std::make_unique<Kind>(std::move(visual), std::forward<Arguments>(arguments)...);
}

} // namespace

std::unique_ptr<Trigger> ConstantEffect(SharedEffect visual) {
    return Over<VisualTrigger>(std::move(visual), ConditionType::None);
}

std::unique_ptr<Trigger> EngineLightEffect(const Ship& ship, SharedEffect visual, bool isPainted) {
    return Over<EngineLight>(std::move(visual), ship, isPainted);
}

std::unique_ptr<Trigger> ShieldEffect(SharedEffect visual, const Ship& ship) {
    return Over<ShieldGlow>(std::move(visual), ship);
}

std::unique_ptr<Trigger> FlashEffect(SharedEffect visual, const Body& body, float lifetime, Vector2 offset,
                                     ConditionType condition) {
    return Over<Flash>(std::move(visual), body, lifetime, offset, condition);
}

std::unique_ptr<Trigger> PowerLevelEffect(std::function<float()> powerLevel, SharedEffect visual, const Body& body,
                                          Vector2 offset, float lifetime, ConditionType condition) {
    return Over<ChargeGlow>(std::move(visual), std::move(powerLevel), body, offset, lifetime, condition);
}

std::unique_ptr<Trigger> UnitEffect(SharedEffect visual, float lifetime, ConditionType activate,
                                    ConditionType deactivate) {
    return Over<Fade>(std::move(visual), lifetime, activate, deactivate);
}

std::unique_ptr<Trigger> StaticEffect(const GameDatabase::VisualEffect* record, GameDatabase::PrefabId id,
                                      EffectFactory& effects, const Body& body, float lifetime, float size,
                                      Common::Color color, ConditionType condition) {
    // The record's pointer is copied, not the record, which must therefore outlive the trigger.
    // Each firing makes its own visual, and none is shown if the factory gives null.
    return InstantTrigger(condition, [=, &effects, &body] {
        if (const auto visual = effects.CreateEffect(record, id))
            Run(*visual, {body.WorldPosition(), body.WorldRotation(), size, color, lifetime});
    });
}

std::unique_ptr<Trigger> ShipRetreatingEffect(const Unit& unit, EffectFactory& effects, ConditionType start,
                                              ConditionType stop) {
    // It does not go through `Over`, which would return null, since there is no visual yet.
    return std::make_unique<RetreatWave>(unit.Body(), effects, start, stop);
}

std::unique_ptr<Trigger> ShipWarpEffect(const Unit& unit, EffectFactory& effects, Sounds& sounds,
                                        Common::AudioClipId clip, ConditionType condition) {
    return InstantTrigger(condition, [&body = unit.Body(), &effects, &sounds, clip] {
        // The fields left out here, such as the lifetime, keep their defaults.
        const auto show = [&](std::string_view name, Common::Color color, float size) {
            effects.Show(name, {.Position = body.Position(),
                                .Size = body.Scale() * size,
                                .Color = color,
                                .Velocity = body.Velocity() * 0.05f});
        };
        show("Wave", WarpColor, 6);
        // Two flashes lie over each other, a tinted one of size 5 and a smaller one of 4 in the
        // default colour.
        show("FlashAdditive", WarpColor, 5);
        show("FlashAdditive", {}, 4);
        sounds.Play(clip, body.WorldPosition());
    });
}

} // namespace Combat
