#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "gui/windows/Screen.h"

namespace Game {
class DebugConsoleLogger;
struct LogEntry;
} // namespace Game

namespace Screens {

// Lists what the game has logged since the console was last opened, for people who make mods.
class DebugConsole : public Gui::Screen {
public:
    explicit DebugConsole(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    class Entry : public Engine::Form {
    public:
        Entry();
        void Show(const Game::LogEntry& entry);

    private:
        Text _message{*this, "Message"};
        Text _error{*this, "Error"};
        Text _stackTrace{*this, "StackTrace"};
        Engine::Toggle _unfold{*this, "Unfold"};
    };

    Game::DebugConsoleLogger& _logger;
    Engine::List<Entry> _entries{*this, "Entries"};
};

} // namespace Screens
