#include "editor/list/ComponentRows.h"

#include "common/values/Money.h"
#include "constructor/components/ComponentModification.h"
#include "editor/list/ComponentNode.h"
#include "editor/stats/ComponentStatLines.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

using GameDatabase::CellType;

namespace ShipEditor {

std::string RequiredCellText(const GameDatabase::Component& component, const Services::Localization& localization) {
    switch (component.CellType) {
    case CellType::Outer: return localization.GetString("$CellOuter");
    case CellType::Inner: return localization.GetString("$CellInner");
    case CellType::InnerOuter: return localization.GetString("$CellInnerOuter");
    case CellType::Engine: return localization.GetString("$CellEngine");
    case CellType::Weapon: {
        const auto slot = SlotTypeToString(component.WeaponSlotType);
        return localization.GetString("$CellWeapon") + (slot.empty() ? "" : " " + slot);
    }
    default: return localization.GetString("$CellAny");
    }
}

void GroupRow::Show(const ComponentNode& node, bool isOpen) {
    const auto& caption = node.GetCaption();
    const bool hasItems = node.ItemCount() > 0;
    _icon.Set(Resources().GetSprite(caption.Icon));
    _icon.SetTint(caption.Color.value_or(Theme().GetColor("ButtonIcon")));
    _icon.SetScale(caption.Color ? 1 : 0.6f); // line icons look larger than pictures
    _name.Set(Texts().Localize(caption.Name));
    _expand.SetActive(!isOpen && hasItems);
    _collapse.SetActive(isOpen);
    Button.SetInteractable(isOpen || hasItems);
}

void ComponentRow::Show(const Constructor::ComponentInfo& component, int quantity, bool isSuitable) {
    _quantity.Set("×" + Common::Money(quantity).ToString());
    _quantity.SetActive(quantity > 0);
    _lock.SetActive(!isSuitable);
    Button.SetInteractable(isSuitable);
    if (!Changes(_component, component)) return;

    const auto& data = component.Data();
    _icon.Set(Resources().GetSprite(data.Icon));
    _icon.SetTint(data.Color);
    _name.Set(component.GetName(Texts()));
    _name.SetTint(Theme().GetQualityColor(component.ItemQuality()));

    const auto modification = component.CreateModification().GetDescription(Texts());
    const auto size = Texts().GetString("$CellsTaken", data.Layout.CellCount());
    _details.Set(modification.empty() ? RequiredCellText(data, Texts()) + " · " + size : modification);
}

} // namespace ShipEditor
