#pragma once

#include "engine/graphics/TextureCache.h"
#include "engine/platform/WallClock.h"
#include "main/Hands.h"
#include "main/random/Coverage.h"
#include "main/random/Offers.h"
#include "main/TestPlayer.h"
#include "world/states/StateMachine.h"

#include <deque>
#include <map>

// Plays as nobody would: presses, drags and types at random on whatever the screen offers, and disturbs the game in
// between. It prefers what it has used least, which takes it everywhere. The seed decides all of it, the game's own
// chances and clocks included.
//
// It fails the test on a screen that offers no way on, and when a loaded game differs from the one that was saved.
class RandomPlayer : public TestPlayer {
public:
    RandomPlayer(int seed, Coverage& coverage);
    ~RandomPlayer();

    void BeginGame();      // It launches the program and begins a campaign, or goes on with the one that is saved.
    void Play(int frames); // It stops at the first failure, and then tells the seed and its last actions.

    Common::Random& Random() { return _random; }
    int FramesPlayed() const { return _frames; }

private:
    void StartProgram();
    void AwaitMenu();
    void Act();
    void Note(const std::string& action);
    void Run(int frames, float secondsEach = 1.0f / 60);
    void AwaitFileDialog();
    void CheckWayOn();

    Hands Hand() { return Hands(Program().Window()); }
    int AnyPointer(int finger = 1);
    Common::Vector2 AnyPlace();
    std::optional<Offer> Choose(float buttons, float fields, float surfaces);

    // What a player does
    void Tap();
    void TapRepeatedly();
    void TapTwoAtOnce();
    void TapStar();
    void Drag();
    void Pinch();
    void TurnWheel();
    void Write();
    void PressKey();
    void PressEscape();
    void UsePad();
    void Fly();
    void Idle();

    // What happens to the game
    void LoseFocus();
    void Resize();
    void ChangeLanguage();
    void MoveClock();
    void TakeShortcut();
    void ShowFrame();
    void Restart();
    void Kill();

    // The device that a player likes best. Others are used too.
    enum class Device { Mouse, Fingers, Keys, Pad };

    const int _seed;
    const Device _device;
    Common::Random _random;
    Coverage& _coverage;
    std::map<std::string, int> _uses; // by the name of an offer
    std::deque<std::string> _lastActions;

    std::optional<Engine::TextureCache> _pictures;
    int _frames = 0;
    Engine::WallClock::TimePoint _now;
    bool _hasQuit = false;
    Common::Subscription _quit, _windowOpened;

    Game::StateType _state = Game::StateType::Undefined;
    int _actionsInState = 0;
    int _actionsAway = 0; // from the main menu and the star map
    float _secondsWithoutOffer = 0;

    TemporaryFolder
        _desktop; // It holds a stand-in for the file dialog, and is the only place where programs are found.
    Variable _programs{"PATH", _desktop.Path.string()};
};
