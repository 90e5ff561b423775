#pragma once

#include "common/math/Vector2.h"
#include "main/Program.h"
#include "support/TemporaryFolder.h"
#include "world/game/time/TimeSource.h"

#include <SDL_scancode.h>

#include <optional>
#include <string>
#include <string_view>

namespace Engine {
class Control;
}

// Gives an environment variable another value for as long as it lives.
class Variable {
public:
    Variable(const char* name, const std::string& value);
    ~Variable();

private:
    const char* _name;
    std::optional<std::string> _old;
};

// Plays the whole game as a player does, on a device where it has never run. It finds a control by its name or its
// text, sends real events to where that stands, and steps frames. It draws only when it looks.
// The game's own words have a key ("$Yes"), so that a test outlives another wording and another language.
// Every run has the same galaxy and the same date, a day without a holiday.
//
//     TestPlayer player;
//     player.Start();
//     player.Click("Settings");
//     player.Look("Settings");
class TestPlayer {
public:
    struct Display {
        const char* Name;
        int Width, Height;
    };
    static constexpr Display Displays[] = {{"16x9", 1600, 900}, {"4x3", 1600, 1200}, {"20x9", 1600, 720}};
    static constexpr const char* Languages[] = {"English", "German", "Russian"};

    static constexpr int GameSeed = 12345;

    explicit TestPlayer(const Display& display = Displays[0]) : _display(display) {}

    void Launch(const Main::CommandLine& commandLine = {}); // It runs no frame yet.
    void Start();                                           // It launches the game and waits for the main menu.
    void Quit() { _program.reset(); }                       // Saves and settings stay for the next start.

    void SetDate(int year, int month, int day) {
        _calendar.Today = Game::DateTime::FromDate(year, month, day);
    } // for the next launch

    void SetLanguage(const std::string& language); // before the launch, or at any time after it

    Main::Program& Program() { return *_program; }
    template <class T> T& Get() { return _program->Context().Get<T>(); }

    void Frames(int count);
    void Wait(float seconds);

    // Gives the front-most control that is shown and has this name or text, or null.
    Engine::Control* Find(std::string_view nameOrText);
    Common::Vector2 PlaceOf(std::string_view nameOrText); // It fails the test if there is no such control.

    // These wait until windows have come or gone.
    void Click(std::string_view nameOrText);
    void Press(SDL_Scancode key);

    // These send one event, which the next frame takes. Positions are in screen units.
    void SendMouse(bool down, Common::Vector2 position);
    void SendMotion(Common::Vector2 position);
    void SendKey(bool down, SDL_Scancode key);

    // Draws the screen, and fails the test if a text on it is not whole (see `FindTextFaults`). If MERIDIAN_PICTURES
    // names a folder, the picture is saved there under this name.
    Engine::Image Look(const std::string& name);
    // Checks the texts on all three shapes of screen. It draws only if the pictures are to be saved.
    void Proofread(const std::string& name);

private:
    struct Calendar : Game::TimeSource {
        void Request(Receiver receiver) override { receiver({.Time = Today}); }

        Game::DateTime Today = Game::DateTime::FromDate(2024, 7, 1);
    };

    void Reshape(const Display& display);
    void CheckTexts(const std::string& name);
    std::string TitleOf(const std::string& name); // "Market-German-4x3"

    Display _display;
    Calendar _calendar;
    TemporaryFolder _folder;
    Variable _dataFolder{"XDG_DATA_HOME", _folder.Path.string()};
    std::optional<Main::Program> _program;
};
