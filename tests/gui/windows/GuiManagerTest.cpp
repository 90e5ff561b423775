#include "gui/windows/GuiManager.h"
#include "engine/input/Input.h"
#include "engine/Time.h"

#include <gtest/gtest.h>

#include <SDL_events.h>

using namespace Gui;

namespace {

struct GuiContext : Engine::Context {
    GuiContext() {
        Add<Engine::Input>();
        Add<Engine::Time>();
        Add<WindowOpenedSignal>();
        Add<WindowClosedSignal>();
        Add<EscapeKeyPressedSignal>();
        Add<GuiManager>();
    }
};

// Opens and closes at once, and reports it.
class TestWindow : public Window {
public:
    TestWindow(Engine::Context& context, std::string id, WindowClass windowClass)
        : _opened(context),
          _closed(context),
          _id(std::move(id)),
          _class(windowClass) {}

    std::string Id() const override { return _id; }
    WindowClass Class() const override { return _class; }
    EscapeKeyAction EscapeAction() const override { return Escape; }
    void Open(const WindowArgs&) override {
        _visible = true;
        _opened.Fire(_id);
    }
    void Close(WindowExitCode code) override {
        if (std::exchange(_visible, false)) _closed.Fire(_id, code);
    }
    bool IsVisible() const override { return _visible; }
    bool IsEnabled() const override { return _enabled; }
    void SetEnabled(bool enabled) override {
        if (!std::exchange(_enabled, enabled) && enabled && OnEnabled) OnEnabled();
    }

    EscapeKeyAction Escape = EscapeKeyAction::Close;
    std::function<void()> OnEnabled;

private:
    WindowOpenedSignal& _opened;
    WindowClosedSignal& _closed;
    std::string _id;
    WindowClass _class;
    bool _visible = false;
    bool _enabled = true;
};

class GuiManagerTest : public testing::Test {
protected:
    GuiManagerTest() {
        for (auto* window : _all) _gui.Register({&window, 1});
    }
    // What is open, and in brackets what doesn't answer.
    std::string Open() const {
        std::string open;
        for (const auto* window : _all)
            if (window->IsVisible()) open += window->IsEnabled() ? window->Id() : "(" + window->Id() + ")";
        return open;
    }
    void PressEscape(float pause = 0.3f) {
        _context.Get<Engine::Time>().Advance(pause);
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.scancode = SDL_SCANCODE_ESCAPE;
        event.key.keysym.sym = SDLK_ESCAPE;
        auto& input = _context.Get<Engine::Input>();
        input.BeginFrame();
        input.Handle(event);
        _gui.Tick(0);
        EXPECT_FALSE(input.WasPressed(Engine::Input::Escape)) << "one press is used once";
        event.type = SDL_KEYUP;
        input.Handle(event);
    }

    GuiContext _context;
    GuiManager& _gui = _context.Get<GuiManager>();
    TestWindow _hud{_context, "h", WindowClass::HudElement}, _top{_context, "t", WindowClass::TopLevel},
        _single{_context, "s", WindowClass::Singleton}, _other{_context, "o", WindowClass::Singleton},
        _common{_context, "c", WindowClass::Common}, _modal{_context, "m", WindowClass::ModalDialog},
        _second{_context, "n", WindowClass::ModalDialog}, _balloon{_context, "b", WindowClass::Balloon};
    std::vector<Window*> _all{&_hud, &_top, &_single, &_other, &_common, &_modal, &_second, &_balloon};
};

TEST_F(GuiManagerTest, WindowsStandSideBySideByTheirClasses) {
    const struct {
        std::vector<const char*> Opened;
        const char* Result;
    } cases[] = {
        {{"h", "c", "t"}, "t"}, // a screen closes what lies below
        {{"t", "c"}, "t"},      // and lets nothing but dialogs open over it
        {{"c", "m"}, "(c)m"},   // a dialog wants its answer first
        {{"m", "c", "n"}, "m"}, // nothing opens over it, no second dialog either
        {{"m", "b"}, "mb"},     // but a short message does
        {{"s", "o"}, "o"},      // one of its kind at a time
        {{"s", "c"}, "sc"},
    };
    for (const auto& [opened, result] : cases) {
        for (const auto* id : opened) _gui.OpenWindow(id);
        EXPECT_EQ(Open(), result);
        _gui.SetAutoWindowsAllowed(false);
        for (auto* window : _all) window->Close(WindowExitCode::Ok);
        _gui.Unregister(_all); // forgets what waits to come back
        _gui.Register(_all);
        _gui.SetAutoWindowsAllowed(true);
    }
}

TEST_F(GuiManagerTest, PanelsComeBackUnlessTheyWereClosedForGood) {
    _gui.OpenWindow("h");
    _gui.OpenWindow("t");
    _top.Close(WindowExitCode::Ok);
    EXPECT_EQ(Open(), "h");

    _gui.OpenWindow("t", WindowArgs(), [&](WindowExitCode) { _gui.OpenWindow("m"); });
    _top.Close(WindowExitCode::Ok);
    EXPECT_EQ(Open(), "(h)m") << "A dialog that follows a screen stands over them";
    _modal.Close(WindowExitCode::Ok);

    _gui.SetAutoWindowsAllowed(false);
    _gui.OpenWindow("t");
    _top.Close(WindowExitCode::Ok);
    EXPECT_EQ(Open(), "");
    _gui.SetAutoWindowsAllowed(true);
    EXPECT_EQ(Open(), "h");
    _gui.CloseAllWindows();
    EXPECT_EQ(Open(), "h");
    _hud.Close(WindowExitCode::Ok);
    EXPECT_EQ(Open(), "");
}

TEST_F(GuiManagerTest, WhoeverOpensAWindowHearsOnceHowItEnded) {
    std::string heard;
    const auto listen = [&](WindowExitCode code) { heard += std::to_string(static_cast<int>(code)); };
    _gui.OpenWindow("m", WindowArgs(), listen);
    _gui.OpenWindow("n", WindowArgs(), listen); // refused
    EXPECT_EQ(heard, "1");
    _modal.Close(WindowExitCode::Option1);
    EXPECT_EQ(heard, "12");
    _gui.OpenWindow("c", WindowArgs(), listen);
    _gui.Unregister(_all);
    EXPECT_EQ(heard, "121");
    EXPECT_THROW(_gui.OpenWindow("c"), std::invalid_argument);
}

TEST_F(GuiManagerTest, EscapeClosesTheForemostWindow) {
    int unused = 0;
    const auto listener = _context.Get<EscapeKeyPressedSignal>().Subscribe([&] { ++unused; });
    for (const auto* id : {"c", "m", "b"}) _gui.OpenWindow(id);
    PressEscape();
    EXPECT_EQ(Open(), "(c)m");
    PressEscape();
    EXPECT_EQ(Open(), "c");
    _common.Escape = EscapeKeyAction::Block;
    PressEscape();
    EXPECT_EQ(unused, 0);
    _common.Escape = EscapeKeyAction::None;
    PressEscape();
    EXPECT_EQ(Open(), "c");
    EXPECT_EQ(unused, 1);
    PressEscape(0.2f);
    EXPECT_EQ(unused, 1) << "The second half of a double press leads nowhere";

    _gui.OpenWindow("s");
    _gui.OpenWindow("o");
    PressEscape();
    EXPECT_EQ(Open(), "s") << "The panel goes, and what it had pushed aside comes back";
}

TEST_F(GuiManagerTest, AWindowWhoseClosingEndsItsSceneDoesNotComeBack) {
    Window* const leaving = &_single;
    _gui.OpenWindow("s", WindowArgs(), [&](WindowExitCode) { _gui.Unregister({&leaving, 1}); });
    _single.Close(WindowExitCode::Cancel);
    EXPECT_EQ(Open(), "");
}

TEST_F(GuiManagerTest, AWindowMayCloseAsSoonAsItAnswersAgain) {
    for (const auto* id : {"h", "s", "c", "m"}) _gui.OpenWindow(id);
    _hud.OnEnabled = [&] {
        _hud.Close(WindowExitCode::Ok);
        for (const auto* id : {"b", "h", "n"}) _gui.OpenWindow(id);
    };
    _modal.Close(WindowExitCode::Ok);
    EXPECT_EQ(Open(), "(h)(s)(c)nb");
}

TEST_F(GuiManagerTest, PanelsStillComeBackAfterAClosingHasFailed) {
    _gui.OpenWindow("c");
    EXPECT_THROW(_gui.CloseAllWindows([](const Window&) -> bool { throw std::runtime_error("no"); }),
                 std::runtime_error);
    EXPECT_TRUE(_gui.AutoWindowsAllowed());
}

} // namespace
