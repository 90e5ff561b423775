#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

// An element of a layout file.
struct Element {
    std::string Tag;
    std::vector<std::pair<std::string, std::string>> Attributes;
    std::vector<Element> Children;
    std::string Part; // The shared file that the element comes from. It is empty for the layout's own elements.

    // Both throw when there is no well-formed XML.
    static Element Parse(std::string_view xml);
    static Element Load(const std::filesystem::path& file);

    std::string_view Attribute(std::string_view name) const; // It is empty when the element has no such attribute.
    std::string Describe() const;                            // for the log
};

// Fills in every element that has a `use` attribute from the file that it names, as `Layout` describes. Gives the
// problems that it found.
std::vector<std::string> InsertParts(Element& root, const std::filesystem::path& folder);

} // namespace Engine
