#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/windows/Screen.h"

#include <string>
#include <vector>

namespace Screens {

// Collects messages for people who make mods.
class DebugLogWindow : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Closed() override { _messages.clear(); }

private:
    struct Line : Engine::Form {
        Text Message{*this, "Message"};
    };
    std::vector<std::string> _messages;
    Engine::List<Line> _lines{*this, "Lines"};
};

} // namespace Screens
