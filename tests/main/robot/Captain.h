#pragma once

#include "engine/graphics/TextureCache.h"
#include "main/robot/Buyer.h"
#include "main/robot/Clock.h"
#include "main/robot/Fitter.h"
#include "main/robot/Journal.h"
#include "main/robot/Navigator.h"
#include "main/robot/Pilot.h"
#include "main/robot/Report.h"
#include "main/robot/Student.h"

#include <vector>

namespace Robot {

// Plays a campaign from "New game" on, to judge the content. It is given nothing, and does only what a player's buttons
// do. It is a plain player: it lands on no planet, builds nothing and attacks no base, so a good one has it easier.
//
//     const auto report = Robot::Captain(program.Context(), clock, seed).Play(100);
class Captain {
public:
    Captain(Engine::Context& game, Clock& clock, int seed); // The game has been launched on a new device.

    // Somebody who plays for the first time takes the helm. Between the battles they do what the lessons teach, as the
    // robot does.
    void PutBeginner(Beginner::Device device) { _pilot.PutBeginner(device, _seed); }
    void StopThrusting() { _pilot.StopThrusting(); }

    Report Play(int mostBattles); // It stops earlier at the ending, or when it is stranded.

private:
    void StartGame();
    void TakeTurn();
    void Travel();
    void FlyTo(int starId);
    void Settle();
    void Fight();
    void Frame();

    Engine::Context& _game;
    Clock& _clock;
    int _seed;
    Report _report;
    Pilot _pilot{_game, _clock};
    Fitter _fitter{_game, _report};
    Student _student{_game, _report};
    Buyer _buyer{_game, _fitter, _report};
    Journal _journal{_game};
    Navigator _navigator{_game, _seed};
    Engine::TextureCache _pictures; // Loading them again for each scene would take longer than the battles.
    int _turnsSinceVictory = 0;
    bool _isLookingForBattle = false; // because its way is barred
};

} // namespace Robot
