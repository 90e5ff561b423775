#include "main/looks/TextFaults.h"

#include "engine/controls/display/Panel.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Pressable.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/windows/Veil.h"
#include "gui/windows/Window.h"

#include <algorithm>
#include <cctype>

using Common::Rect;
using Engine::Axis;
using Engine::Control;
using Engine::Text;

namespace {

constexpr float SmallestLegibleSize = 14;
constexpr float Tolerance = 1;  // in screen units
constexpr float Leading = 0.2f; // the blank above and below a line's letters, as a share of their size

template <class T> bool Is(const Control& control) {
    return dynamic_cast<const T*>(&control) != nullptr;
}

Rect Intersection(const Rect& a, const Rect& b) {
    const float x = std::max(a.X, b.X), y = std::max(a.Y, b.Y);
    return {x, y, std::min(a.Right(), b.Right()) - x, std::min(a.Top(), b.Top()) - y};
}

bool IsEmpty(const Rect& area) {
    return area.Width <= Tolerance || area.Height <= Tolerance;
}

bool ReachesOut(const Rect& inner, const Rect& outer, Axis axis) {
    return axis == Axis::Horizontal ? inner.X < outer.X - Tolerance || inner.Right() > outer.Right() + Tolerance
                                    : inner.Y < outer.Y - Tolerance || inner.Top() > outer.Top() + Tolerance;
}

bool ReachesOut(const Rect& inner, const Rect& outer) {
    return ReachesOut(inner, outer, Axis::Horizontal) || ReachesOut(inner, outer, Axis::Vertical);
}

// The box around the letters, in screen units.
Rect LetterArea(const Text& text, const Engine::TextBlock& block) {
    const auto& padding = text.Padding();
    const auto size = block.Size();
    const float spareWidth = text.Width() - padding.Total(Axis::Horizontal) - size.X;
    const float spareHeight = text.Height() - padding.Total(Axis::Vertical) - size.Y;
    const float left = padding.Left + spareWidth * float(text.Style().Horizontal) / 2;
    const float bottom = padding.Bottom + spareHeight * (1 - float(text.Style().Vertical) / 2);
    const float blank = Leading * block.LetterSize(), scale = text.OnScreen().Size.X;
    const auto area = text.ScreenArea();
    return {area.X + left * scale, area.Y + (bottom + blank) * scale, size.X * scale, (size.Y - 2 * blank) * scale};
}

bool BreaksAWord(const Text& text, const Engine::TextBlock& block) {
    if (block.Lines() < 2) return false;
    std::string words;
    for (const char letter : text.Get()) {
        words += letter == ' ' ? '\n' : letter;
        if (letter == '-' || letter == '/') words += '\n';
    }
    auto style = text.Style();
    style.Size = block.LetterSize();
    style.MinSize = 0;
    return Engine::Measure(words, style).X > block.Size().X + Tolerance;
}

bool HoldsAKey(const std::string& text) {
    return std::ranges::adjacent_find(text, [](unsigned char first, unsigned char second) {
               return (first == '$' || first == '&') && std::isupper(second);
           }) != text.end();
}

class Proofreader {
public:
    // Controls are read in the order in which they are drawn.
    void Read(const Control& control) {
        if (!control.IsShown() || control.Opacity() <= 0) return;
        if (const auto* window = dynamic_cast<const Gui::Window*>(&control))
            _isInBalloon = window->Class() == Gui::WindowClass::Balloon;
        if (Is<Engine::Panel>(control) && !_isInBalloon) CheckCovered(control.ScreenArea());
        if (Is<Gui::Veil>(control) || Is<Engine::Panel>(control)) Cover(control.ScreenArea());
        if (const auto* text = dynamic_cast<const Text*>(&control); text && !text->Get().empty()) Check(*text);
        if (Is<Engine::Pressable>(control)) _buttons.push_back({&control, CheckFrames(control, control.ScreenArea())});
        for (const auto* child : control.Children()) Read(*child);
    }

    std::vector<std::string> Faults;

private:
    template <class Kind> struct Seen {
        const Kind* Control;
        Rect Area;
    };

    void Cover(const Rect& area) {
        const auto isCovered = [&](const auto& seen) { return !IsEmpty(Intersection(seen.Area, area)); };
        std::erase_if(_texts, isCovered);
        std::erase_if(_buttons, isCovered);
    }

    // A button may hide behind a panel, but a part of it must not look out.
    void CheckCovered(const Rect& panel) {
        for (const auto& button : _buttons)
            if (!IsEmpty(Intersection(button.Area, panel)) && ReachesOut(button.Area, panel))
                Report(*button.Control, "is half covered");
    }

    void Check(const Text& text) {
        const auto block = text.Block();
        const auto letters = LetterArea(text, *block);
        if (HoldsAKey(text.Get())) Report(text, "holds a key");
        if (block->LetterSize() < SmallestLegibleSize) Report(text, "is too small");
        if (BreaksAWord(text, *block)) Report(text, "has a broken word");
        if (ReachesOut(letters, text.ScreenArea())) Report(text, "is larger than its place");

        const auto inSight = CheckFrames(text, letters);
        if (IsEmpty(inSight)) return;
        for (const auto& other : _texts)
            if (!IsEmpty(Intersection(inSight, other.Area))) Report(text, "lies on \"" + other.Control->Get() + '"');
        _texts.push_back({&text, inSight});
    }

    // Follows what a control shows through everything that surrounds it, and gives the part that is in sight.
    Rect CheckFrames(const Control& control, Rect shown) {
        bool isInField = false; // which may stand beside its button
        for (const auto* frame = control.Parent(); frame && !IsEmpty(shown); frame = frame->Parent()) {
            const auto area = frame->ScreenArea();
            if (Is<Engine::TextField>(*frame)) {
                shown = Intersection(shown, area); // It scrolls along with the caret.
                isInField = true;
            } else if (const auto* scroll = dynamic_cast<const Engine::ScrollView*>(frame)) {
                for (const auto axis : Engine::BothAxes)
                    if (!scroll->Bar(axis).IsActive() && ReachesOut(shown, area, axis)) Report(control, "is cut off");
                shown = Intersection(shown, area);
            } else if (Is<Engine::ZoomView>(*frame)) {
                shown = Intersection(shown, area);
            } else if (ReachesOut(shown, area)) {
                if (Is<Engine::Pressable>(*frame) && !isInField) Report(control, "reaches out of its button");
                if (Is<Engine::Panel>(*frame)) Report(control, "reaches out of its panel");
                if (!frame->Parent()) Report(control, "reaches out of the screen");
            }
        }
        return shown;
    }

    void Report(const Control& control, const std::string& fault) {
        const auto* text = dynamic_cast<const Text*>(&control);
        Faults.push_back((text ? '"' + text->Get() + "\" " : "A button ") + fault + ": " + control.Describe());
    }

    std::vector<Seen<Text>> _texts;
    std::vector<Seen<Control>> _buttons;
    bool _isInBalloon = false; // which may lie over anything
};

} // namespace

std::vector<std::string> FindTextFaults(const Control& root) {
    Proofreader reader;
    reader.Read(root);
    return reader.Faults;
}
