#pragma once

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/All.h"
#include "engine/controls/display/Text.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/states/CampaignSignals.h"

#include <memory>
#include <string>

// A player on the star map of a new game, with an empty hold, who trades and manages ships.
class Trader : public TestPlayer {
public:
    static constexpr int Kestrel = 34, Lancer = 53, Claymore = 55; // builds, from a frigate to a titan
    static constexpr int Plate = 1, DoublePlate = 2, Gatling = 81; // components

    explicit Trader(const Display& display = Displays[0]) : TestPlayer(display) {
        StartCampaign(*this);
        Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
        Hold().Components.Clear();
        Wait(1);
    }

    Player::PlayerResources& Resources() { return Get<Player::PlayerResources>(); }
    Player::PlayerInventory& Hold() { return Get<Player::PlayerInventory>(); }
    Player::PlayerFleet& Fleet() { return Get<Player::PlayerFleet>(); }
    const Player::ItemTypeFactory& Items() { return Get<Player::ItemTypeFactory>(); }
    const Player::InventoryFactory& Inventories() { return Get<Player::InventoryFactory>(); }
    GameDatabase::Database& Database() { return Get<GameDatabase::Database>(); }

    Constructor::ComponentInfo Component(int id) {
        return Constructor::ComponentInfo(*Database().Find<GameDatabase::Component>(id));
    }
    Constructor::ComponentInfo Junk(int id) {
        const auto* component = Database().Find<GameDatabase::Component>(id);
        return {component, component->PossibleModifications[0], GameDatabase::ModificationQuality::N2};
    }
    Player::SharedShip AddShip(int build, const std::string& name = "") {
        auto ship =
            std::make_shared<Constructor::CommonShip>(*Database().Find<GameDatabase::ShipBuild>(build), Database());
        ship->SetName(name);
        Fleet().Ships.Add(ship);
        return ship;
    }

    void OpenMarket(const Player::SharedInventory& market) {
        Get<Game::OpenShopSignal>().Fire(market, Inventories().CreatePlayerInventory());
        Wait(0.5f);
    }
    void Open(const char* window, const Gui::WindowArgs& args = {}) {
        Get<Gui::GuiManager>().OpenWindow(window, args);
        Wait(0.5f);
    }
    bool IsOpen(const char* window) { return Get<Gui::GuiManager>().FindWindow(window)->IsVisible(); }
    bool CanPress(const char* name) { return Find(name) && Find(name)->IsInteractable(); }

    // The amount that the price panel of this name shows.
    std::string Amount(const char* panel) {
        const auto* found = Find(panel);
        return found ? dynamic_cast<Engine::Text&>(*found->Children()[0]->Children()[1]).Get() : "none";
    }

    // The button stays down, so that the test can look before it lets go.
    void DragTo(Common::Vector2 from, Common::Vector2 to) {
        SendMouse(true, from);
        for (const float share : {0.0f, 0.5f, 1.0f}) {
            SendMotion(from + (to - from) * share);
            Frames(1);
        }
    }
    void Drag(Common::Vector2 from, Common::Vector2 to) {
        DragTo(from, to);
        SendMouse(false, to);
        Frames(2);
    }
};
