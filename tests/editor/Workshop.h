#pragma once

#include "database/records/All.h"
#include "editor/model/ShipEditorModel.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

#include <map>
#include <string>

// A stock of a few things that counts what comes and goes.
class TestStock : public ShipEditor::IShipEditorContext, public ShipEditor::IInventoryProvider {
public:
    using ComponentInfo = Constructor::ComponentInfo;

    std::shared_ptr<Constructor::CommonShip> Edited;
    std::map<int, int> Parts; // by id
    std::map<int, int> Hulls;
    int Unlocks = 0; // how many can be paid for
    bool IsSavedAtAnyTime = false;

    std::shared_ptr<Constructor::CommonShip> Ship() const override { return Edited; }
    IInventoryProvider& Inventory() override { return *this; }
    ShipEditor::ShipPresetStorage& Presets() override { return _presets; }
    bool CanBeUnlocked(const GameDatabase::Component&) const override { return false; }
    bool IsShipNameEditable() const override { return true; }
    bool WritesBackAtOnce() const override { return IsSavedAtAnyTime; }

    std::vector<std::shared_ptr<Constructor::CommonShip>> Ships() const override { return {Edited}; }
    std::vector<std::shared_ptr<Constructor::CommonSatellite>> SatelliteBuilds() const override { return {}; }
    std::vector<const GameDatabase::Satellite*> Satellites() const override { return {}; }
    int GetQuantity(const GameDatabase::Satellite&) const override { return 0; }
    void AddSatellite(const GameDatabase::Satellite& satellite) override { ++Hulls[satellite.Id.Value]; }
    bool TryRemoveSatellite(const GameDatabase::Satellite& satellite) override {
        return Take(Hulls[satellite.Id.Value]);
    }
    std::vector<ComponentInfo> Components() const override { return {}; }
    int GetQuantity(const ComponentInfo&) const override { return 0; }
    void AddComponent(const ComponentInfo& info) override { ++Parts[info.Data().Id.Value]; }
    bool TryRemoveComponent(const ComponentInfo& info) override { return Take(Parts[info.Data().Id.Value]); }
    Common::Price GetUnlockPrice(const ComponentInfo&) const override { return {}; }
    bool TryPayForUnlock(const ComponentInfo&) override { return Take(Unlocks); }

private:
    static bool Take(int& quantity) { return quantity > 0 && quantity-- > 0; }

    ShipEditor::ShipPresetStorage _presets;
};

// A small hull, two satellites and one component for each rule. The hull has three weapon cells, of the classes "AB",
// "B" and "C":
//
//     4 0 0 4
//     0 4 1 1
//     1 1 3 2
//     1 1 5 0
class Workshop : public testing::Test {
protected:
    enum Part { Plate = 1, Corner, GunA, AnyGun, Unique, TaggedOne, TaggedTwo, Prototype };
    enum Hull { Pod = 1, Barge };

    const GameDatabase::Component& Data(int id) const { return *Database.Find<GameDatabase::Component>(id); }
    Constructor::ComponentInfo Info(int id) const { return Constructor::ComponentInfo(Data(id)); }
    const GameDatabase::Satellite* Satellite(int id) const { return Database.Find<GameDatabase::Satellite>(id); }

    Constructor::SharedComponent At(int id, int x, int y, bool locked = false) const {
        return std::make_shared<Constructor::IntegratedComponent>(
            Constructor::IntegratedComponent{.Info = Info(id), .X = x, .Y = y, .Locked = locked});
    }
    std::shared_ptr<Constructor::CommonShip> MakeShip(Constructor::SharedComponents components = {},
                                                      int hull = 1) const {
        const auto model =
            std::make_shared<Constructor::ShipModel>(*Database.Find<GameDatabase::Ship>(hull), &Database);
        return std::make_shared<Constructor::CommonShip>(model, std::move(components));
    }
    auto MakeSatellite(int id, Constructor::SharedComponents components) const {
        return std::make_shared<Constructor::CommonSatellite>(*Satellite(id), std::move(components));
    }
    // "id@x,y" for each, in their order.
    static std::string Listed(const Constructor::ComponentCollection& components) {
        std::string text;
        for (const auto& one : components)
            text += (text.empty() ? "" : " ") + std::to_string(one->Info.Data().Id.Value) + "@" +
                    std::to_string(one->X) + "," + std::to_string(one->Y);
        return text;
    }

    static std::string Component(int id, const std::string& fields) {
        return R"({"ItemType": 1, "ComponentStatsId": 1, "Id": )" + std::to_string(id) + ", " + fields + "}";
    }

    TextDatabase Database{{
        R"({"ItemType": 11, "Id": 1, "ArmorPoints": 100, "Weight": 20})",
        R"({"ItemType": 12, "Id": 1})",
        R"({"ItemType": 12, "Id": 2})",
        R"({"ItemType": 3, "Id": 1, "ActivationType": 1})",
        R"({"ItemType": 35, "Id": 1, "MaxInstallableComponents": 2})",
        Component(Plate, R"("Name": "Plate", "Layout": "1", "Availability": 1, "PossibleModifications": [1])"),
        Component(Corner, R"("Layout": "000011011", "CellType": "1", "Availability": 1)"),
        Component(GunA, R"("Layout": "1", "CellType": "4", "WeaponSlotType": "A", "WeaponId": 1)"),
        Component(AnyGun, R"("Layout": "1", "CellType": "4", "WeaponId": 1)"),
        Component(Unique, R"("Name": "Unique", "Layout": "1", "Restrictions": {"MaxComponentAmount": 1})"),
        Component(TaggedOne, R"("Layout": "1", "Restrictions": {"ComponentGroupTag": 1})"),
        Component(TaggedTwo, R"("Layout": "1", "Restrictions": {"ComponentGroupTag": 1})"),
        Component(Prototype, R"("Name": "Prototype", "Layout": "1", "Availability": 3)"),
        R"({"ItemType": 6, "Id": 1, "Name": "Skiff", "Layout": "4004041111321150",
            "Barrels": [{"WeaponClass": "AB"}, {"WeaponClass": "B"}, {"WeaponClass": "C"}]})",
        R"({"ItemType": 6, "Id": 2, "Layout": "1111"})",
        R"({"ItemType": 7, "Id": 1, "Layout": "1111", "SizeClass": 0})",
        R"({"ItemType": 7, "Id": 2, "Name": "Barge", "Layout": "1111", "SizeClass": 3})",
        R"({"ItemType": 8, "Id": 1, "ShipId": 1, "LeftSatelliteBuild": 1})",
        R"({"ItemType": 8, "Id": 2, "ShipId": 2})",
        R"({"ItemType": 9, "Id": 1, "SatelliteId": 1})",
        R"({"ItemType": 10, "Id": 1, "Type": 0, "ItemId": 8})",
    }};
};
