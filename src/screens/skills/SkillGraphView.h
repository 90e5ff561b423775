#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Link.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"

#include <map>
#include <set>

namespace GameDatabase {
struct SkillSettings;
}
namespace Player {
class PlayerSkills;
class Skills;
struct SkillInfo;
} // namespace Player

namespace Screens {

class SkillTreeNode;

// The nodes of the skill graph and the lines between them. The root stands in its middle.
class SkillGraphView : public Gui::Widget {
public:
    SkillGraphView(Form& form, std::string_view name, Engine::Context& context);

    std::function<void()> OnSelectionChanged;

    void Build(const GameDatabase::SkillSettings& settings); // once; it leaves out the skills that a mod has disabled
    void Refresh();

    const Player::SkillInfo* Selected() const;
    void ClearSelection() { _group.SetSilently(-1); }
    // Whether a path of learnt skills leads from the root to the node. Only such a node can be unlocked.
    bool IsConnected(int id) const { return _connected.contains(id); }

private:
    struct LineRow : Form {
        Engine::StraightLink Line{*this, "Line"};
    };
    struct BranchRow : Form {
        Engine::Text Name{*this, "Name"};
    };

    void ShowBranchNames();
    void Connect(int id);
    void ShowLine(Engine::Link& line, int first, int second) const;

    const Player::Skills& _skills;
    const Player::PlayerSkills& _playerSkills;

    Engine::List<LineRow, Control> _lineRows{*this, "Lines"};
    Engine::List<BranchRow, Control> _branchNames{*this, "BranchNames"};
    Engine::ToggleGroup _group{*this, "Nodes"};

    std::map<int, SkillTreeNode*> _nodes;
    std::vector<std::pair<int, int>> _lines;
    std::set<int> _connected;
    Common::Vector2 _halfSize;
};

} // namespace Screens
