#pragma once

#include "constructor/components/ItemQuality.h"
#include "editor/stats/StatRow.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "screens/items/ShipStatBars.h"

#include <span>
#include <string>

namespace Constructor {
class CommonShip;
class ComponentInfo;
} // namespace Constructor
namespace GameDatabase {
class Database;
struct Barrel;
} // namespace GameDatabase
namespace Player {
class ItemType;
class PlayerSkills;
} // namespace Player

namespace Screens {

// All that is known of an item: its picture, description and stats, and the weapon slots of a hull. Its layouts put
// "Shared/ItemPicture" above or beside "Shared/ItemFacts".
class ItemDescriptionPanel : public Gui::Widget {
public:
    using Widget::Widget;

    void TakeLook(const Engine::Vocabulary& vocabulary) override;

    void Show(const Player::ItemType& item);
    void Clear();

private:
    struct WeaponSlot : Engine::Form {
        Engine::Text Label{*this, "Label"};
    };

    void ShowComponent(const Constructor::ComponentInfo& component);
    void ShowShip(const Constructor::CommonShip& ship);
    void ShowWeaponSlots(std::span<const GameDatabase::Barrel> barrels);

    const GameDatabase::Database* _database = nullptr;
    const Player::PlayerSkills* _skills = nullptr;
    Engine::ScrollView _scroll{*this, "Scroll"};
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
    Engine::Text _description{*this, "Description"};
    Engine::Text _modification{*this, "Modification"};
    ShipStatBars _bars{*this, "Bars"};
    ShipEditor::StatList _stats{*this, "Stats"};
    Engine::Column _weapons{*this, "Weapons"};
    Engine::List<WeaponSlot, Engine::Grid> _weaponSlots{*this, "WeaponSlots"};
    Engine::Text _slotNames{*this, "SlotNames"};
};

} // namespace Screens
