#pragma once

#include "constructor/components/ComponentInfo.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "gui/widgets/Widget.h"

// The two kinds of rows of a `ComponentList`.
namespace ShipEditor {

class ComponentNode;

// The kind of cell that a component needs, with the letter of its weapon slot: "Weapon cell L".
std::string RequiredCellText(const GameDatabase::Component& component, const Services::Localization& localization);

class GroupRow : public Gui::Widget {
public:
    Engine::Button Button{*this, "Group"};

    // A group is open while it, or a group below it, is the one that is listed.
    void Show(const ComponentNode& node, bool isOpen);

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Picture _expand{*this, "Expand"};
    Engine::Picture _collapse{*this, "Collapse"};
};

class ComponentRow : public Gui::Widget {
public:
    Engine::Button Button{*this, "Component"};

    void Show(const Constructor::ComponentInfo& component, int quantity, bool isSuitable);
    const Constructor::ComponentInfo& Component() const { return _component; }

private:
    Constructor::ComponentInfo _component;
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _details{*this, "Details"};
    Engine::Picture _lock{*this, "Lock"};
    Engine::Text _quantity{*this, "Quantity"};
};

} // namespace ShipEditor
