/*
 * Keeps a text with its style and sets it in lines within the control's padding. Each change that
 * matters passes through Renew, which asks for a new layout and a new paint. Layout then calls
 * Measure, Paint sets the lines for the size that came out, and DrawPicture draws that kept block.
 * A key is remembered beside the text, so that Translate can look it up again.
 */
#include "engine/controls/display/Text.h"

#include "engine/controls/layout/Layout.h"

#include <cmath>

using Common::Vector2;

namespace Engine {
namespace {

Horizontal ToHorizontal(std::string_view text) {
    if (text == "left") return Horizontal::Left;
    if (text == "center") return Horizontal::Center;
    if (text == "right") return Horizontal::Right;
    throw std::invalid_argument("is neither left, center nor right");
}

Vertical ToVertical(std::string_view text) {
    if (text == "top") return Vertical::Top;
    if (text == "middle") return Vertical::Middle;
    if (text == "bottom") return Vertical::Bottom;
    throw std::invalid_argument("is neither top, middle nor bottom");
}

} // namespace

void Text::Set(std::string_view text) {
    // Without a key, Translate leaves the words as they are, even if they start with a dollar
    // sign.
    _key.clear();
    Change(text);
}

void Text::Set(std::string_view keyOrText, const Vocabulary& vocabulary) {
    _key = keyOrText.starts_with('$') ? keyOrText : "";
    Change(vocabulary.Resolve(keyOrText));
}

void Text::Change(std::string_view text) {
    if (Changes(_text, std::string(text))) Renew();
}

void Text::Renew() {
    NeedLayout();
    NeedPaint();
}

void Text::SetStyle(const TextStyle& style) {
    if (Changes(_style, style)) Renew();
}

void Text::SetAlignment(Horizontal alignment) {
    // The change is made in a copy, because SetStyle compares with the present style to see
    // whether anything is new.
    auto style = _style;
    style.Horizontal = alignment;
    SetStyle(style);
}

void Text::SetWrapping(bool wrapping) {
    if (Changes(_wrapping, wrapping)) Renew();
}

bool Text::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    // Branches that concern the style alter this copy, and SetStyle takes it over at the end. For
    // the others it is unchanged and causes no renewal.
    auto style = _style;
    if (attribute == "text")
        Set(value, vocabulary);
    else if (attribute == "style") {
        // The place in the area isn't the style's affair.
        auto lettering = vocabulary.Style(value);
        lettering.Style.Horizontal = style.Horizontal;
        lettering.Style.Vertical = style.Vertical;
        style = lettering.Style;
        // A style brings its own tint, so a color applied before it is lost.
        SetTint(lettering.Tint);
    } else if (attribute == "color")
        SetTint(ToColor(value, vocabulary));
    else if (attribute == "align")
        style.Horizontal = ToHorizontal(value);
    else if (attribute == "upright")
        style.Vertical = ToVertical(value);
    else if (attribute == "size")
        style.Size = ToNumber(value);
    else if (attribute == "shrink") // to this size at the least
        style.MinSize = ToNumber(value);
    else if (attribute == "wrap")
        SetWrapping(ToBool(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    SetStyle(style);
    return true;
}

void Text::Translate(const Vocabulary& vocabulary) {
    if (!_key.empty()) Change(vocabulary.Text(_key));
    Renew(); // another language may bring other fonts
    Control::Translate(vocabulary);
}

Vector2 Text::Room() const {
    return {Width() - Padding().Total(Axis::Horizontal), Height() - Padding().Total(Axis::Vertical)};
}

// The height of a wrapping text depends on Width(), so the horizontal axis must be placed first.
// For a measured width of 80.3 and a padding of 20, the result is 81 + 20 = 101; a bound text may
// also be given less.
Extent Text::Measure(Axis axis) {
    auto style = _style;
    style.Area = {};
    if (axis == Axis::Horizontal) {
        float width = std::ceil(Engine::Measure(_text, style).X) + Padding().Total(axis);
        return {IsBound() ? 0 : width, width, 0};
    }
    // A text that may shrink keeps to the height that it has at its full size.
    if (_wrapping && style.MinSize == 0) style.Area.X = std::max(1.0f, Room().X);
    float height = std::ceil(Engine::Measure(_text, style).Y) + Padding().Total(axis);
    return {height, height, 0};
}

std::shared_ptr<const TextBlock> Text::Block() const {
    auto style = _style;
    auto room = Room();
    style.Area = {IsBound() ? room.X : 0, room.Y};
    return Engine::LayOut(_text, style);
}

void Text::Paint(std::vector<Shape>&) {
    // DrawPicture reads this block without a check, so a paint must come before it.
    _block = Block();
}

// The letters are drawn anew for each size on the screen, so it's the set text that is kept and not its shapes.
void Text::DrawPicture(Canvas& canvas, const Placement& placement, const Look& look) {
    if (_text.empty()) return;
    Vector2 corner = {Area().X + Padding().Left, Area().Y + Padding().Bottom};
    // An unbound block has no width to align in, so its corner moves instead. In a room of 200
    // that is 0, 100 or 200, which relies on left, center and right counting 0, 1, 2.
    if (!IsBound()) corner.X += Room().X * float(_style.Horizontal) / 2;
    canvas.Draw(*_block, Within(placement, corner), look);
}

} // namespace Engine
