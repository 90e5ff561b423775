#pragma once

#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "gui/windows/Screen.h"

namespace Player {
class PlayerSkills;
}

namespace Screens {

// The button on the star map that opens the skill tree. It shows the unspent points and the way to the next level.
class PlayerPanel : public Gui::Screen {
public:
    explicit PlayerPanel(Engine::Context& context);

protected:
    void Enabled() override { Refresh(); }

private:
    void Refresh();

    const Player::PlayerSkills& _playerSkills;

    Button _button{*this, "SkillsButton"};
    Text _points{*this, "SkillPoints"};
    Engine::ProgressBar _experience{*this, "Experience"};

    Common::Subscription _gainedExperience;
};

} // namespace Screens
