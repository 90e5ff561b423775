#include "screens/skills/SkillGraphView.h"

#include "common/math/Geometry.h"
#include "gui/UiTheme.h"
#include "screens/skills/SkillTreeNode.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"

#include <algorithm>
#include <cmath>

using Player::SkillInfo;
using Player::Skills;

namespace Screens {

namespace {

constexpr Common::Vector2 Margin{540, 180}; // It lets the outermost nodes be moved clear of the title and the panel.
constexpr float RootRadius = 60;
constexpr float MajorRadius = 43;
constexpr float MinorRadius = 34;
constexpr float BranchNameGap = 16;
constexpr float LockedLineOpacity = 0.3f;
constexpr float OpenLineOpacity = 0.45f; // of a line that leads on to a skill that is not learnt yet

float RadiusOf(const SkillInfo& skill) {
    if (skill.Id == Skills::RootId) return RootRadius;
    return skill.Multiplier > 1 || skill.Neighbours.size() < 2 ? MajorRadius : MinorRadius;
}

} // namespace

SkillGraphView::SkillGraphView(Form& form, std::string_view name, Engine::Context& context)
    : Widget(form, name),
      _skills(context),
      _playerSkills(context) {
    _group.OnChanged = [this](int) { OnSelectionChanged(); };
}

void SkillGraphView::Build(const GameDatabase::SkillSettings& settings) {
    for (const auto& skill : _skills.All()) {
        if (!Player::IsEnabled(skill.Type, settings)) continue;
        const bool isRoot = skill.Id == Skills::RootId;
        const auto icon =
            isRoot ? Common::SpriteId{"mothership", Common::SpriteId::Type::Ship} : Player::SkillIcon(skill.Type);
        auto& node = _group.Add<SkillTreeNode>(Resources().GetSprite(icon), RadiusOf(skill), isRoot);
        node.SetName("Skill" + std::to_string(skill.Id));
        node.SetAnchor(Engine::Anchor::At({0.5f, 0.5f}, skill.Position));
        for (const int neighbour : skill.Neighbours)
            if (_nodes.contains(neighbour)) _lines.emplace_back(neighbour, skill.Id);
        _nodes[skill.Id] = &node;
        _halfSize = {std::max(_halfSize.X, std::abs(skill.Position.X) + Margin.X),
                     std::max(_halfSize.Y, std::abs(skill.Position.Y) + Margin.Y)};
    }
    SetWidth(2 * _halfSize.X);
    SetHeight(2 * _halfSize.Y);
    ShowBranchNames();
}

// Each stands beside the first skill of its branch, or above it where the branch itself goes to the side.
void SkillGraphView::ShowBranchNames() {
    std::vector<const SkillInfo*> firstSkills;
    for (const auto& skill : _skills.All())
        if (!skill.Branch.empty() && _nodes.contains(skill.Id)) firstSkills.push_back(&skill);
    _branchNames.Show(firstSkills, [this](BranchRow& row, const SkillInfo* skill) {
        const float radius = RadiusOf(*skill), distance = radius + BranchNameGap;
        const bool isAbove = skill->Position.Y == 0, isLeft = skill->Position.X < 0;
        const float side = isLeft ? -1 : 1;
        const auto way = isAbove ? Common::Vector2{side * radius, distance} : Common::Vector2{side * distance, 0};
        row.Name.Set(Texts().GetString(skill->Branch));
        row.SetPivot({isLeft ? 1.0f : 0.0f, isAbove ? 0.0f : 0.5f});
        row.SetAnchor(Engine::Anchor::At({0.5f, 0.5f}, skill->Position + way));
    });
}

void SkillGraphView::Refresh() {
    _connected.clear();
    Connect(Skills::RootId);

    using enum SkillTreeNode::State;
    for (const auto& [id, node] : _nodes)
        node->SetState(_playerSkills.HasSkill(id) ? Learnt : IsConnected(id) ? Reachable : Locked, Theme());
    _lineRows.Show(_lines, [this](LineRow& row, const auto& ends) { ShowLine(row.Line, ends.first, ends.second); });
}

const SkillInfo* SkillGraphView::Selected() const {
    const auto found = std::ranges::find_if(_nodes, [](const auto& entry) { return entry.second->IsOn(); });
    return found == _nodes.end() ? nullptr : &_skills[found->first];
}

void SkillGraphView::Connect(int id) {
    if (!_connected.insert(id).second || !_playerSkills.HasSkill(id)) return;
    for (const int neighbour : _skills[id].Neighbours) Connect(neighbour);
}

void SkillGraphView::ShowLine(Engine::Link& line, int first, int second) const {
    const auto from = _halfSize + _skills[first].Position, to = _halfSize + _skills[second].Position;
    const auto direction = Common::Normalized(to - from);
    line.SetPoints(from + direction * _nodes.at(first)->Radius(), to - direction * _nodes.at(second)->Radius());

    const bool hasFirst = _playerSkills.HasSkill(first), hasSecond = _playerSkills.HasSkill(second);
    const bool leadsOn = (hasFirst && IsConnected(first)) || (hasSecond && IsConnected(second));
    if (hasFirst && hasSecond)
        line.SetTint(Theme().GetColor("HeaderText"));
    else if (leadsOn)
        line.SetTint(Theme().GetColor("HeaderText").WithAlpha(OpenLineOpacity));
    else
        line.SetTint(Theme().GetColor("Window").WithAlpha(LockedLineOpacity));
}

} // namespace Screens
