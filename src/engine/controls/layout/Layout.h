#pragma once

#include "engine/controls/layout/Form.h"
#include "engine/controls/layout/Vocabulary.h"

#include <filesystem>

namespace pugi {
class xml_document;
struct xml_parse_result;
} // namespace pugi

namespace Engine {

// An element of a layout file.
struct Element {
    std::string Tag;
    std::vector<std::pair<std::string, std::string>> Attributes;
    std::vector<Element> Children;

    std::string_view Attribute(std::string_view name) const; // empty: there is none
};

// A window as its file describes it:
//
//     <window id="FlightConfirmation" class="ModalDialog" escape="close">
//       <column pad="24" gap="16">
//         <text name="fuel" style="title"/>
//         <row gap="12"> <button close="ok" text="$Fly"/> <button close="cancel" text="$Stay"/> </row>
//       </column>
//     </window>
//
// Every control knows `name`, `width`, `height`, `min-width`, `min-height`, `grow` (its share of the room that is left
// over), `pad`, `anchor` ("fill", "top", "bottom right", "center" ...; outside of groups, or with `floating`), `x`,
// `y`, `opacity`, `rotation`, `hidden`, `disabled` and `pointers`; its own attributes stand in the `Apply` of its
// class.
//
//     stack, panel, form                       children in one place, by their anchors; a form has a class of its own
//     row, column, grid, table                 groups; scatter, equalrow and equalcolumn are the rarer ones
//     scroll, list, longlist                   a list's rows are made of its <template>
//     drawer, blinker                          come and go; draw attention
//     choice, pages                            of the toggles below it, and of its children, one is on
//     text, picture, bar, indicators           show something
//     button, toggle, slider, field, dropdown  change something
//     area, line, curve                        a place for fingers; lines from point to point
class Layout {
public:
    // A file that is missing or broken is logged, and an empty window with its name stands in.
    static Layout Load(const std::filesystem::path& path);
    static Layout Parse(std::string_view xml, std::string file);

    const std::string& File() const { return _file; }
    const Element& Root() const { return *_root; }
    bool IsBroken() const { return !_problems.empty(); } // a stand-in says why

    // Builds the described controls around the members of the form. What doesn't fit is logged, all at once, and has a
    // stand-in; the answer holds the same lines.
    std::vector<std::string> Build(Form& form, const Vocabulary& vocabulary) const;

private:
    Layout(const pugi::xml_document& document, const pugi::xml_parse_result& result, std::string file);

    std::string _file;
    std::shared_ptr<const Element> _root;
    std::vector<std::string> _problems;
};

// What a list makes its rows of.
class Template {
public:
    Template(std::shared_ptr<const Element> element, const Vocabulary& vocabulary, std::string file)
        : _element(std::move(element)),
          _vocabulary(&vocabulary),
          _file(std::move(file)) {}

    void Build(Form& row) const;

private:
    std::shared_ptr<const Element> _element;
    const Vocabulary* _vocabulary;
    std::string _file;
};

// A control that makes its contents of the `<template>`s in its element.
class TemplateHolder {
public:
    virtual ~TemplateHolder() = default;

protected:
    friend class Builder;
    void Build(Form& row, std::size_t kind = 0) const;

    std::vector<Template> _templates; // one for each kind of row
    std::size_t _templatePlace = 0;   // among the children
};

// Values of attributes. All throw when the text is none.
float ToNumber(std::string_view text);
bool ToBool(std::string_view text);
Margins ToMargins(std::string_view text); // "all", "vertical horizontal" or "top right bottom left"
std::vector<float> ToNumbers(std::string_view text);
// "#rrggbb", "#rrggbbaa", "Role", "Role 50%" (clearer) or "Role dark 50%".
Common::Color ToColor(std::string_view text, const Vocabulary& vocabulary);

} // namespace Engine
