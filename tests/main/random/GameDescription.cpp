#include "main/random/GameDescription.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/All.h"
#include "main/random/Shortcuts.h"
#include "main/TestPlayer.h"
#include "world/galaxy/regions/Region.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/quests/QuestManager.h"

#include <set>
#include <sstream>

namespace {

using Lines = std::multiset<std::string>; // Sorted, because a load may change the order of a collection.

template <class... Values> std::string Line(const Values&... values) {
    std::ostringstream line;
    ((line << values << ' '), ...);
    return line.str();
}

void AddParts(Lines& lines, const std::string& owner, const Constructor::ComponentCollection& parts) {
    for (const auto& part : parts)
        lines.insert(Line(owner, "part", part->Info.SerializeToInt64(), "at", part->X, part->Y, "mount", part->BarrelId,
                          "key", part->KeyBinding, "behaviour", part->Behaviour, "locked", part->Locked));
}

void AddShip(Lines& lines, const std::string& owner, const Constructor::CommonShip& ship) {
    lines.insert(Line(owner, "hull", ship.Id().Value, ship.Name(), "experience", ship.Experience().ToString(), "paint",
                      ship.ColorScheme.Value(), "cells", ship.Model().Layout().CellCount()));
    for (const auto& modification : ship.Model().Modifications)
        lines.insert(Line(owner, "modification", modification.Serialize()));
    AddParts(lines, owner, ship.Components);
    for (const auto& [side, satellite] :
         {std::pair("left", ship.FirstSatellite()), {"right", ship.SecondSatellite()}}) {
        if (!satellite) continue;
        lines.insert(Line(owner, side, "satellite", satellite->Information().Id.Value));
        AddParts(lines, owner + side, satellite->Components);
    }
}

void AddFleet(Lines& lines, const Player::PlayerFleet& fleet) {
    for (const auto& ship : fleet.Ships) AddShip(lines, Line("ship", fleet.Ships.IndexOf(ship)), *ship);
    for (int slot = 0; slot < fleet.ActiveShipGroup.Count(); ++slot)
        if (const auto ship = fleet.ActiveShipGroup[slot])
            lines.insert(Line("hangar slot", slot, "ship", fleet.Ships.IndexOf(ship)));
    lines.insert(Line("explorer", fleet.Ships.IndexOf(fleet.ExplorationShip())));
}

void AddGoods(Lines& lines, const Player::PlayerResources& resources, const Player::PlayerInventory& hold) {
    lines.insert(Line("credits", resources.Money().Amount(), "stars", resources.Stars().Amount(), "tokens",
                      resources.Tokens(), "fuel", resources.Fuel()));
    for (const auto id : resources.Resources()) // Snowflakes keep their entry when the last one is spent.
        if (const int count = resources.GetResource(id)) lines.insert(Line("item", id.Value, count));
    for (const auto& [part, count] : hold.Components) lines.insert(Line("spare part", part.SerializeToInt64(), count));
    for (const auto& [satellite, count] : hold.Satellites)
        lines.insert(Line("spare satellite", satellite->Id.Value, count));
}

void AddKnowledge(Lines& lines, TestPlayer& player) {
    const auto& skills = player.Get<Player::PlayerSkills>();
    lines.insert(Line("experience", skills.Experience().ToString(), "points", skills.AvailablePoints()));
    for (const auto& node : player.Get<Player::Skills>().All())
        if (skills.HasSkill(node.Id)) lines.insert(Line("skill", node.Id));

    const auto& database = player.Get<GameDatabase::Database>();
    const auto& research = player.Get<Player::Research>();
    for (const auto* faction : database.FactionsWithEmpty())
        lines.insert(Line("research points of faction", faction->Id.Value, research.GetAvailablePoints(*faction)));
    for (const auto* record : database.All<GameDatabase::Technology>())
        if (research.IsTechResearched(*research.Technologies().Get(record->Id)))
            lines.insert(Line("technology", record->Id.Value));
}

void AddStars(Lines& lines, TestPlayer& player) {
    lines.insert(Line("at star", player.Get<Player::MotherShip>().Position()));
    for (const auto& star : StarsAround(player, 4)) {
        const auto& region = star.Region();
        lines.insert(Line("star", star.Id(), "visited", star.IsVisited(), "bookmark", star.Bookmark(), "faction",
                          region.Faction().Id.Value, "captured", region.IsCaptured(), "defence",
                          region.BaseDefensePower(), "reputation", region.PlayerReputation()));
    }
}

} // namespace

std::string DescribeGame(TestPlayer& player) {
    Lines lines;
    AddFleet(lines, player.Get<Player::PlayerFleet>());
    AddGoods(lines, player.Get<Player::PlayerResources>(), player.Get<Player::PlayerInventory>());
    AddKnowledge(lines, player);
    AddStars(lines, player);

    std::string text;
    for (const auto& line : lines) text += line + "\n";
    return text;
}

std::vector<std::string> DescribeQuests(TestPlayer& player) {
    std::vector<std::string> lines;
    for (const auto& quest : player.Get<Quests::QuestManager>().Quests())
        if (!quest->IsTemporary() && !IsFinished(quest->Status()))
            lines.push_back(Line("quest", quest->Id(), "star", quest->StarId(), "node", quest->ActiveNodeId()));
    return lines;
}
