#pragma once

#include "common/containers/Sequences.h"
#include "world/player/skills/Skills.h"

#include <vector>

namespace Player {

// These change one end of a line of the skill graph.
inline void AddLink(SkillInfo& node, int neighbour) {
    Common::AddIfNotExists(node.Neighbours, neighbour);
}

inline void RemoveLink(SkillInfo& node, int neighbour) {
    std::erase(node.Neighbours, neighbour);
}

inline void ClearLinks(SkillInfo& node) {
    node.Neighbours.clear();
}

// Drops the lines to nodes that the graph lacks.
inline void ValidateLinks(SkillInfo& node, const Skills& graph) {
    std::erase_if(node.Neighbours, [&](int neighbour) { return graph[neighbour].IsEmpty(); });
}

} // namespace Player
