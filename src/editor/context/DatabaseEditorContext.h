/*
 * Serves as the editor's context and as its inventory in one object. The inventory is a private
 * base, so other code reaches it through `Inventory`. Its stock never changes: quantities are
 * constant, taking and paying succeed, and adding does nothing. The ships and satellites are made
 * once and handed out as shared pointers, so whoever asks for them edits the same objects.
 */
#pragma once

#include "editor/context/IShipEditorContext.h"

namespace ShipEditor {

// The editor as a modder's tool. Everything in the database is there in any number and costs nothing, every build can
// be edited, and saved builds last until the editor closes.
class DatabaseEditorContext : public IShipEditorContext, private IInventoryProvider {
public:
    // A `ship` that edits one of the builds also appears among `Ships`, in that build's place. Any
    // other is only the one to begin with, and `SaveSatellites` does nothing for it.
    DatabaseEditorContext(GameDatabase::Database& database, std::shared_ptr<Constructor::CommonShip> ship,
                          ShipPresetStorage presets = ShipPresetStorage());

    std::shared_ptr<Constructor::CommonShip> Ship() const override { return _ship; }
    IInventoryProvider& Inventory() override { return *this; }
    ShipPresetStorage& Presets() override { return _presets; }
    void SaveSatellites(const Constructor::CommonShip& ship) override;
    bool CanBeUnlocked(const GameDatabase::Component& component) const override;
    bool IsShipNameEditable() const override { return false; }
    // The stock does not run down, so it need not follow the ship change by change.
    bool WritesBackAtOnce() const override { return false; }

private:
    // Stays the same however many are installed, since removal takes nothing.
    static constexpr int Plenty = 999;
    // Quoted but not charged, as `TryPayForUnlock` merely agrees.
    static constexpr int UnlockPrice = 100;

    std::vector<std::shared_ptr<Constructor::CommonShip>> Ships() const override { return _ships; }
    std::vector<std::shared_ptr<Constructor::CommonSatellite>> SatelliteBuilds() const override { return _satellites; }
    // Empty because satellites come with their components here, through `SatelliteBuilds`.
    std::vector<const GameDatabase::Satellite*> Satellites() const override { return {}; }
    int GetQuantity(const GameDatabase::Satellite&) const override { return Plenty; }
    void AddSatellite(const GameDatabase::Satellite&) override {}
    bool TryRemoveSatellite(const GameDatabase::Satellite&) override { return true; }
    std::vector<Constructor::ComponentInfo> Components() const override { return _components; }
    int GetQuantity(const Constructor::ComponentInfo&) const override { return Plenty; }
    void AddComponent(const Constructor::ComponentInfo&) override {}
    bool TryRemoveComponent(const Constructor::ComponentInfo&) override { return true; }
    bool TryPayForUnlock(const Constructor::ComponentInfo&) override { return true; }
    Common::Price GetUnlockPrice(const Constructor::ComponentInfo&) const override {
        return Common::Price::Common(UnlockPrice);
    }

    GameDatabase::Database& _database;
    std::shared_ptr<Constructor::CommonShip> _ship;
    std::vector<Constructor::ComponentInfo> _components;
    // In the order of the builds that they edit.
    std::vector<std::shared_ptr<Constructor::CommonSatellite>> _satellites;
    // Builds are looked up by position in this list and the one above, so neither may be sorted,
    // filtered or extended on its own.
    std::vector<std::shared_ptr<Constructor::CommonShip>> _ships;
    ShipPresetStorage _presets;
};

} // namespace ShipEditor
