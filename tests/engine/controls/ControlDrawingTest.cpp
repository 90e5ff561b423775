#include "engine/controls/ControlsFixture.h"
#include "engine/controls/display/Panel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/TestWindow.h"

using namespace Engine;
using Common::Color;
using Common::Vector2;

namespace {

class ControlDrawingTest : public ControlsFixture {
protected:
    // What the screen shows at a point, as "red green blue" in tenths.
    std::string At(Vector2 point) {
        auto image = Capture([this](Canvas& canvas) { Tree.Draw(canvas); });
        auto color = image.At(int(point.X / 5), image.Height - 1 - int(point.Y / 5));
        auto tenths = [](float value) { return std::to_string(int(std::lround(value * 10))); };
        return tenths(color.R) + " " + tenths(color.G) + " " + tenths(color.B);
    }
};

TEST_F(ControlDrawingTest, ShowsWhatIsInSightInItsOrderAndOpacity) {
    Open(R"(<window>
        <bar name="back" anchor="bottom left" width="400" height="200" color="#ff0000" slant="0" track="0" value="0.5"/>
        <stack name="front" anchor="bottom left" width="100" height="100" opacity="0.5">
          <bar color="#00ff00" slant="0"/></stack>
        <scroll anchor="top left" width="400" height="200"><bar height="500" color="#0000ff" slant="0"/></scroll>
        </window>)");
    EXPECT_EQ(At({150, 150}), "10 0 0");
    EXPECT_EQ(At({250, 150}), "0 0 0"); // the empty half
    EXPECT_EQ(At({50, 50}), "5 5 0");
    EXPECT_EQ(At({50, 800}), "0 0 10");
    EXPECT_EQ(At({50, 650}), "0 0 0"); // below the view's edge

    dynamic_cast<ProgressBar&>((*this)["back"]).SetFilled(0, 1, 0, 0.5f); // its upper half
    EXPECT_EQ(At({250, 150}), "10 0 0");
    EXPECT_EQ(At({250, 50}), "0 0 0");
    (*this)["front"].SetShift({300, 0});
    EXPECT_EQ(At({350, 50}), "0 5 0");
}

TEST_F(ControlDrawingTest, PicturesFillTheirPartOfTheFrame) {
    // Red above green; both are pure in the middle of their halves.
    Image image{1, 2, {255, 0, 0, 255, 0, 255, 0, 255}};
    Sprite sprite(std::make_shared<Texture>(image));
    auto& picture = Tree.Add<Picture>();
    picture.SetAnchor(Anchor::At({0, 0}));
    picture.SetPivot({0, 0});
    picture.SetWidth(400);
    picture.SetHeight(400);
    picture.Set(sprite);
    EXPECT_EQ(At({200, 300}), "10 0 0");
    EXPECT_EQ(At({50, 300}), "0 0 0"); // keeps its proportions
    picture.SetFit(PictureFit::Stretch);
    EXPECT_EQ(At({50, 300}), "10 0 0");
    picture.SetFill(0.25f); // a quarter of the clock
    EXPECT_EQ(At({350, 300}), "10 0 0");
    EXPECT_EQ(At({50, 300}), "0 0 0");
    EXPECT_EQ(At({350, 50}), "0 0 0");
    picture.SetFill(1);
    picture.SetDisplayRect(0.5f, 0, 1, 0.5f);
    EXPECT_EQ(At({350, 150}), "10 0 0");
    EXPECT_EQ(At({150, 150}), "0 0 0");
}

} // namespace
