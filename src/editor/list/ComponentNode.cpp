/*
 * Keeps a tree of component groups and decides which of them are worth a row of their own. A node
 * that is hidden or has too few items expands, which means that its contents appear in its parent
 * instead. The lists of nodes and components, the item count and the search for visible parents
 * all go by that one decision. It rests on a cached count, so whatever changes a node clears the
 * cache.
 */
#include "editor/list/ComponentNode.h"

#include <algorithm>
#include <iterator>

using Constructor::ComponentInfo;

namespace ShipEditor {

ComponentNode& ComponentNode::AddNode(Caption caption, std::optional<std::size_t> position) {
    // `position` must not exceed the number of children; without one the node goes last.
    const auto place = _children.begin() + std::ptrdiff_t(position.value_or(_children.size()));
    auto& node = **_children.insert(place, std::make_unique<ComponentNode>(std::move(caption)));
    node._parent = this;
    ClearCounts();
    return node;
}

void ComponentNode::Add(const ComponentInfo& component) {
    if (std::ranges::find(_components, component) != _components.end()) return;
    _components.push_back(component);
    ClearCounts();
}

void ComponentNode::AddToKind(const ComponentInfo& component) {
    const auto& data = component.Data();
    // This is a reference to the map's entry, so the node made for a new id is remembered for the
    // next component of that kind.
    auto*& kind = _kinds[data.Id.Value];
    if (!kind) kind = &AddNode({data.Name, data.Icon, data.Color});
    kind->Add(component);
}

void ComponentNode::Clear() {
    _components.clear();
    // Child nodes are emptied but not removed, so the pointers in `_kinds` stay valid.
    for (const auto& child : _children) child->Clear();
    ClearCounts();
}

void ComponentNode::SetVisible(bool visible) {
    _isVisible = visible;
    ClearCounts();
}

void ComponentNode::SetExtraItems(int count) {
    _extraItems = count;
    ClearCounts();
}

int ComponentNode::GetQuantity(const ComponentInfo& component) const {
    // The nearest node upwards that has a source of quantities answers; without any the quantity
    // is 0.
    if (_quantities) return _quantities(component);
    return _parent ? _parent->GetQuantity(component) : 0;
}

std::vector<const ComponentNode*> ComponentNode::Nodes() const {
    std::vector<const ComponentNode*> nodes;
    for (const auto& child : _children)
        if (!child->ShouldExpand()) nodes.push_back(child.get());
    // A second pass puts the subgroups of expanded children after the node's own groups.
    for (const auto& child : _children)
        if (child->ShouldExpand()) std::ranges::copy(child->Nodes(), std::back_inserter(nodes));
    return nodes;
}

std::vector<ComponentInfo> ComponentNode::Components() const {
    auto components = _components;
    for (const auto& child : _children)
        if (child->ShouldExpand()) std::ranges::copy(child->Components(), std::back_inserter(components));
    return components;
}

int ComponentNode::ItemCount() const {
    if (_count) return *_count;
    int count = _extraItems + static_cast<int>(_components.size());
    // Two components, a child with its own row and an expanded child with two items make 2 + 1 + 2
    // = 5.
    for (const auto& child : _children) count += child->ShouldExpand() ? child->ItemCount() : 1;
    return _count.emplace(count);
}

bool ComponentNode::ShouldExpand() const {
    if (!_isVisible) return true;
    // A visible root never expands. A node with its own quantities does so only when empty, others
    // already below the minimum.
    return _parent && ItemCount() < (_quantities ? 1 : MinElementsInGroup);
}

bool ComponentNode::IsParent(const ComponentNode& node) const {
    // True for an ancestor at any distance, but not for the node itself.
    return node._parent && (node._parent == this || IsParent(*node._parent));
}

const ComponentNode* ComponentNode::GetVisibleParent() const {
    // Expanded ancestors are skipped; the result is null if no other is left.
    return _parent && _parent->ShouldExpand() ? _parent->GetVisibleParent() : _parent;
}

const ComponentNode& ComponentNode::NearestNode() const {
    // The search ends at the root even if that is hidden.
    return _parent && ShouldExpand() ? _parent->NearestNode() : *this;
}

void ComponentNode::ClearCounts() {
    // An expanded child's items are part of its parent's count, so every count up to the root may
    // be outdated.
    for (auto* node = this; node; node = node->_parent) node->_count.reset();
}

} // namespace ShipEditor
