#include "engine/controls/layout/Layout.h"

#include "common/Trace.h"
#include "engine/controls/display/Blinker.h"
#include "engine/controls/display/Indicators.h"
#include "engine/controls/display/Panel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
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

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <concepts>
#include <stdexcept>

using Common::Color;
using Common::Vector2;

namespace Engine {
namespace {

struct Kind {
    const char* Tag;
    std::unique_ptr<Control> (*Make)();
    bool (*Fits)(const Control&);
};

template <class T> constexpr Kind KindOf(const char* tag) {
    return {tag, []() -> std::unique_ptr<Control> { return std::make_unique<T>(); },
            [](const Control& control) {
                if constexpr (std::same_as<T, Control>)
                    return true;
                else
                    return dynamic_cast<const T*>(&control) != nullptr;
            }};
}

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
    KindOf<StraightLink>("line"),
    KindOf<CurvedLink>("curve"),
};

Element Convert(const pugi::xml_node& node) {
    Element element;
    element.Tag = node.name();
    for (const auto& attribute : node.attributes())
        element.Attributes.emplace_back(attribute.name(), attribute.value());
    for (const auto& child : node.children())
        if (child.type() == pugi::node_element) element.Children.push_back(Convert(child));
    return element;
}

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
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value))
        throw std::invalid_argument("is no number");
    return value;
}

std::vector<float> ToNumbers(std::string_view text) {
    std::vector<float> numbers;
    for (std::size_t begin = text.find_first_not_of(' '); begin != text.npos;) {
        auto end = std::min(text.find(' ', begin), text.size());
        numbers.push_back(ToNumber(text.substr(begin, end - begin)));
        begin = text.find_first_not_of(' ', end);
    }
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
    if (n.size() == 2) return {.Left = n[1], .Right = n[1], .Top = n[0], .Bottom = n[0]};
    if (n.size() == 4) return {.Left = n[3], .Right = n[1], .Top = n[0], .Bottom = n[2]};
    throw std::invalid_argument("isn't one, two or four numbers");
}

Color ToColor(std::string_view text, const Vocabulary& vocabulary) {
    if (text.starts_with('#')) {
        unsigned value = 0;
        auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
        bool whole = error == std::errc() && end == text.data() + text.size();
        if (whole && text.size() == 7) return Color::FromRgb(value);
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

std::string_view Element::Attribute(std::string_view name) const {
    for (const auto& [key, value] : Attributes)
        if (key == name) return value;
    return {};
}

// Builds the controls of one layout and notes what doesn't fit.
class Builder {
public:
    Builder(const Vocabulary& vocabulary, const std::string& file) : _vocabulary(vocabulary), _file(file) {}

    std::vector<std::string> Problems;

    void Fill(Form& form, const Element& element) {
        auto* outer = std::exchange(_form, &form);
        Dress(form, element);
        for (const auto* member : form._expected) Problems.push_back("no element is named \"" + member->Name() + "\"");
        form._expected.clear();
        _form = outer;
    }

    void Report() const {
        if (Problems.empty()) return;
        std::string message = _file + ":";
        for (const auto& problem : Problems) message += "\n  " + problem;
        Common::Trace::LogError(message);
    }

private:
    void Dress(Control& control, const Element& element) {
        control.TakeLook(_vocabulary);
        for (const auto& [attribute, value] : element.Attributes) {
            if (attribute == "name") continue;
            try {
                if (!control.Apply(attribute, value, _vocabulary) && !_vocabulary.Attribute(control, attribute, value))
                    Problems.push_back(Describe(element) + " doesn't know " + attribute);
            } catch (const std::exception& error) {
                Problems.push_back(Describe(element) + ": " + attribute + " \"" + value + "\" " + error.what());
            }
        }
        for (const auto& child : element.Children)
            if (child.Tag == "template")
                KeepTemplate(control, child);
            else
                Build(control, child);
    }

    void Build(Control& parent, const Element& element) {
        auto* kind = std::ranges::find(Kinds, element.Tag, &Kind::Tag);
        bool isForm = element.Tag == "form";
        auto own = _vocabulary.Elements.find(element.Tag);
        if (kind == std::end(Kinds) && !isForm && own == _vocabulary.Elements.end()) {
            Problems.push_back("there is no control <" + element.Tag + ">");
            return;
        }
        auto fits = [&](const Control& member) {
            if (isForm) return dynamic_cast<const Form*>(&member) != nullptr;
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
        holder->_templates.emplace_back(std::make_shared<const Element>(element), _vocabulary, _file);
        holder->_templatePlace = control.Children().size();
    }

    std::string Describe(const Element& element) const {
        auto name = element.Attribute("name");
        return "<" + element.Tag + (name.empty() ? "" : " name=\"" + std::string(name) + "\"") + ">";
    }

    const Vocabulary& _vocabulary;
    const std::string& _file;
    Form* _form = nullptr;
};

Layout Layout::Load(const std::filesystem::path& path) {
    pugi::xml_document document;
    auto result = document.load_file(path.c_str());
    return Layout(document, result, path.filename().string());
}

Layout Layout::Parse(std::string_view xml, std::string file) {
    pugi::xml_document document;
    auto result = document.load_buffer(xml.data(), xml.size());
    return Layout(document, result, std::move(file));
}

Layout::Layout(const pugi::xml_document& document, const pugi::xml_parse_result& result, std::string file)
    : _file(std::move(file)) {
    if (result) {
        _root = std::make_shared<const Element>(Convert(document.document_element()));
        return;
    }
    const std::string problem = result.description();
    Common::Trace::LogError(_file + ": " + problem);
    _problems.push_back(problem);
    Element text{"text", {{"text", _file + ": " + problem}, {"align", "center"}}, {}};
    _root = std::make_shared<const Element>(
        Element{"window", {}, {{"panel", {{"pad", "24"}, {"anchor", "center"}}, {text}}}});
}

std::vector<std::string> Layout::Build(Form& form, const Vocabulary& vocabulary) const {
    Builder builder(vocabulary, _file);
    builder.Fill(form, *_root);
    builder.Report();
    builder.Problems.insert(builder.Problems.begin(), _problems.begin(), _problems.end());
    return std::move(builder.Problems);
}

void Template::Build(Form& row) const {
    Builder builder(*_vocabulary, _file);
    builder.Fill(row, *_element);
    builder.Report();
}

void TemplateHolder::Build(Form& row, std::size_t kind) const {
    if (kind < _templates.size())
        _templates[kind].Build(row);
    else // its layout is broken; an empty row stands in
        Common::Trace::LogError("A list has no template for its rows");
}

} // namespace Engine
