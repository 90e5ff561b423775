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

// A window of the game: a layout file and a short class that binds its controls by name.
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
// The root element of the layout says the rest: `id`, `class`, `escape` ("close", "block"), `from` (the side from which
// the window comes, or "nowhere"), `close-after` so many seconds, `open-sound`, `close-sound`, `reports-late` ("open",
// "close" or both: when the motion is over), `shown="yes"` (it is open from the beginning). Without an `id` it is no
// window but stands there with its scene. A control with `close="ok"` closes the window, one with `open="Id"` opens
// another.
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

    virtual void Opened(const WindowArgs&) {} // also when it was open already
    virtual void Closed() {}                  // and gone from the screen
    virtual void Activated(bool) {}           // it is open and answers, or no longer does

    void Tick(float elapsedTime) override { _transition.Tick(elapsedTime); }
    void Disabled() override { _transition.Finish(); } // something above it was hidden on the way

private:
    void ReportOpened();
    void ReportClosed();
    bool IsPanel() const { return _class == WindowClass::HudElement; } // comes and goes too often to be heard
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
