#include "main/Program.h"

#include "combat/ai/AiSignals.h"
#include "gui/Interface.h"
#include "gui/keys/KeyNavigator.h"
#include "gui/keys/PadPointer.h"
#include "gui/LastDevice.h"
#include "gui/windows/GuiManager.h"
#include "services/GameInfo.h"
#include "services/scenes/SceneManager.h"
#include "session/SessionData.h"
#include "world/arena/ArenaServices.h"
#include "world/game/DatabaseMusicPlaylist.h"
#include "world/game/messages/DebugConsoleLogger.h"
#include "world/game/messages/MessageSignals.h"
#include "world/game/messages/NotificationManager.h"
#include "world/game/saves/GameDataManager.h"
#include "world/game/time/WebTimeSource.h"
#include "world/quests/loot/DatabaseCodesProcessor.h"
#include "world/SignalsTranslator.h"
#include "world/starmap/MapSignals.h"
#include "world/states/CampaignSignals.h"
#include "world/states/GameStates.h"
#include "world/WorldServices.h"

namespace Main {

void AddGame(Engine::Context& context) {
    context.Add<Game::GameStateChangedSignal>();
    context.Add<Game::QuitSignal>();
    context.Add<Game::ExitSignal>();
    context.Add<Game::ReloadUiSignal>();
    context.Add<Game::OpenGameSettingsSignal>();
    context.Add<Game::OpenShipEditorSignal>();
    context.Add<Game::StartGameSignal>();
    context.Add<Game::ConfigureControlsSignal>();
    context.Add<Game::StartTravelSignal>();
    context.Add<Game::RetreatSignal>();
    context.Add<Game::StartExplorationSignal>();
    context.Add<Game::OpenSkillTreeSignal>();
    context.Add<Game::OpenShopSignal>();
    context.Add<Game::OpenWorkshopSignal>();
    context.Add<Game::OpenShipyardSignal>();
    context.Add<Game::OpenStarloreSignal>();
    context.Add<Game::ShowMessageSignal>();
    context.Add<Game::ShowDebugMessageSignal>();
    context.Add<Combat::CeasefireSignal>();
    context.Add<Combat::PlayerInputSignal>();

    Session::AddSession(context);
    if (!context.Find<Game::TimeSource>()) context.Add<Game::WebTimeSource, Game::TimeSource>();
    Game::AddWorld(context);
    Game::AddArena(context, Services::DataFolder() / "arena.json");
    context.Add<Game::SignalsTranslator>();
    context.Add<Game::GameDataManager>();
    context.Add<Game::DatabaseCodesProcessor>();
    context.Add<Game::NotificationManager>();
    context.Add<Game::DebugConsoleLogger>();
    context.Add<Game::DatabaseMusicPlaylist>();
    context.Add<Game::GameStateFactory>();
    context.Add<Game::StateMachine>();
    context.Add<Gui::LastDevice>();
    context.Add<Services::SceneManager>();
    context.Add<Gui::PadPointer>(); // so that the controls see its moves in the same frame
    context.Add<Gui::Interface>();  // its controls are drawn over the world
    context.Add<Gui::GuiManager>(); // escape ends a text that is being written before it closes a window
    context.Add<Gui::KeyNavigator>();
}

} // namespace Main
