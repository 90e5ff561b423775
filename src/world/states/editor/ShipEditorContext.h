#pragma once

#include "editor/context/IShipEditorContext.h"
#include "engine/Context.h"
#include "session/model/ShipInfo.h"

#include <map>
#include <vector>

namespace Player {
class PlayerFleet;
class PlayerInventory;
class PlayerResources;
class PlayerSkills;
class Research;
} // namespace Player
namespace Session {
class SessionData;
}

namespace Game {

// The ship editor in a campaign. It works on the player's fleet and inventory, and unlocking costs the player money.
// Every change reaches the session at once, because the game may be saved or end at any moment.
class ShipEditorContext : public Engine::Service,
                          public ShipEditor::IShipEditorContext,
                          private ShipEditor::IInventoryProvider {
public:
    explicit ShipEditorContext(Engine::Context& context);

    void Initialize() override;

    std::shared_ptr<Constructor::CommonShip> Ship() const override { return _ship; }
    IInventoryProvider& Inventory() override { return *this; }
    ShipEditor::ShipPresetStorage& Presets() override { return _presets; }
    void SavePresets() override;
    Constructor::ShipBonuses Bonuses(const Constructor::CommonShip& ship) const override;
    bool CanBeUnlocked(const GameDatabase::Component& component) const override;
    bool IsShipNameEditable() const override { return true; }
    bool WritesBackAtOnce() const override { return true; }

private:
    std::vector<std::shared_ptr<Constructor::CommonShip>> Ships() const override;
    std::vector<std::shared_ptr<Constructor::CommonSatellite>> SatelliteBuilds() const override { return {}; }
    std::vector<const GameDatabase::Satellite*> Satellites() const override;
    int GetQuantity(const GameDatabase::Satellite& satellite) const override;
    void AddSatellite(const GameDatabase::Satellite& satellite) override;
    bool TryRemoveSatellite(const GameDatabase::Satellite& satellite) override;
    std::vector<Constructor::ComponentInfo> Components() const override;
    int GetQuantity(const Constructor::ComponentInfo& component) const override;
    void AddComponent(const Constructor::ComponentInfo& component) override;
    bool TryRemoveComponent(const Constructor::ComponentInfo& component) override;
    Common::Price GetUnlockPrice(const Constructor::ComponentInfo& component) const override;
    bool TryPayForUnlock(const Constructor::ComponentInfo& component) override;

    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    const Player::PlayerFleet& _fleet;
    Player::PlayerInventory& _inventory;
    Player::PlayerResources& _resources;
    const Player::Research& _research;
    const Player::PlayerSkills& _skills;
    std::shared_ptr<Constructor::CommonShip> _ship;

    // What the database lacks today stays in the save, since a mod may bring it back.
    ShipEditor::ShipPresetStorage _presets;
    std::map<ShipEditor::SharedPreset, Session::Model::ShipPresetInfo> _storedPresets;
    std::vector<Session::Model::ShipPresetInfo> _presetsOfUnknownHulls;
};

} // namespace Game
