#pragma once

#include "database/Database.h"
#include "database/records/Components.h"
#include "database/records/Factions.h"
#include "database/records/Technologies.h"
#include "engine/controls/Control.h"
#include "main/Campaign.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"

#include <gmock/gmock.h>

// A new campaign on the star map, with the means to read what a screen says.
class WorkshopFixture : public testing::Test, protected TestPlayer {
protected:
    explicit WorkshopFixture(const Display& display = Displays[0]) : TestPlayer(display) {}
    void SetUp() override { StartCampaign(*this); }

    Player::PlayerResources& Resources() { return Get<Player::PlayerResources>(); }
    Player::Research& Research() { return Get<Player::Research>(); }
    static const GameDatabase::Faction& Neutral() { return GameDatabase::Faction::Empty(); }

    // A path names a control and then some of its descendants: {"Superior", "Credits", "Amount"}.
    using Path = std::initializer_list<std::string_view>;
    Engine::Control* At(Path path);
    std::string TextAt(Path path);
    bool CanPress(Path path);
    void ClickAt(Path path);
    void ClickAt(Common::Vector2 place);

    void GiveFunds(const GameDatabase::Faction& faction, const Player::CraftingPrice& funds);
    Player::CraftingPrice Funds(const GameDatabase::Faction& faction);
    Player::CraftingPrice PriceIn(std::string_view panel); // as the screen shows it
};
