#pragma once

#include "combat/effects/Sounds.h"
#include "combat/Forward.h"
#include "common/Signal.h"
#include "engine/Context.h"

#include <optional>

namespace Services {
class MusicPlayer;
}

namespace Game {

class CombatManager;
class CombatModel;

// Enforces a battle's time limit. When time runs out, the rules decide: the next enemy comes, the player's ship is
// drained, or the battle ends as a draw after a last extension. Each enemy that arrives restarts the clock.
class CombatTimer : public Engine::Service {
public:
    explicit CombatTimer(Engine::Context& scene);

    void Tick(float elapsedTime) override;

    // What the HUD shows
    bool IsRunning() const { return _isRunning; }           // Both sides have a ship on the field.
    int ShownTime() const { return _shownTime; }            // in seconds; 0 stands for no number
    bool IsOutOfTime() const { return _alarm.has_value(); } // The alarm sounds.

    int TimeLeft() const; // until the limit, in whole seconds
    void ResetTimer() { _elapsedTime = 0; }

private:
    void OnShipLeft(const Combat::Ship& ship);
    int SecondsToLimit() const; // negative after it

    // Those that answer say whether the alarm is due.
    bool EnforceLimit(float elapsedTime);
    void CountDownToNextEnemy();
    bool CountDownToDrain(float elapsedTime);
    bool CountDownToDraw();
    void SetAlarm(bool isOn);

    const CombatModel& _model;
    CombatManager& _manager;
    const Combat::Scene& _scene;
    const Combat::Sounds& _sounds;
    Services::MusicPlayer& _music;

    std::optional<Combat::Voice> _alarm;
    float _elapsedTime = 0;
    int _shownTime = 0;
    bool _isRunning = false;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
