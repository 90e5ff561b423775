#pragma once

#include "engine/controls/layout/Element.h"
#include "engine/controls/layout/Form.h"
#include "engine/controls/layout/Vocabulary.h"

#include <filesystem>

namespace Engine {

// A layout is the XML file that describes the controls of a window:
//
//     <window id="FlightConfirmation" class="ModalDialog" escape="close">
//       <column pad="24" gap="16">
//         <text name="fuel" style="title"/>
//         <row gap="12"> <button close="ok" text="$Fly"/> <button close="cancel" text="$Stay"/> </row>
//       </column>
//     </window>
//
// These are the elements:
//
//     stack, panel, form                       place their children by anchors; a form has a class of its own
//     row, column, grid, table                 arrange their children; scatter, equalrow and equalcolumn are rarer
//     scroll, list, longlist                   scroll their content, or repeat a <template> for each row
//     drawer, blinker                          slide their content in and out, or make it blink
//     choice, pages                            keep exactly one toggle on, or show exactly one child
//     text, picture, bar, indicators           show a value
//     button, toggle, slider, field, dropdown  let the player change a value
//     area, gestures, zoom, draggable          take raw pointer events, pan and pinch, zoom their content, or are
//     dragged line, curve                              connect two points
//
// Every element takes `name`, `width`, `height`, `min-width`, `min-height`, `grow` (its share of the spare room),
// `pad`, `anchor` ("fill", "top", "bottom right", "center" and so on; inside a group only with `floating`), `x`, `y`,
// `opacity`, `rotation`, `hidden`, `disabled` and `pointers`. The other attributes are in the `Apply` of its class.
//
// With `use`, an element takes its attributes and children from another file, whose root has the same tag. A <template>
// may also use a <form>:
//
//     <form name="Price" use="Shared/PricePanel"/>
//     <list name="Ships"> <template use="Shared/ShipRow"/> </list>
//     <row use="Shared/SettingRow" label="$Language"> <dropdown name="Language"/> </row>
//
// The element's own attributes override those of the file's root, or fill in values such as "{label}" anywhere in the
// file. Its own children replace the file's <slot/>, or come last if there is none.
class Layout {
public:
    // The name is a path below the folder, without ".xml", like those in `use`. If the file is missing or is no XML, a
    // window that shows the error stands in.
    static Layout Load(const std::filesystem::path& folder, const std::string& name);
    static Layout Parse(std::string_view xml, std::string file, const std::filesystem::path& folder = {});

    const std::string& File() const { return _file; }
    const Element& Root() const { return _root; }
    bool IsBroken() const { return _isBroken; } // The root is the stand-in window.

    // Builds the controls and puts the form's members in their places. Each list builds a sample of its rows, so that a
    // faulty template shows now. All problems are logged in one message, and also returned.
    std::vector<std::string> Build(Form& form, const Vocabulary& vocabulary) const;

private:
    Layout(const std::function<Element()>& read, std::string file, const std::filesystem::path& folder);

    std::string _file;
    Element _root;
    std::vector<std::string> _problems; // These were found while loading.
    bool _isBroken = false;
};

// The base of every control that builds its rows from the <template>s in its element.
class TemplateHolder {
public:
    virtual ~TemplateHolder() = default;

protected:
    // A list has one class and one template for each kind of row, in the same order.
    virtual std::size_t KindsOfRows() const { return 0; }
    virtual std::unique_ptr<Form> CreateRow(std::size_t) const { return std::make_unique<Form>(); }

    std::unique_ptr<Form> BuildRow(std::size_t kind) const;
    std::size_t FirstRowPosition() const { return _firstRowPosition; } // It counts among the control's children.

private:
    friend class Builder;

    std::vector<Element> _templates;
    std::size_t _firstRowPosition = 0;
    const Vocabulary* _vocabulary = nullptr;
};

// These read the value of an attribute, and throw if the text is not such a value.
float ToNumber(std::string_view text);
bool ToBool(std::string_view text);
Margins ToMargins(std::string_view text); // "all", "vertical horizontal" or "top right bottom left"
std::vector<float> ToNumbers(std::string_view text);
// A colour is "#rrggbb", "#rrggbbaa", "Role", "Role 50%" (half as opaque) or "Role dark 50%" (half as bright).
Common::Color ToColor(std::string_view text, const Vocabulary& vocabulary);

} // namespace Engine
