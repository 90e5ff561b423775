/*
 * Fills the rows of a list from one node of a component tree, groups first and components after
 * them. `Show` gathers both and has the list refreshed or rebuilt, and `GetListItem` then fills a
 * row for an index, reusing the row it is given.
 */
#include "editor/list/ComponentList.h"

#include "editor/list/ComponentNode.h"

#include <algorithm>
#include <utility>

using Constructor::ComponentInfo;

namespace ShipEditor {

void ComponentList::Show(const ComponentNode& node) {
    _components = node.Components();
    std::erase_if(_components, [&](const ComponentInfo& component) { return node.GetQuantity(component) < 1; });

    _groups = node.Nodes();
    if (ShowsOpenGroup && node.IsVisible()) _groups.insert(_groups.begin(), &node);
    // Each parent goes in front of the one before, so the rows read from the root down to the open
    // group and then its subgroups.
    for (auto* parent = node.GetVisibleParent(); ShowsParents && parent; parent = parent->GetVisibleParent())
        _groups.insert(_groups.begin(), parent);

    // `exchange` stores the new node and returns the old one. Both lists must be complete by now,
    // because the rows are filled from them.
    std::exchange(_node, &node) == &node ? RefreshContent() : RebuildContent(*this);
    // A selected component that is used up or not in this group loses its selection.
    if (std::ranges::find(_components, _selected) == _components.end()) Select({});
}

void ComponentList::Select(const ComponentInfo& component) {
    if (!Changes(_selected, component)) return;
    MarkForRefresh();
    if (OnSelectionChanged) OnSelectionChanged(_selected);
}

Engine::Control* ComponentList::GetListItem(int index, int itemType, Control* row) {
    if (!row) row = &MakeRow(itemType);
    if (itemType == GroupType) {
        Fill(static_cast<GroupRow&>(*row), *_groups[index]);
    } else {
        // With three groups, index 3 is the first component.
        Fill(static_cast<ComponentRow&>(*row), _components[index - _groups.size()]);
    }
    return row;
}

void ComponentList::Fill(GroupRow& row, const ComponentNode& group) {
    row.Show(group, &group == _node || group.IsParent(*_node));
    row.Button.OnClick = [this, &group] { OnGroupClicked(group); };
}

void ComponentList::Fill(ComponentRow& row, const ComponentInfo& component) {
    row.Show(component, _node->GetQuantity(component), !IsSuitable || IsSuitable(component));
    row.Button.SetStrong(component == _selected);
    row.Button.OnClick = [this, &row] {
        // Rows are reused, so the component is read at the click, and copied in case the handler
        // refills the row.
        const auto clicked = row.Component();
        OnComponentClicked ? OnComponentClicked(clicked) : Select(clicked);
    };
}

} // namespace ShipEditor
