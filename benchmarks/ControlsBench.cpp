#include "engine/controls/ControlTree.h"
#include "engine/controls/display/Glass.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Groups.h"
#include "engine/controls/scrolling/ListScrollRect.h"
#include "engine/graphics/Canvas.h"
#include "engine/input/Input.h"
#include "support/Figures.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

struct Row : Form {
    Text Name{*this, "name"};
    Text Price{*this, "price"};
};
struct Market : Form {
    LongList<Row> Goods{*this, "goods"};
};

// A list with rows of 60 in a window that shows fifteen of them.
class MarketScreen {
public:
    explicit MarketScreen(int rows) {
        auto layout = Layout::Parse(R"(<window><longlist name="goods"><template height="60"><row>
            <text name="name" grow="1"/><text name="price"/></row></template></longlist></window>)",
                                    "market.xml");
        layout.Build(_market, _tree.Vocabulary());
        _tree.Attach(_market);
        _market.Goods.Show(rows, [](Row& row, int index) {
            row.Name.Set(index % 2 ? "Kestrel" : "Sower");
            row.Price.Set(index % 2 ? "9,750" : "18,900");
        });
        Frame();
    }

    void ScrollByOneRow() {
        _row = (_row + 1) % 50;
        _market.Goods.SetPosition(Axis::Vertical, 600 + 60 * float(_row));
        Frame();
    }

private:
    void Frame() {
        _tree.Tick(0.016f);
        _canvas.Begin(1600, 900);
        _tree.Draw(_canvas);
    }

    Input _input;
    ControlTree _tree{_input};
    Market _market;
    Canvas _canvas;
    int _row = 0;
};

// One row further in a list of 10,000 rows, as a ratio to one of 100: the length must not matter.
void ListScrolledByOneRow(benchmark::State& state) {
    MarketScreen large(10000), small(100);
    double largeTime = 0, smallTime = 0;
    for (auto _ : state) {
        largeTime += Seconds([&] { large.ScrollByOneRow(); });
        smallTime += Seconds([&] { small.ScrollByOneRow(); });
    }
    AtMost(SameCost, "Controls: scrolling a list of 10,000 rows / one of 100", largeTime / smallTime);
}
BENCHMARK(ListScrolledByOneRow)->Iterations(5000);

// Counts how often it is measured and painted.
class Box : public Control {
public:
    static inline int Measured = 0, Painted = 0;

    static void PaintBox(Shape& shape, const Common::Rect& area) {
        AddFilled(shape, Cut(area, 4), Across(area, {0, 1, 1, 0.5f}, {0, 1, 1, 0.1f}));
        AddOutline(shape, area, 4, 1.5f, [](Common::Vector2) { return Common::Color(); });
    }

protected:
    Extent Measure(Axis axis) override {
        ++Measured;
        return Control::Measure(axis);
    }
    void Paint(std::vector<Shape>& picture) override {
        ++Painted;
        PaintBox(picture.emplace_back(), Area());
    }
};

// A window of 400 controls that doesn't change.
void UnchangedWindow(benchmark::State& state) {
    Input input;
    ControlTree tree(input);
    auto& grid = tree.Add<Grid>();
    grid.SetColumns(20);
    for (int i = 0; i < 400; ++i) grid.Add<Box>().SetHeight(40);
    Canvas canvas;
    auto frame = [&] {
        tree.Tick(0.016f);
        canvas.Begin(1600, 900);
        tree.Draw(canvas);
    };
    frame();

    Box::Measured = Box::Painted = 0;
    for (auto _ : state) frame();
    AtMost(0, "Controls: measured or painted again in an unchanged window", Box::Measured + Box::Painted);
}
BENCHMARK(UnchangedWindow)->Iterations(100);

} // namespace
