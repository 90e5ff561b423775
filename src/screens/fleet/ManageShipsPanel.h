#pragma once

#include "screens/fleet/DraggableShipList.h"
#include "screens/fleet/DraggedShip.h"
#include "screens/fleet/HangarItem.h"
#include "screens/fleet/HangarSlotInfo.h"
#include "screens/items/LargeWindow.h"

#include <memory>
#include <optional>
#include <vector>

namespace Game {
class GuiHelper;
struct OpenShipEditorSignal;
} // namespace Game
namespace Player {
class PlayerFleet;
}
namespace Services {
class Localization;
class SoundPlayer;
} // namespace Services

namespace Screens {

// The fleet. Here the player decides which ships stand in the hangar, and so go into battle.
class ManageShipsPanel : public LargeWindow {
public:
    explicit ManageShipsPanel(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    using SharedShip = std::shared_ptr<Constructor::CommonShip>;

    void FitSquadIntoSlots();
    void SelectSlot(int slot);
    void Install(int slot, const SharedShip& ship); // No ship empties the slot.
    void MoveShip(const SharedShip& ship, Common::Vector2 position);
    void DropShip(const SharedShip& ship, std::optional<Common::Vector2> position);
    std::optional<int> SlotAt(Common::Vector2 position) const;
    SharedShip ShownShip() const;

    void Refresh();
    void RefreshHangar();
    void RefreshReserve();
    void RefreshCard();

    Player::PlayerFleet& _fleet;
    const Player::Skills& _skillGraph;
    const Player::PlayerSkills& _skills;
    const Game::GuiHelper& _guiHelper;
    Game::OpenShipEditorSignal& _openEditor;
    Services::SoundPlayer& _sounds;
    const Services::Localization& _texts;

    std::vector<HangarSlot> _slots;
    int _selectedSlot = 0;
    std::vector<SharedShip> _reserve; // the ships outside the hangar
    SharedShip _selectedShip;         // one of the reserve, or none

    Engine::ScrollView _hangarScroll{*this, "HangarScroll"};
    Engine::List<HangarItem, Engine::Row> _hangar{*this, "Hangar"};
    DraggableShipList _shipList{*this, "ShipList"};
    Text _dragHint{*this, "DragHint"};
    Text _emptyLabel{*this, "EmptyLabel"};
    HangarSlotInfo _card{*this, "SlotInfo"};
    Engine::Column _shipButtons{*this, "ShipButtons"};
    Text _tooLarge{*this, "TooLarge"};
    Button _equip{*this, "Equip"};
    Button _details{*this, "Details"};
    Button _install{*this, "Install"};
    Button _remove{*this, "Remove"};
    DraggedShip _dragged{*this, "Dragged"};
};

} // namespace Screens
