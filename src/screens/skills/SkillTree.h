#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"
#include "gui/widgets/PricePanel.h"
#include "gui/windows/Screen.h"
#include "screens/skills/SkillGraphView.h"

namespace Game {
class GuiHelper;
}
namespace GameDatabase {
class Database;
}
namespace Player {
class PlayerResources;
}
namespace Services {
class SoundPlayer;
}
namespace Session {
class SessionData;
}

namespace Screens {

// The screen on which the commander spends skill points, or takes them all back.
class SkillTree : public Gui::Screen {
public:
    explicit SkillTree(Engine::Context& context);

protected:
    void Created() override;

private:
    void Refresh();
    void ShowSelectedSkill();
    void Unlock();
    void ResetSkills();
    Common::Price ResetPrice() const; // The first reset is free.

    const GameDatabase::Database& _database;
    const Session::SessionData& _session;
    const Services::Localization& _localization;
    Services::ResourceLocator& _resources;
    Services::SoundPlayer& _sounds;
    const Game::GuiHelper& _guiHelper;
    Player::PlayerSkills& _playerSkills;
    Player::PlayerResources& _playerResources;

    Engine::ZoomView _view{*this, "View"};
    SkillGraphView _graph;
    Button _exit{*this, "Exit"};
    Text _pointsLeft{*this, "PointsLeft"};
    Picture _icon{*this, "SkillIcon"};
    Text _name{*this, "NameText"};
    Text _description{*this, "DescriptionText"};
    Button _unlock{*this, "UnlockButton"};
    Engine::Row _lockedPanel{*this, "LockedPanel"};
    Text _lockedReason{*this, "LockedReason"};
    Engine::Row _unlockedPanel{*this, "UnlockedPanel"};
    Button _reset{*this, "ResetButton"};
    Gui::PricePanel _resetPrice{*this, "ResetPrice"};

    Common::Subscription _escapePressed;
};

} // namespace Screens
