#pragma once

#include "engine/Context.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/layout/Form.h"
#include "engine/controls/Transition.h"
#include "gui/windows/Window.h"

#include <string>

namespace Gui {

// A screen is a window of the game. It consists of a layout file and a short class that binds its controls by name.
//
//     class FlightConfirmation : public Screen {
//     public:
//         using Screen::Screen;
//         void Opened(const WindowArgs& args) override { _fuel.Set(FuelFor(args.Get<int>(0))); }
//
//     private:
//         Text _fuel{*this, "fuel"};
//     };
//
// The attributes of the layout's root element decide how the window behaves:
//
//     id                         the name by which it is opened; without one it is a fixed part of its scene
//     class                      its `WindowClass`
//     escape                     what the escape key does: "none", "close" or "block"
//     from                       the side from which it slides in, or "nowhere"
//     close-after                the seconds after which it closes by itself
//     open-sound, close-sound    the sounds; an empty name is silence
//     reports-late               "open", "close" or both: the signal fires when the animation ends, not when it starts
//     shown                      "yes" opens it together with its scene
//
// A button with `close="ok"` closes the window with that exit code, and one with `open="Id"` opens another window.
class Screen : public Engine::Form, public Window {
public:
    explicit Screen(Engine::Context& context);

    std::string Id() const override { return _id; }
    WindowClass Class() const override { return _class; }
    EscapeKeyAction EscapeAction() const override { return _escapeAction; }
    void Open(const WindowArgs& args) final;
    void Close(WindowExitCode code) final;
    bool IsVisible() const override { return _transition.IsVisible(); }
    bool IsEnabled() const override { return _isEnabled; }
    void SetEnabled(bool enabled) override;

    bool IsShownFromTheBeginning() const { return _shownFromTheBeginning; }

    bool Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) override;

protected:
    using Button = Engine::Button;
    using Picture = Engine::Picture;
    using Text = Engine::Text;

    virtual void Opened(const WindowArgs&) {} // It is also called when the window was already open.
    virtual void Closed() {}                  // It is called when the closing animation has ended.
    virtual void Activated(bool) {}           // It says whether the window is now open and takes input.

    void Tick(float elapsedTime) override { _transition.Tick(elapsedTime); }
    void Disabled() override { _transition.Finish(); } // An ancestor may be hidden in mid-animation.

private:
    void ReportOpened();
    void ReportClosed();
    bool IsPanel() const { return _class == WindowClass::HudElement; } // Panels open too often to play a sound.
    void Finished();

    WindowOpenedSignal& _opened;
    WindowClosedSignal& _closed;

    std::string _id;
    WindowClass _class = WindowClass::Singleton;
    EscapeKeyAction _escapeAction = EscapeKeyAction::None;
    bool _reportsOpeningLate = false;
    bool _reportsClosingLate = false;
    bool _shownFromTheBeginning = false;

    std::string _openSound = "open";
    std::string _closeSound = "close";
    bool _isEnabled = true;
    Engine::Transition _transition{*this};
    WindowExitCode _exitCode = WindowExitCode::Cancel;
};

} // namespace Gui
