#pragma once

#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Toggle.h"
#include "screens/shipyard/ShipLayoutPanel.h"
#include "screens/shipyard/ShipyardPage.h"
#include "screens/workshop/CraftPricePanel.h"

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
    void ShowResetPrice();
    void AddCell();
    void ResetLayout();

    Engine::ZoomView _zoom{*this, "Zoom"};
    ShipLayoutPanel _grid{*this, "Grid"};
    Engine::Text _cellCount{*this, "CellCount"};
    Engine::Text _warning{*this, "WarningText"};
    Engine::Text _nothingSelected{*this, "NothingSelectedText"};
    Engine::Text _selectCellType{*this, "SelectCellTypeText"};
    Engine::ToggleGroup _typeGroup{*this, "CellTypes"};
    Engine::Toggle _types[4] = {{*this, "Outer"}, {*this, "Inner"}, {*this, "Engine"}, {*this, "Weapon"}};
    CraftPricePanel _price{*this, "CellPrice"};
    Engine::Button _add{*this, "AddCell"};
    Engine::Button _reset{*this, "ResetCells"};
    Engine::Text _resetPrice{*this, "ResetPrice"};

    bool _needsFitting = false;
};

} // namespace Screens
