#include "world/player/skills/Skills.h"

#include "common/containers/Sequences.h"
#include "constructor/ship/Experience.h"
#include "database/Database.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "engine/platform/Files.h"
#include "session/SessionData.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

using GameDatabase::Faction;
using GameDatabase::SkillSettings;

namespace Player {

void SkillInfo::AddLink(int neighbour) {
    Common::AddIfNotExists(Neighbours, neighbour);
}

void SkillInfo::ValidateLinks(const Skills& graph) {
    std::erase_if(Neighbours, [&](int neighbour) { return graph[neighbour].IsEmpty(); });
}

Skills::Skills(Engine::Context& context) : _database(context), _session(context) {
    if (const auto text = context.Get<Engine::Assets>().Read(AssetPath)) Read(*text);
}

void Skills::Read(const std::string& text) {
    const auto file = nlohmann::json::parse(text);
    std::vector<std::pair<int, int>> lines;
    for (const auto& node : file.at("Skills")) {
        const int id = node.at("Id");
        if (!_indexById.emplace(id, _nodes.size()).second)
            throw std::invalid_argument("Two skills have the id " + std::to_string(id));
        _nodes.push_back({.Id = id,
                          .Type = SkillType{node.value("Type", 0)},
                          .Multiplier = node.value("Multilpler", 0),
                          .Branch = node.value("Branch", ""),
                          .Position = {node.value("X", 0.0f), node.value("Y", 0.0f)}});
        for (const int neighbour : node.value("Neighbours", std::vector<int>())) lines.emplace_back(id, neighbour);
    }
    for (const auto& [first, second] : lines) {
        _nodes[_indexById.at(first)].AddLink(second);
        _nodes[_indexById.at(second)].AddLink(first);
    }
}

const SkillInfo& Skills::operator[](int id) const {
    static const SkillInfo empty;
    const auto found = _indexById.find(id);
    return found == _indexById.end() ? empty : _nodes[found->second];
}

int Skills::TotalSkills() const {
    return static_cast<int>(std::ranges::count_if(_nodes, IsCommonSkill, &SkillInfo::Type));
}

bool Skills::IsFree(SkillType type) const {
    switch (type) {
    case SkillType::Undefined: return true;
    case SkillType::RequirementBeatAllEnemies: return HasBeatenAllEnemies();
    case SkillType::RequirementMaxLevel: return HasShipOfMaxLevel();
    default: return false;
    }
}

bool Skills::HasBeatenAllEnemies() const {
    const auto isBeaten = [&](const Faction* faction) { return _session->Regions.HasTakenBaseFrom(faction->Id); };

    const auto& listed = _database.Settings<SkillSettings>().BeatAllEnemiesFactionList;
    if (!listed.empty()) return std::ranges::all_of(listed, isBeaten);
    return std::ranges::all_of(_database.All<Faction>(),
                               [&](const Faction* faction) { return faction->NoTerritories || isBeaten(faction); });
}

bool Skills::HasShipOfMaxLevel() const {
    const auto needed = Constructor::Experience::LevelToExp(_database.Settings<SkillSettings>().MaxPlayerShipsLevel);
    return _session->Fleet.Ships().FindIndex([=](const auto& ship) { return ship.Experience >= needed; }) >= 0;
}

} // namespace Player
