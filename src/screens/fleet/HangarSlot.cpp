#include "screens/fleet/HangarSlot.h"

#include "constructor/ship/CommonShip.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"

#include <algorithm>

namespace Screens {

bool HangarSlot::Accepts(const Constructor::CommonShip& ship) const {
    return Size && ship.Model().SizeClass() <= *Size;
}

std::vector<HangarSlot> GetHangarSlots(const Player::Skills& graph, const Player::PlayerSkills& skills) {
    using enum GameDatabase::SizeClass;
    std::vector<HangarSlot> slots;
    for (const auto size : {Titan, Battleship, Cruiser, Destroyer, Frigate})
        for (int i = 0; i < skills.HangarSlotsOfSize(size); ++i) slots.push_back({size});

    for (const auto& node : graph.All())
        if (node.Type == Player::SkillType::HangarSlot1 && !skills.HasSkill(node.Id))
            slots.insert(slots.end(), static_cast<std::size_t>(std::max(node.Multiplier, 0)), HangarSlot());
    return slots;
}

} // namespace Screens
