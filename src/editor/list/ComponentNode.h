#pragma once

#include "constructor/components/ComponentInfo.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

namespace ShipEditor {

using QuantityProvider = std::function<int(const Constructor::ComponentInfo&)>;

// A group in a tree of components. It holds other groups, variants of components, or both.
//
// Not every group is shown as one. A group with fewer than three entries expands: its entries are listed in its parent.
class ComponentNode {
public:
    static constexpr int MinElementsInGroup = 3;

    struct Caption {
        std::string Name; // a text for `Localize`
        Common::SpriteId Icon;
        std::optional<Common::Color> Color; // none: that of the icons on buttons
    };

    explicit ComponentNode(Caption caption) : _caption(std::move(caption)) {}
    ComponentNode(const ComponentNode&) = delete;
    ComponentNode& operator=(const ComponentNode&) = delete;

    const Caption& GetCaption() const { return _caption; }
    const ComponentNode* Parent() const { return _parent; }

    // Without a position the group becomes the last one.
    ComponentNode& AddNode(Caption caption, std::optional<std::size_t> position = {});
    void Add(const Constructor::ComponentInfo& component);       // one that is there already is held once
    void AddToKind(const Constructor::ComponentInfo& component); // into a group of its own for all its variants
    void Clear();                                                // the groups stay

    bool IsVisible() const { return _isVisible; }
    void SetVisible(bool visible);
    // A group that stands for another panel counts as so many entries, so that it is listed although it is empty.
    void SetExtraItems(int count);

    // A group that counts in its own way never expands while it holds anything. The others ask their parent.
    void SetQuantityProvider(QuantityProvider provider) { _quantities = std::move(provider); }
    int GetQuantity(const Constructor::ComponentInfo& component) const;

    // What is listed while this group is open.
    std::vector<const ComponentNode*> Nodes() const;
    std::vector<Constructor::ComponentInfo> Components() const;
    int ItemCount() const;

    bool ShouldExpand() const;
    bool IsParent(const ComponentNode& node) const; // is this group above that one?
    const ComponentNode* GetVisibleParent() const;  // none for the root
    const ComponentNode& NearestNode() const;       // this one, unless it expands
    const ComponentNode& Root() const { return _parent ? _parent->Root() : *this; }

private:
    void ClearCounts();

    Caption _caption;
    ComponentNode* _parent = nullptr;
    std::vector<std::unique_ptr<ComponentNode>> _children;
    std::unordered_map<int, ComponentNode*> _kinds; // the children that `AddToKind` has made, by component id
    std::vector<Constructor::ComponentInfo> _components;
    QuantityProvider _quantities;
    bool _isVisible = true;
    int _extraItems = 0;
    mutable std::optional<int> _count;
};

} // namespace ShipEditor
