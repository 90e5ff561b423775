#pragma once

#include "world/states/StateMachine.h"

#include <optional>

namespace Galaxy {
class StarMap;
}
namespace Gui {
class GuiManager;
}
namespace Player {
class MotherShip;
class PlayerResources;
} // namespace Player
namespace Services {
class MessengerContext;
}
namespace Session {
class SessionData;
}

namespace Game {

// The mother ship is under way to another star. The star map waits below, and is active again on arrival.
class FlightState : public GameState {
public:
    // Without a destination the flight is a retreat to the nearest safe star, which costs no fuel.
    FlightState(Engine::Context& context, std::optional<int> destination);

    StateType Type() const override { return StateType::Travel; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::StarMap}; }
    void Update(float elapsedTime) override;

protected:
    void OnLoad() override { _isRetreat ? StartRetreat() : StartTravel(); }
    void OnUnload() override;

private:
    void StartTravel();
    void StartRetreat();

    Session::SessionData& _session;
    Services::MessengerContext& _messenger;
    Gui::GuiManager& _windows;
    const Galaxy::StarMap& _starMap;
    Player::MotherShip& _motherShip;
    Player::PlayerResources& _resources;

    const bool _isRetreat;
    const int _source;
    int _destination;
    int _fuel = 0;       // It is burnt on arrival.
    float _lifeTime = 0; // in seconds
    float _progress = 0; // from 0 to 1
};

} // namespace Game
