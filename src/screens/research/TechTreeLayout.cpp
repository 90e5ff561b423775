#include "screens/research/TechTreeLayout.h"

#include "common/Trace.h"
#include "database/records/Technologies.h"
#include "world/player/research/TechnologyList.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <unordered_map>

using Common::Vector2;
using Player::Technology;

namespace Screens {

namespace {

constexpr int MaxLevels = 1000;
constexpr int Passes = 10;
constexpr int BoldPasses = 5;      // In these a slot also passes a neighbour that is pulled harder than itself.
constexpr float RowFalloff = 0.4f; // how much weaker a link pulls for each row that it spans

struct Node {
    const Player::Technology* Technology = nullptr;
    int X = 0;
    int Y = 0;
    std::vector<const Node*> Linked; // its requirements, and what requires it
};
using Row = std::vector<Node*>; // An empty slot is null.

std::deque<Node> GetTechByLevel(std::vector<const Technology*> candidates) {
    std::deque<Node> nodes;
    std::unordered_map<const Technology*, Node*> placed;
    for (int level = 0; level < MaxLevels && !candidates.empty(); ++level) {
        const auto isAbove = [&](const Technology* requirement) {
            const auto found = placed.find(requirement);
            return found != placed.end() && found->second->Y < level;
        };
        int count = 0;
        for (const auto* technology : candidates)
            if (std::ranges::all_of(technology->Requirements, isAbove))
                placed[technology] = &nodes.emplace_back(Node{technology, count++, level, {}});
        if (count == 0) break;
        std::erase_if(candidates, [&](const Technology* technology) { return placed.contains(technology); });
    }
    if (!candidates.empty()) Common::Trace::LogError("BuildTechTree: bad tech data");

    for (auto& node : nodes) {
        for (const auto* requirement : node.Technology->Requirements) {
            node.Linked.push_back(placed[requirement]);
            placed[requirement]->Linked.push_back(&node);
        }
    }
    return nodes;
}

// How hard the node's links would pull it to the right if it stood `shift` slots further on. Odd rows are indented by
// half a slot, so distances count in halves.
float Pull(const Node& node, int shift) {
    float pull = 0;
    for (const auto* other : node.Linked) {
        const int distance = (2 * other->X + other->Y % 2) - (2 * (node.X + shift) + node.Y % 2);
        pull += float(distance) / (1 + RowFalloff * float(std::abs(node.Y - other->Y)));
    }
    return pull;
}

// A node is pushed only if one step lessens the pull.
float Force(const Node* node) {
    if (!node) return 0;
    const float pull = Pull(*node, 0);
    return pull > 0 ? std::max(0.f, pull - std::abs(Pull(*node, 1))) : std::min(0.f, pull + std::abs(Pull(*node, -1)));
}

void Sweep(Row& row, bool isBold) {
    const auto tryExchange = [&](std::size_t left) {
        if (!isBold && Force(row[left]) <= Force(row[left + 1])) return;
        std::swap(row[left], row[left + 1]);
        for (const auto x : {left, left + 1})
            if (row[x]) row[x]->X = int(x);
    };
    for (std::size_t x = 0; x + 1 < row.size(); ++x)
        if (Force(row[x]) > 0) tryExchange(x);
    for (std::size_t x = row.size() - 1; x > 0; --x)
        if (Force(row[x]) < 0) tryExchange(x - 1);
}

void SortTree(std::deque<Node>& nodes) {
    std::vector<Row> rows;
    std::size_t width = 0;
    for (auto& node : nodes) {
        if (node.X == 0) rows.emplace_back();
        rows.back().push_back(&node);
        width = std::max(width, rows.back().size());
    }
    for (auto& row : rows) row.resize(width);
    for (int pass = 0; pass < Passes; ++pass)
        for (auto& row : rows) Sweep(row, pass < BoldPasses);
}

} // namespace

std::vector<TechPlace> LayOutTechTree(const Player::TechnologyList& technologies, const GameDatabase::Faction& faction,
                                      Vector2 slotSize) {
    const auto candidates =
        technologies.OfFaction(faction).Where([](const Technology& technology) { return !technology.Special; });
    auto nodes = GetTechByLevel({candidates.begin(), candidates.end()});
    SortTree(nodes);

    std::vector<TechPlace> places;
    for (const auto& node : nodes) {
        const Vector2 slot{float(node.X) + float(node.Y % 2 + 1) / 2, float(node.Y) + 0.5f};
        places.push_back({node.Technology, {slot.X * slotSize.X, slot.Y * slotSize.Y}});
    }
    return places;
}

} // namespace Screens
