/*
 * Lets one of several options be chosen from a list that opens over the whole screen. Press adds
 * the list to the control tree, and a row's click closes it and sets the new value. Drop-down and
 * list point at each other, so whichever goes first must cut the link: Close does it from one
 * side, the list's destructor from the other. The list also closes on a press beside it, when it
 * loses the focus and when its owner can't be used.
 */
#include "engine/controls/interactive/DropDown.h"

#include "engine/controls/ControlTree.h"
#include "engine/controls/display/Panel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "engine/controls/Transition.h"

#include <algorithm>
#include <optional>

namespace Engine {

namespace {

constexpr float RowHeight = 56;
constexpr float Border = 8;

// Serves the rows and the drop-down itself, whose former icon must be hidden when the new option
// has none.
void ShowOption(Pressable& row, const DropDown::Option& option) {
    row.SetText(option.Text);
    row.Caption().SetAlignment(Horizontal::Left);
    if (option.Picture) {
        row.Icon().Set(option.Picture);
        row.SetIconTinted(false);
        row.Icon().SetWidth(36);
        row.Icon().SetActive(true);
    } else if (row.HasIcon())
        row.Icon().SetActive(false);
}

} // namespace

// The open list. It covers the screen, so that a touch beside it closes it and does nothing else.
class DropDown::Choices : public Control {
public:
    explicit Choices(DropDown& owner) : _owner(&owner) {}
    ~Choices() override {
        if (_owner) _owner->_choices = nullptr;
    }

    void Leave() {
        // With the owner cleared first, nothing that follows, the destructor included, reaches
        // back to it.
        _owner = nullptr;
        Remove();
    }

    void Open(const Vocabulary& vocabulary) {
        auto box = _owner->ScreenArea();
        float wanted = RowHeight * float(_owner->_options.size()) + 2 * Border;
        float below = box.Y - 2 * Border, above = Height() - box.Top() - 2 * Border;
        // The list opens downward if it fits there or has no less room than above. With 284 below
        // and 364 above, 4 rows want 240 and go down; 10 rows want 576, go up and are cut to 364,
        // and the rest scrolls.
        bool down = below >= std::min(wanted, above);
        float height = std::min(wanted, down ? below : above);

        auto& panel = Add<Panel>();
        panel.TakeLook(vocabulary);
        panel.SetSolid(true);
        _way.emplace(panel);
        _way->SetSide({0, down ? 1.0f : -1.0f});
        _way->Show(true);
        panel.SetPivot({0, 0});
        panel.SetAnchor(Anchor::At({0, 0}, {box.X, down ? box.Y - height : box.Top()}));
        panel.SetWidth(box.Width);
        panel.SetHeight(height);
        panel.SetPadding({Border, Border, Border, Border});
        auto& view = panel.Add<ScrollView>();
        view.TakeLook(vocabulary);
        auto& column = view.Add<Column>();
        for (int i = 0; i < int(_owner->_options.size()); ++i) {
            auto& row = column.Add<Button>();
            row.TakeLook(vocabulary);
            row.SetHeight(RowHeight);
            row.SetStrong(i == _owner->_value);
            ShowOption(row, _owner->_options[std::size_t(i)]);
            row.OnClick = [this, i] {
                // Close clears _owner, so the reference is taken before. OnChanged then finds the
                // list already closed.
                auto& owner = *_owner;
                owner.Close();
                owner.Set(i);
            };
        }
        LayOut();
        // Puts the chosen row in the middle, which needs the view's height from the layout above.
        // Row 5 has its middle at 308; in a view of 200 the position is 208.
        view.SetPosition(Axis::Vertical, RowHeight * (float(_owner->_value) + 0.5f) - view.Height() / 2);
    }

protected:
    void Tick(float elapsedTime) override {
        _way->Tick(elapsedTime);
        if (_owner && !_owner->IsInteractable()) _owner->Close(); // a dialog has opened over its window
    }
    bool Hits(Common::Vector2) const override { return true; }
    bool PointerDown(PointerEvent&) override {
        if (_owner) _owner->Close();
        return true;
    }
    bool Scroll(PointerEvent&) override { return true; }
    void FocusChanged(bool focused) override {
        if (!focused && _owner) _owner->Close();
    }

private:
    DropDown* _owner; // none once it is closed
    std::optional<Transition> _way;
};

DropDown::~DropDown() {
    Close();
}

void DropDown::SetOptions(std::vector<Option> options) {
    Close();
    _options = std::move(options);
    // The index is kept, not the option: 2 stays 2 among three new options, but becomes 0 among
    // two. OnChanged isn't called.
    if (_value >= int(_options.size()) || _value < 0) _value = _options.empty() ? -1 : 0;
    ShowChoice();
}

void DropDown::Set(int index) {
    if (_value == index) return;
    SetSilently(index);
    // An index out of range was refused, so the value is compared again before the report.
    if (OnChanged && _value == index) OnChanged(index);
}

void DropDown::SetSilently(int index) {
    if (_value == index || index < 0 || index >= int(_options.size())) return;
    _value = index;
    ShowChoice();
}

void DropDown::ShowChoice() {
    ShowOption(*this, _value >= 0 ? _options[std::size_t(_value)] : Option());
}

void DropDown::Press() {
    auto* tree = Tree();
    if (!tree || _choices || _options.empty()) return;
    PlayClick();
    _choices = &tree->Add<Choices>(*this);
    // Open reads the list's own height, which it has only after a layout.
    tree->LayOut();
    _choices->Open(tree->Vocabulary());
    tree->SetFocus(_choices);
    Light();
}

void DropDown::Close() {
    // The pointer is emptied before Leave, so a second Close in the meantime does nothing.
    if (auto* choices = std::exchange(_choices, nullptr)) choices->Leave();
}

void DropDown::Disabled() {
    Close();
    Pressable::Disabled();
}

void DropDown::Paint(std::vector<Shape>& picture) {
    Pressable::Paint(picture);
    // An arrow that points to where the list comes.
    auto area = Area();
    constexpr float size = 7;
    Common::Vector2 tip = {area.Right() - 26, area.Center().Y - size / 2};
    Common::Color color = {1, 1, 1, 0.7f};
    // The tip is given twice, which makes a triangle of the four corners.
    Vertex end = {tip, {}, color};
    picture.front().Add({tip + Common::Vector2{-size, size}, {}, color}, {tip + Common::Vector2{size, size}, {}, color},
                        end, end);
}

} // namespace Engine
