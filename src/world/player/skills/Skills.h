#pragma once

#include "common/math/Vector2.h"
#include "engine/Context.h"
#include "world/player/skills/SkillType.h"

#include <unordered_map>
#include <vector>

namespace GameDatabase {
class Database;
}
namespace Session {
class SessionData;
}

namespace Player {

class Skills;

// A node of the skill graph.
struct SkillInfo {
    int Id = -1; // Saved games hold it, so a node's id never changes.
    SkillType Type = SkillType::Undefined;
    int Multiplier = 0;          // how many levels of its type it adds
    std::string Branch;          // the text key of the branch that begins here, or empty
    Common::Vector2 Position;    // in units of the screen, from the root; y points up
    std::vector<int> Neighbours; // The file names each line once, and here both of its ends have it.

    bool IsEmpty() const { return Id < 0; }

    // These change only this end of a line.
    void AddLink(int neighbour);
    void RemoveLink(int neighbour) { std::erase(Neighbours, neighbour); }
    void ClearLinks() { Neighbours.clear(); }
    void ValidateLinks(const Skills& graph); // It drops the lines to nodes that the graph lacks.
};

// The skill graph, as `assets/skills.json` has it. What the player has learnt of it is in `PlayerSkills`.
class Skills : public Engine::Service {
public:
    static constexpr auto AssetPath = "skills";
    static constexpr int RootId = 0;

    explicit Skills(Engine::Context& context);

    const SkillInfo& operator[](int id) const; // an empty node when there is none
    const std::vector<SkillInfo>& All() const { return _nodes; }
    int TotalSkills() const; // the nodes that cost a point

    // Whether nodes of the type count as learnt without being bought: the root, and conditions that are met.
    bool IsFree(SkillType type) const;

private:
    void Read(const std::string& text);
    bool HasBeatenAllEnemies() const;
    bool HasShipOfMaxLevel() const;

    const GameDatabase::Database& _database;
    const Session::SessionData& _session;
    std::vector<SkillInfo> _nodes;
    std::unordered_map<int, std::size_t> _indexById;
};

} // namespace Player
