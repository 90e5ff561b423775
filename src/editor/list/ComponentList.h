#pragma once

#include "editor/list/ComponentRows.h"
#include "engine/controls/scrolling/ListScrollRect.h"

#include <functional>
#include <vector>

namespace ShipEditor {

// Lists one group of a `ComponentTree`: the groups in it, then the components of which there is at least one. Its
// layout is "Shared/ComponentList".
class ComponentList : public Engine::MixedList<GroupRow, ComponentRow>, private Engine::IContentFiller {
public:
    using MixedList::MixedList;

    bool ShowsParents = true; // the way from the root comes first
    bool ShowsOpenGroup = false;

    std::function<void(const ComponentNode&)> OnGroupClicked;
    std::function<void(const Constructor::ComponentInfo&)> OnComponentClicked; // without one, a click selects
    std::function<void(const Constructor::ComponentInfo&)> OnSelectionChanged; // empty: nothing is selected any more
    std::function<bool(const Constructor::ComponentInfo&)> IsSuitable;         // the others are locked

    // Another group begins at its first row. The tree must stay for as long as it is shown.
    void Show(const ComponentNode& node);

    const Constructor::ComponentInfo& Selected() const { return _selected; }
    void Select(const Constructor::ComponentInfo& component);

private:
    enum RowType { GroupType, ComponentType };

    int GetItemCount() override { return static_cast<int>(_groups.size() + _components.size()); }
    int GetItemType(int index) override { return index < std::ssize(_groups) ? GroupType : ComponentType; }
    Control* GetListItem(int index, int itemType, Control* row) override;
    void Fill(GroupRow& row, const ComponentNode& group);
    void Fill(ComponentRow& row, const Constructor::ComponentInfo& component);

    const ComponentNode* _node = nullptr;
    std::vector<const ComponentNode*> _groups;
    std::vector<Constructor::ComponentInfo> _components;
    Constructor::ComponentInfo _selected;
};

} // namespace ShipEditor
