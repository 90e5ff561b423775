/*
 * Turns a tree of elements into controls and gathers what doesn't fit as readable problems. A
 * Layout reads its file and inserts the shared parts once; Build can then fill forms from the same
 * tree. The Builder goes through it from the top: it finds or makes the control for an element,
 * gives it its attributes, then builds its children, handing named elements to the members of the
 * form it is in. Templates are not built but kept with their list, for BuildRow to make rows from
 * later. The parsers throw on bad values, and the Builder turns that into a problem for the one
 * attribute.
 */
#include "engine/controls/layout/Layout.h"

#include "common/Trace.h"
#include "engine/controls/display/Blinker.h"
#include "engine/controls/display/Indicators.h"
#include "engine/controls/display/Panel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/gestures/DragAndDrop.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Drawer.h"
#include "engine/controls/interactive/DropDown.h"
#include "engine/controls/interactive/Link.h"
#include "engine/controls/interactive/PointerArea.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/layout/Groups.h"
#include "engine/controls/layout/Pages.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ListScrollRect.h"
#include "engine/controls/scrolling/ScrollView.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <concepts>
#include <stdexcept>

using Common::Color;
using Common::Vector2;

namespace Engine {
namespace {

// One line of the table of tags: how to make a control, and whether a member of a form can stand
// for the tag. Plain function pointers keep the table constexpr.
struct Kind {
    const char* Tag;
    std::unique_ptr<Control> (*Make)();
    bool (*Fits)(const Control&);
};

template <class T> constexpr Kind KindOf(const char* tag) {
    return {tag, []() -> std::unique_ptr<Control> { return std::make_unique<T>(); },
            [](const Control& control) {
                // A member of a derived class fits as well. A stack accepts a member of whatever
                // class, since all are controls.
                if constexpr (std::same_as<T, Control>)
                    return true;
                else
                    return dynamic_cast<const T*>(&control) != nullptr;
            }};
}

// These tags come before those of the vocabulary, which is asked only when a tag is not here. The
// tags form and template are missing because Build and Dress handle them themselves.
constexpr Kind Kinds[] = {
    KindOf<Control>("stack"),
    KindOf<Row>("row"),
    KindOf<Column>("column"),
    KindOf<Column>("list"),
    KindOf<Grid>("grid"),
    KindOf<Table>("table"),
    KindOf<Scatter>("scatter"),
    KindOf<EqualRow>("equalrow"),
    KindOf<EqualColumn>("equalcolumn"),
    KindOf<Panel>("panel"),
    KindOf<Drawer>("drawer"),
    KindOf<Blinker>("blinker"),
    KindOf<Picture>("picture"),
    KindOf<Text>("text"),
    KindOf<Button>("button"),
    KindOf<Toggle>("toggle"),
    KindOf<ToggleGroup>("choice"),
    KindOf<Slider>("slider"),
    KindOf<ProgressBar>("bar"),
    KindOf<TextField>("field"),
    KindOf<DropDown>("dropdown"),
    KindOf<ScrollView>("scroll"),
    KindOf<ListScrollRect>("longlist"),
    KindOf<Pages>("pages"),
    KindOf<Indicators>("indicators"),
    KindOf<PointerArea>("area"),
    KindOf<GestureArea>("gestures"),
    KindOf<ZoomView>("zoom"),
    KindOf<DragAndDrop>("draggable"),
    KindOf<StraightLink>("line"),
    KindOf<CurvedLink>("curve"),
};

// "left", "top right", "center" ...: the sides that are named hold; a single side stretches along itself.
Anchor ToAnchor(std::string_view text, Vector2& pivot) {
    Anchor anchor;
    bool any = false;
    auto has = [&](std::string_view word) {
        bool found = text.find(word) != text.npos;
        any |= found;
        return found;
    };
    auto holdX = [&](float share) { anchor.Min.X = anchor.Max.X = pivot.X = share; };
    auto holdY = [&](float share) { anchor.Min.Y = anchor.Max.Y = pivot.Y = share; };
    // The centre comes first, so that a named side can override it: "top center" holds X at 0.5
    // and Y at 1. With "top" alone X is not held and keeps the anchor's default, and the pivot's X
    // stays as it came in.
    if (has("center")) holdX(0.5f), holdY(0.5f);
    if (has("left")) holdX(0);
    if (has("right")) holdX(1);
    if (has("bottom")) holdY(0);
    if (has("top")) holdY(1);
    if (!any && text != "fill") throw std::invalid_argument("is no place");
    return anchor;
}

} // namespace

float ToNumber(std::string_view text) {
    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must take up the whole text, so "12px" fails. The last test is needed because
    // from_chars also accepts infinities and NaN.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value))
        throw std::invalid_argument("is no number");
    return value;
}

std::vector<float> ToNumbers(std::string_view text) {
    std::vector<float> numbers;
    for (std::size_t begin = text.find_first_not_of(' '); begin != text.npos;) {
        // Without another space, find gives npos, and the end of the text takes its place. Several
        // spaces in a row count as one.
        auto end = std::min(text.find(' ', begin), text.size());
        numbers.push_back(ToNumber(text.substr(begin, end - begin)));
        begin = text.find_first_not_of(' ', end);
    }
    // Callers rely on this: they use the first number without asking whether there is one.
    if (numbers.empty()) throw std::invalid_argument("is no number");
    return numbers;
}

bool ToBool(std::string_view text) {
    if (text == "yes") return true;
    if (text == "no") return false;
    throw std::invalid_argument("is neither yes nor no");
}

Margins ToMargins(std::string_view text) {
    auto n = ToNumbers(text);
    if (n.size() == 1) return {n[0], n[0], n[0], n[0]};
    // Two numbers are top and bottom, then left and right. Four go clockwise from the top: "1 2 3
    // 4" is 1 at the top, 2 right, 3 at the bottom and 4 left.
    if (n.size() == 2) return {.Left = n[1], .Right = n[1], .Top = n[0], .Bottom = n[0]};
    if (n.size() == 4) return {.Left = n[3], .Right = n[1], .Top = n[0], .Bottom = n[2]};
    throw std::invalid_argument("isn't one, two or four numbers");
}

// Takes "#rrggbb", "#rrggbbaa", or a name from the vocabulary that a share may follow. After a
// name, "50%" scales the opacity, while "dark 50%" scales red, green and blue and leaves the
// opacity alone.
Color ToColor(std::string_view text, const Vocabulary& vocabulary) {
    if (text.starts_with('#')) {
        unsigned value = 0;
        auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
        bool whole = error == std::errc() && end == text.data() + text.size();
        if (whole && text.size() == 7) return Color::FromRgb(value);
        // The last two digits are the opacity: "#ff000080" gives the colour ff0000 with 128 / 255,
        // about a half.
        if (whole && text.size() == 9) return Color::FromRgb(value >> 8).WithAlpha(float(value & 255) / 255);
        throw std::invalid_argument("is no colour");
    }
    auto space = text.find(' ');
    auto color = vocabulary.Color(text.substr(0, space));
    if (space == text.npos) return color;

    auto mode = text.substr(space + 1);
    bool isDark = mode.starts_with("dark ");
    if (isDark) mode.remove_prefix(5);
    if (!mode.ends_with('%')) throw std::invalid_argument("is no colour");
    float share = ToNumber(mode.substr(0, mode.size() - 1)) / 100;
    return color * (isDark ? Color{share, share, share, 1} : Color{1, 1, 1, share});
}

// False means that the attribute is unknown here, and Dress then offers it to the vocabulary.
// Derived controls try their own attributes first and end up here.
bool Control::Apply(std::string_view attribute, std::string_view value, const Vocabulary&) {
    if (attribute == "width")
        SetWidth(ToNumber(value));
    else if (attribute == "height")
        SetHeight(ToNumber(value));
    else if (attribute == "min-width")
        SetWish(Axis::Horizontal, ToNumber(value), _wish[0].Preferred);
    else if (attribute == "min-height")
        SetWish(Axis::Vertical, ToNumber(value), _wish[1].Preferred);
    else if (attribute == "grow")
        SetGrow(ToNumber(value));
    else if (attribute == "pad")
        SetPadding(ToMargins(value));
    else if (attribute == "anchor") {
        auto pivot = _pivot;
        auto anchor = ToAnchor(value, pivot);
        // The offset is kept, so x and y have the same effect before the anchor as after it. The
        // pivot likewise starts from its present value, for the axis that the text does not hold.
        anchor.Offset = _anchor.Offset;
        SetAnchor(anchor);
        SetPivot(pivot);
    } else if (attribute == "x" || attribute == "y") {
        auto anchor = _anchor;
        (attribute == "x" ? anchor.Offset.X : anchor.Offset.Y) = ToNumber(value);
        SetAnchor(anchor);
    } else if (attribute == "floating")
        SetFloating(ToBool(value));
    else if (attribute == "opacity")
        SetOpacity(ToNumber(value));
    else if (attribute == "rotation")
        SetRotation(ToNumber(value));
    else if (attribute == "hidden")
        SetActive(!ToBool(value));
    else if (attribute == "disabled")
        SetInteractable(!ToBool(value));
    else if (attribute == "pointers")
        SetPointers(ToBool(value));
    else
        return false;
    return true;
}

// Builds the controls of one layout and notes what doesn't fit.
class Builder {
public:
    explicit Builder(const Vocabulary& vocabulary) : _vocabulary(vocabulary) {}

    std::vector<std::string> Problems;
    bool ChecksTemplates = false;

    void Fill(Form& form, const Element& element) {
        // Names inside a nested form belong to that form's members, so it takes the outer one's
        // place until it is filled.
        auto* outer = std::exchange(_form, &form);
        Dress(form, element);
        // Elements have taken their members off this list while they were built. Those that remain
        // have no place in the layout.
        for (const auto* member : form._expected) Problems.push_back("no element is named \"" + member->Name() + "\"");
        form._expected.clear();
        _form = outer;
    }

private:
    void Dress(Control& control, const Element& element) {
        // The look comes before the attributes, so that the layout has the last word.
        control.TakeLook(_vocabulary);
        for (const auto& [attribute, value] : element.Attributes) {
            if (attribute == "name") continue;
            try {
                // The control is asked first, then the vocabulary. An exception costs just this
                // attribute: the next ones are still applied.
                if (!control.Apply(attribute, value, _vocabulary) && !_vocabulary.Attribute(control, attribute, value))
                    Problems.push_back(element.Describe() + " doesn't know " + attribute);
            } catch (const std::exception& error) {
                Problems.push_back(element.Describe() + ": " + attribute + " \"" + value + "\" " + error.what());
            }
        }
        for (const auto& child : element.Children)
            if (child.Tag == "template")
                KeepTemplate(control, child);
            else
                Build(control, child);
        // This waits until the children are done, because all templates must have been collected
        // by then.
        if (const auto* holder = ChecksTemplates ? dynamic_cast<TemplateHolder*>(&control) : nullptr)
            CheckTemplates(control, *holder);
    }

    void Build(Control& parent, const Element& element) {
        auto* kind = std::ranges::find(Kinds, element.Tag, &Kind::Tag);
        bool isForm = element.Tag == "form";
        auto own = _vocabulary.Elements.find(element.Tag);
        if (kind == std::end(Kinds) && !isForm && own == _vocabulary.Elements.end()) {
            // The element is left out with everything in it, so members named further inside are
            // reported as well.
            Problems.push_back("there is no control <" + element.Tag + ">");
            return;
        }
        auto fits = [&](const Control& member) {
            if (isForm) return dynamic_cast<const Form*>(&member) != nullptr;
            // For a tag that only the vocabulary knows there is no class to compare with, so the
            // member is accepted as it is.
            return kind == std::end(Kinds) || kind->Fits(member);
        };

        auto* control = Member(element, fits);
        if (control)
            parent.Attach(*control);
        else if (isForm)
            control = &parent.Add<Form>();
        else
            control = &parent.Adopt(kind != std::end(Kinds) ? kind->Make() : own->second());
        control->SetName(element.Attribute("name"));

        // The control decides and not the tag, because a member or an element of the vocabulary
        // can be a form under another tag. Its own members then have to be found among the names
        // inside.
        if (auto* form = dynamic_cast<Form*>(control))
            Fill(*form, element);
        else
            Dress(*control, element);
    }

    // The form's own control of this name, if it is of the element's kind.
    template <class Fits> Control* Member(const Element& element, Fits&& fits) {
        auto name = element.Attribute("name");
        auto& expected = _form->_expected;
        auto member = std::ranges::find_if(expected, [&](const Control* control) { return control->Name() == name; });
        if (name.empty() || member == expected.end()) return nullptr;
        auto* control = *member;
        // The member leaves the list even if its kind is wrong. Otherwise Fill would report it a
        // second time as missing. Build then makes a new control for the element, as it does for a
        // second element of the same name.
        expected.erase(member);
        if (fits(*control)) return control;
        Problems.push_back("\"" + std::string(name) + "\" is a <" + element.Tag + ">, which its class doesn't expect");
        return nullptr;
    }

    void KeepTemplate(Control& control, const Element& element) {
        auto* holder = dynamic_cast<TemplateHolder*>(&control);
        if (!holder) {
            Problems.push_back("nobody fills the list \"" + control.Name() + "\"");
            return;
        }
        // A copy, so rows can still be built when the layout is gone. The vocabulary is kept by
        // its address alone and has to outlive the list.
        holder->_templates.push_back(element);
        // The number of children built before the template: after one heading it is 1. With
        // several templates, the last one counts.
        holder->_firstRowPosition = control.Children().size();
        holder->_vocabulary = &_vocabulary;
    }

    // Builds one row of each kind for trial and drops it at once, so that mistakes in a template
    // show up with the layout and not when the first row appears. Lists inside such a row are
    // checked in the same way.
    void CheckTemplates(const Control& list, const TemplateHolder& holder) {
        const auto kinds = holder.KindsOfRows();
        if (holder._templates.size() != kinds)
            Problems.push_back("the list \"" + list.Name() + "\" has " + std::to_string(holder._templates.size()) +
                               " templates for " + std::to_string(kinds) + " kinds of rows");
        for (std::size_t kind = 0; kind < std::min(kinds, holder._templates.size()); ++kind) {
            const auto first = Problems.size();
            Fill(*holder.CreateRow(kind), holder._templates[kind]);
            // Marks just the problems that this row has added; the earlier ones belong elsewhere.
            for (auto i = first; i < Problems.size(); ++i)
                Problems[i].insert(0, "in the rows of \"" + list.Name() + "\": ");
        }
    }

    const Vocabulary& _vocabulary;
    Form* _form = nullptr;
};

Layout Layout::Load(const std::filesystem::path& folder, const std::string& name) {
    // The constructor calls the function before it returns, so it may hold references to the
    // arguments.
    return Layout([&] { return Element::Load(folder / (name + ".xml")); }, name + ".xml", folder);
}

Layout Layout::Parse(std::string_view xml, std::string file, const std::filesystem::path& folder) {
    return Layout([&] { return Element::Parse(xml); }, std::move(file), folder);
}

Layout::Layout(const std::function<Element()>& read, std::string file, const std::filesystem::path& folder)
    : _file(std::move(file)) {
    try {
        _root = read();
        _problems = InsertParts(_root, folder);
    } catch (const std::exception& error) {
        _isBroken = true;
        _problems = {error.what()};
        // A layout that can't be read becomes a small one that shows the error in the middle of
        // the screen, so Build works the same for both. The tag of the root has no effect, since
        // Build fills a form that already exists.
        const Element text{"text", {{"text", _file + ": " + error.what()}, {"align", "center"}}};
        _root = {"window", {}, {{"panel", {{"pad", "24"}, {"anchor", "center"}}, {text}}}};
    }
}

std::vector<std::string> Layout::Build(Form& form, const Vocabulary& vocabulary) const {
    Builder builder(vocabulary);
    // The problems from reading come first. They are kept in the layout, so each form built from
    // it logs and returns them again.
    builder.Problems = _problems;
    builder.ChecksTemplates = true;
    builder.Fill(form, _root);

    std::string message = _file + ":";
    for (const auto& problem : builder.Problems) message += "\n  " + problem;
    if (!builder.Problems.empty()) Common::Trace::LogError(message);
    return std::move(builder.Problems);
}

// The problems of a template were logged with its layout. Without a template, an empty row stands in.
std::unique_ptr<Form> TemplateHolder::BuildRow(std::size_t kind) const {
    auto row = CreateRow(kind);
    // This Builder does not check templates, and its problems are dropped. The vocabulary is set
    // together with the first template, so the test of the kind also keeps a null pointer from
    // being used.
    if (kind < _templates.size()) Builder(*_vocabulary).Fill(*row, _templates[kind]);
    return row;
}

} // namespace Engine
