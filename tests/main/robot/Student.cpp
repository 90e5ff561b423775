#include "main/robot/Student.h"

#include "constructor/ship/CommonShip.h"
#include "engine/Context.h"
#include "main/robot/Report.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"

#include <algorithm>
#include <optional>
#include <set>
#include <vector>

namespace Robot {
namespace {

using enum Player::SkillType;
using Wish = std::set<Player::SkillType>;

const Wish Berths{HangarSlot1, HangarSlot2, HangarSlot3, HangarSlot4, HangarSlot5};
const Wish Wishes[] = {
    Berths,
    {ShipAttack},
    {ShipDefense, ShieldStrength, HeatDefense, EnergyDefense, KineticDefense},
};

// The node to learn next on the shortest way to one that is wished for.
std::optional<int> NextNode(const Wish& wish, const Player::Skills& graph, const Player::PlayerSkills& skills) {
    struct Way {
        int First, Last;
    };
    std::vector<Way> ways;
    std::set<int> seen;
    const auto extend = [&](int from, std::optional<int> first) {
        for (const int next : graph[from].Neighbours)
            if (skills.CanAdd(next) && seen.insert(next).second) ways.push_back({first.value_or(next), next});
    };
    for (const auto& node : graph.All())
        if (skills.HasSkill(node.Id)) extend(node.Id, std::nullopt);
    for (std::size_t i = 0; i < ways.size(); ++i) {
        const auto way = ways[i];
        if (wish.contains(graph[way.Last].Type)) return way.First;
        extend(way.Last, way.First);
    }
    return std::nullopt;
}

} // namespace

void Student::Learn() {
    auto& skills = _game.Get<Player::PlayerSkills>();
    for (std::size_t turn = skills.PointsSpent(), vain = 0; vain < std::size(Wishes); ++turn) {
        const auto& wish = vain == 0 && LacksBerth() ? Berths : Wishes[turn % std::size(Wishes)];
        const auto node = NextNode(wish, _game.Get<Player::Skills>(), skills);
        vain = node && skills.TryAdd(*node) ? 0 : vain + 1;
    }
    _report.Skills = skills.PointsSpent();
}

// It wants a berth for a cruiser from the start, and a larger one as soon as it owns a ship for it.
bool Student::LacksBerth() const {
    auto largest = GameDatabase::SizeClass::Cruiser;
    for (const auto& ship : _game.Get<Player::PlayerFleet>().Ships)
        largest = std::max(largest, ship->Model().SizeClass());
    return _game.Get<Player::PlayerSkills>().HangarSlotsThatFit(largest) == 0;
}

void Student::Research() {
    auto& research = _game.Get<Player::Research>();
    const auto available = research.GetAvailableTechs().NotHidden();
    std::vector<const Player::Technology*> technologies(available.begin(), available.end());
    std::ranges::stable_sort(technologies, {}, &Player::Technology::Price);
    for (const auto* technology : technologies) _report.Technologies += research.ResearchTech(*technology);
}

} // namespace Robot
