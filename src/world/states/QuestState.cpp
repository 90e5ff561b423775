#include "world/states/QuestState.h"

#include "world/player/MotherShip.h"
#include "world/quests/UserInteraction.h"

using GameDatabase::RequiredViewMode;
using Player::ViewMode;

namespace Game {
namespace {

Gui::WindowArgs Prepare(Player::MotherShip& motherShip, const Quests::UserInteraction& interaction) {
    switch (interaction.RequiredView) {
    case RequiredViewMode::GalaxyMap: motherShip.SetViewMode(ViewMode::GalaxyMap); break;
    case RequiredViewMode::StarMap: motherShip.SetViewMode(ViewMode::StarMap); break;
    case RequiredViewMode::StarSystem: motherShip.SetViewMode(ViewMode::StarSystem); break;
    default: break;
    }
    return Gui::WindowArgs(interaction);
}

} // namespace

QuestState::QuestState(Engine::Context& context, const Quests::UserInteraction& interaction)
    : WindowState(context, {.Type = StateType::Quest,
                            .Scenes = {Services::GameScene::StarMap},
                            .Window = interaction.WindowName(),
                            .Prepare = [&motherShip = context.Get<Player::MotherShip>(), interaction] {
                                return Prepare(motherShip, interaction);
                            }}) {}

} // namespace Game
