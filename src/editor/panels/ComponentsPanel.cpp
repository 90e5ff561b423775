#include "editor/panels/ComponentsPanel.h"

#include "constructor/components/InstallableComponent.h"
#include "database/Database.h"
#include "database/records/InterfaceSettings.h"
#include "services/text/Localization.h"

using Constructor::ComponentInfo;

namespace ShipEditor {

namespace {

std::optional<DraggedItem> ItemOfRow(const Engine::Control* pressed) {
    const auto* row = pressed ? dynamic_cast<const ComponentRow*>(pressed->Parent()) : nullptr;
    if (!row || !pressed->IsInteractable()) return std::nullopt;
    return DraggedItem{row->Component()};
}

} // namespace

ComponentsPanel::ComponentsPanel(Engine::Form& form, std::string_view name, Engine::Context& context,
                                 DraggedComponent& dragged)
    : EditorPanel(form, name, context),
      _tree(context.Get<GameDatabase::Database>().Settings<GameDatabase::WeaponSlots>(),
            [this](const ComponentInfo& component) { return _editor.Inventory().GetQuantity(component); }),
      _list(*this, "List", dragged) {
    for (const auto location : BothLocations) _satelliteGroups[location] = &_tree.AddSatellites(location);

    _list.ShowsParents = false;
    _list.ItemAt = [this](const Engine::Control* pressed) {
        auto item = ItemOfRow(pressed);
        if (item) item->KeyBinding = FirstKeyOf(item->Info.Data());
        return item;
    };
    _list.OnGroupClicked = [this](const ComponentNode& group) { OpenGroup(group); };
    _list.OnComponentClicked = [this](const ComponentInfo& component) { OnComponentSelected(component); };
    _list.IsSuitable = [this](const ComponentInfo& component) {
        const auto& hull = _editor.Ship().Model();
        return Constructor::InstallableComponent(component, hull.Layout().CellCount()).IsSuitable(hull);
    };

    const auto& events = _editor.Events();
    RefreshOn(events.ShipChanged, events.SatelliteChanged, events.ComponentAdded, events.ComponentRemoved,
              events.MultipleComponentsChanged);
}

// The card of a component in stock offers the same.
int ComponentsPanel::FirstKeyOf(const GameDatabase::Component& component) const {
    constexpr int Automatic = -1;
    const bool isMixed = component.GetActivationType() == GameDatabase::ActivationType::Mixed;
    return isMixed ? Automatic : _editor.CompatibilityChecker().GetDefaultKey(component);
}

void ComponentsPanel::GoBack() {
    if (!IsAtRoot()) _open = _open->GetVisibleParent();
    Refresh();
}

void ComponentsPanel::Refresh() {
    const auto components = _editor.Inventory().Components();
    _tree.Assign(components);
    while (!IsAtRoot() && _open->ItemCount() == 0) _open = _open->GetVisibleParent();
    UpdateSatelliteGroups();

    _title.Set(Texts().Localize(IsAtRoot() ? "$EditorParts" : _open->GetCaption().Name));
    _noItems.SetActive(components.empty());
    _list.Show(*_open);
    OnRefreshed();
}

// Without satellites in stock, a side is still listed while it has one to remove.
void ComponentsPanel::UpdateSatelliteGroups() {
    const auto& stock = _editor.Inventory();
    const bool isStarbase = _editor.Ship().Model().ShipType() == GameDatabase::ShipType::Starbase;
    const bool hasStock = !stock.Satellites().empty() || !stock.SatelliteBuilds().empty();
    for (const auto location : BothLocations)
        _satelliteGroups[location]->SetVisible(!isStarbase && (hasStock || _editor.HasSatellite(location)));
}

void ComponentsPanel::OpenGroup(const ComponentNode& group) {
    for (const auto location : BothLocations)
        if (&group == _satelliteGroups[location]) return OnSatellitesSelected(location);
    _open = &group;
    Refresh();
}

} // namespace ShipEditor
