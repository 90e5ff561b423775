#pragma once

#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Toggle.h"
#include "screens/shipyard/AddedCells.h"
#include "screens/shipyard/CellMark.h"
#include "screens/shipyard/RequirementLine.h"
#include "screens/shipyard/ShipLayoutPanel.h"
#include "screens/shipyard/ShipyardPage.h"

namespace Screens {

// The shipyard's page that adds cells around a hull, or removes them all again.
class UpgradePanel : public ShipyardPage {
public:
    UpgradePanel(Form& form, std::string_view name, Engine::Context& context);

private:
    void Begin() override;
    void Refresh() override;
    void LateTick(float elapsedTime) override;

    void ShowLayout();
    void ShowPrice(const Player::CraftingPrice& price);
    void ShowResetPrice();
    Constructor::CellType SelectedType() const;
    void AddCell();
    void ResetLayout();

    Engine::ZoomView _zoom{*this, "Zoom"};
    ShipLayoutPanel _grid{*this, "Grid"};
    AddedCells _addedCells{*this, "AddedCells"};
    Engine::Text _warning{*this, "WarningText"};
    Engine::Text _nothingSelected{*this, "NothingSelectedText"};
    Engine::Text _selectCellType{*this, "SelectCellTypeText"};
    Engine::ToggleGroup _typeGroup{*this, "CellTypes"};
    Engine::Toggle _types[4] = {{*this, "Outer"}, {*this, "Inner"}, {*this, "Engine"}, {*this, "Weapon"}};
    CellMark _typeMarks[4] = {{*this, "OuterMark", Constructor::CellType::Outer},
                              {*this, "InnerMark", Constructor::CellType::Inner},
                              {*this, "EngineMark", Constructor::CellType::Engine},
                              {*this, "WeaponMark", Constructor::CellType::Weapon}};
    RequiredLevels _levels{*this, "CellLevels"};
    RequirementLine _stars{*this, "CellStars"};
    RequirementLine _credits{*this, "CellCredits"};
    Engine::Button _add{*this, "AddCell"};
    Engine::Button _reset{*this, "ResetCells"};
    Engine::Text _resetPrice{*this, "ResetPrice"};

    Common::Vector2 _fittedRoom; // the size of the view that the hull was last fitted to
};

} // namespace Screens
