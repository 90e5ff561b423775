#pragma once

#include "editor/list/ComponentList.h"
#include "editor/list/ComponentTree.h"
#include "editor/panels/EditorPanel.h"
#include "editor/panels/LiftingScroll.h"

namespace ShipEditor {

// The components in stock, group by group. Two more groups lead to the satellites.
class ComponentsPanel : public EditorPanel {
public:
    ComponentsPanel(Engine::Form& form, std::string_view name, Engine::Context& context, DraggedComponent& dragged);

    std::function<void(const Constructor::ComponentInfo&)> OnComponentSelected;
    std::function<void(SatelliteLocation)> OnSatellitesSelected;
    std::function<void()> OnRefreshed;

    bool IsAtRoot() const { return _open->Parent() == nullptr; }
    void GoBack();
    void ShowAll() { OpenGroup(_tree.Root()); }

private:
    void Refresh() override;
    void UpdateSatelliteGroups();
    void OpenGroup(const ComponentNode& group);
    int FirstKeyOf(const GameDatabase::Component& component) const;

    ComponentTree _tree;
    ShipElementContainer<ComponentNode*> _satelliteGroups;
    const ComponentNode* _open = &_tree.Root();

    Engine::Text _title{*this, "Title"};
    LiftingScroll<ComponentList> _list;
    Engine::Text _noItems{*this, "NoItems"};
};

} // namespace ShipEditor
