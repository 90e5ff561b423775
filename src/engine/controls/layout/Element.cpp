/*
 * Reads layout XML into a tree of plain elements and replaces those that name a shared part by the
 * contents of its file. Load and Parse copy the document into Elements, so nothing refers to the
 * XML afterwards. InsertParts walks the tree in place, children before their parent, and a loaded
 * part is itself walked before its user's children enter it. What goes wrong with one part is
 * noted as a problem, and the walk goes on.
 */
#include "engine/controls/layout/Element.h"

#include "engine/platform/Files.h"

#include <pugixml.hpp>

#include <algorithm>
#include <set>
#include <stdexcept>

namespace Engine {
namespace {

Element Convert(const pugi::xml_node& node) {
    Element element;
    element.Tag = node.name();
    for (const auto& attribute : node.attributes())
        element.Attributes.emplace_back(attribute.name(), attribute.value());
    for (const auto& child : node.children())
        if (child.type() == pugi::node_element) element.Children.push_back(Convert(child));
    return element;
}

void MarkAsPart(Element& element, const std::string& part) {
    element.Part = part;
    for (auto& child : element.Children) MarkAsPart(child, part);
}

// Replaces each value "{name}" by the user's attribute of that name, and notes the names.
void FillParameters(Element& element, const Element& user, std::set<std::string>& parameters) {
    for (auto& [attribute, value] : element.Attributes) {
        if (!value.starts_with('{') || !value.ends_with('}')) continue;
        const auto name = value.substr(1, value.size() - 2);
        // An attribute that is there but empty counts as missing too, since Attribute gives the
        // same empty text for both.
        if (user.Attribute(name).empty()) throw std::invalid_argument("it needs the attribute " + name);
        value = user.Attribute(name);
        parameters.insert(name);
    }
    for (auto& child : element.Children) FillParameters(child, user, parameters);
}

// Puts copies of the contents in the place of the first slot it meets, looking among the direct
// children before going deeper. False tells Combine that there is no slot.
bool FillSlot(Element& element, const std::vector<Element>& contents) {
    auto& children = element.Children;
    const auto slot = std::ranges::find(children, "slot", &Element::Tag);
    if (slot == children.end())
        return std::ranges::any_of(children, [&](Element& child) { return FillSlot(child, contents); });
    children.insert(children.erase(slot), contents.begin(), contents.end());
    return true;
}

void SetAttribute(Element& element, const std::string& name, const std::string& value) {
    for (auto& [attribute, old] : element.Attributes)
        if (attribute == name) return void(old = value);
    element.Attributes.emplace_back(name, value);
}

class PartInserter {
public:
    explicit PartInserter(const std::filesystem::path& folder) : _folder(folder) {}

    std::vector<std::string> Problems;

    void Visit(Element& element) {
        for (auto& child : element.Children) Visit(child);
        // A copy, because the view would point into the attribute that is erased next.
        const std::string name(element.Attribute("use"));
        if (name.empty()) return;
        std::erase_if(element.Attributes, [](const auto& attribute) { return attribute.first == "use"; });
        try {
            // If Combine throws, nothing is assigned: the element keeps its own attributes and
            // children, just without the use.
            element = Combine(element, name);
        } catch (const std::exception& error) {
            Problems.push_back(element.Describe() + " can't use " + name + ": " + error.what());
        }
    }

private:
    Element Combine(const Element& user, const std::string& name) {
        if (std::ranges::count(_openParts, name)) throw std::invalid_argument("it uses itself");
        auto part = Element::Load(_folder / (name + ".xml"));
        const bool isRow = user.Tag == "template" && part.Tag == "form";
        if (part.Tag != user.Tag && !isRow) throw std::invalid_argument("it is a <" + part.Tag + ">");
        MarkAsPart(part, name);

        std::set<std::string> parameters;
        // This comes before the visit, so that parts nested in this one receive the values and not
        // the braces.
        FillParameters(part, user, parameters);
        // The name stays open while the part's own elements are visited, which also catches a part
        // that leads back to itself through others. The user's children were visited earlier, so
        // one card may stand inside another card's slot.
        _openParts.push_back(name);
        Visit(part);
        _openParts.pop_back();

        part.Tag = user.Tag;
        // The user's attributes win over those of the part's root, except the ones used up as
        // parameters. With title="Fuel" pad="8" and a part that contains "{title}", the root gets
        // the pad but no title.
        for (const auto& [attribute, value] : user.Attributes)
            if (!parameters.contains(attribute)) SetAttribute(part, attribute, value);
        if (!FillSlot(part, user.Children))
            part.Children.insert(part.Children.end(), user.Children.begin(), user.Children.end());
        return part;
    }

    const std::filesystem::path& _folder;
    std::vector<std::string> _openParts; // The parts that are being inserted, the outermost first.
};

} // namespace

Element Element::Parse(std::string_view xml) {
    pugi::xml_document document;
    const auto result = document.load_buffer(xml.data(), xml.size());
    if (!result) throw std::runtime_error(result.description());
    return Convert(document.document_element());
}

Element Element::Load(const std::filesystem::path& file) {
    const auto xml = ReadFile(file);
    if (!xml) throw std::runtime_error("File was not found");
    return Parse(*xml);
}

std::string_view Element::Attribute(std::string_view name) const {
    for (const auto& [key, value] : Attributes)
        if (key == name) return value;
    return {};
}

std::string Element::Describe() const {
    const auto name = Attribute("name");
    return "<" + Tag + (name.empty() ? "" : " name=\"" + std::string(name) + "\"") + ">" +
           (Part.empty() ? "" : " of " + Part);
}

std::vector<std::string> InsertParts(Element& root, const std::filesystem::path& folder) {
    PartInserter inserter(folder);
    inserter.Visit(root);
    return std::move(inserter.Problems);
}

} // namespace Engine
