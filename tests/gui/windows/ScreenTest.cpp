#include "gui/windows/Screen.h"
#include "engine/controls/ControlsFixture.h"

using namespace Gui;

namespace {

std::string events;

struct Map : Screen {
    using Screen::Screen;
    void Opened(const WindowArgs& args) override { events += "args " + std::to_string(args.Count()) + " "; }
    void Closed() override { events += "gone "; }
    void Activated(bool isActive) override { events += isActive ? "active " : "passive "; }
};

class ScreenTest : public Engine::ControlsFixture {
protected:
    ScreenTest() {
        _context.Add<WindowOpenedSignal>();
        _context.Add<WindowClosedSignal>();
        _subscriptions +=
            _context.Get<WindowOpenedSignal>().Subscribe([](const std::string& id) { events += "opened " + id + " "; });
        _subscriptions += _context.Get<WindowClosedSignal>().Subscribe([](const std::string& id, WindowExitCode code) {
            events += "closed " + id + " " + std::to_string(static_cast<int>(code)) + " ";
        });
        events.clear();
    }
    Map& Make(std::string_view xml) {
        auto& map = Place.Add<Map>(_context);
        EXPECT_TRUE(Engine::Layout::Parse(xml, "map.xml").Build(map, Tree.Vocabulary()).empty());
        return map;
    }
    std::string Heard() { return std::exchange(events, ""); }

    Engine::Control& Place = Tree.Add<Engine::Control>();

private:
    Engine::Context _context;
    Common::Subscriptions _subscriptions;
};

TEST_F(ScreenTest, TellsWhatBecomesOfIt) {
    auto& map = Make(R"(<window id="Map"/>)");
    map.Close(WindowExitCode::Ok);
    EXPECT_EQ(Heard(), "");
    map.Open(WindowArgs(1));
    EXPECT_EQ(Heard(), "active opened Map args 1 ");
    map.Open(WindowArgs(1, 2)); // it is open already, but there is news
    EXPECT_EQ(Heard(), "args 2 ");
    map.SetEnabled(false);
    map.SetEnabled(false);
    map.SetEnabled(true);
    EXPECT_EQ(Heard(), "passive active ");
    map.Close(WindowExitCode::Option1);
    EXPECT_EQ(Heard(), "passive closed Map 2 ");
    EXPECT_TRUE(map.IsShown());
    Frame(0.3f);
    EXPECT_EQ(Heard(), "gone ");
    EXPECT_FALSE(map.IsShown());
}

TEST_F(ScreenTest, MayReportWhenTheMotionIsOverWhichIsAtOnceWhereNobodySeesIt) {
    auto& map = Make(R"(<window id="Map" reports-late="open close"/>)");
    map.Open(WindowArgs());
    EXPECT_EQ(Heard(), "active args 0 ");
    Frame(0.3f);
    EXPECT_EQ(Heard(), "opened Map ");
    map.Close(WindowExitCode::Ok);
    EXPECT_EQ(Heard(), "passive ");
    Place.SetActive(false);
    EXPECT_EQ(Heard(), "closed Map 0 gone ");
    map.Open(WindowArgs());
    EXPECT_EQ(Heard(), "opened Map active args 0 ");
}

} // namespace
