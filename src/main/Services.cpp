#include "main/Program.h"

#include "database/Database.h"
#include "engine/FileDialog.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/KeyValueStore.h"
#include "engine/Sound.h"
#include "gui/GuiManager.h"
#include "gui/Interface.h"
#include "services/Account.h"
#include "services/Advertisements.h"
#include "services/Application.h"
#include "services/ArenaRequests.h"
#include "services/CloudStorage.h"
#include "services/GameSettings.h"
#include "services/InputActions.h"
#include "services/LanguageFonts.h"
#include "services/Localization.h"
#include "services/Messenger.h"
#include "services/MusicPlayer.h"
#include "services/ResourceLocator.h"
#include "services/SavegameExporter.h"
#include "services/SaveStorage.h"
#include "services/SceneManager.h"
#include "services/SoundPlayer.h"

using namespace Services;

namespace Main {
namespace {

// What stands in files of this device. The games of mods lie beside them: `ModFileName` keeps these names free.
struct DeviceFiles {
    const std::filesystem::path Data = Engine::DataFolder();
    Engine::Assets Assets{Engine::Assets::FindFolder()};
    Engine::KeyValueStore Settings{Data / "settings.json"};
    DesktopSaveFolder SaveFolder{Data};
    SaveStorage Saves{SaveFolder};
    FolderSavedGames SavedGames{Data / "Saved games"};
};

} // namespace

void AddServices(Engine::Context& context) {
    context.Add<DeviceFiles>();
    auto& files = context.Get<DeviceFiles>();
    context.Refer(files.Assets);
    context.Refer(files.Settings);
    context.Refer(files.Saves);
    context.Refer<FolderSavedGames, SavedGamesService>(files.SavedGames);

    context.Add<SceneBeforeUnloadSignal>();
    context.Add<SceneLoadedSignal>();
    context.Add<SceneManagerStateChangedSignal>();
    context.Add<GamePausedSignal>();
    context.Add<AppActivatedSignal>();
    context.Add<LocalizationChangedSignal>();
    context.Add<KeyBindingsChangedSignal>();
    context.Add<MouseEnabledSignal>();
    context.Add<AccountStatusChangedSignal>();
    context.Add<CloudStorageStatusChangedSignal>();
    context.Add<CloudSavedGamesReceivedSignal>();
    context.Add<CloudSavingCompletedSignal>();
    context.Add<CloudLoadingCompletedSignal>();
    context.Add<CloudOperationFailedSignal>();
    context.Add<AdStatusChangedSignal>();
    context.Add<RewardedVideoCompletedSignal>();
    context.Add<Gui::WindowOpenedSignal>();
    context.Add<Gui::WindowClosedSignal>();
    context.Add<Gui::EscapeKeyPressedSignal>();

    context.Add<Engine::SoundCard>();
    context.Add<Engine::Http>();
    context.Add<Engine::FileDialog>();
    context.Add<GameSettings>();
    context.Add<Application>();
    context.Add<GameDatabase::Database, ContentSource>();
    context.Add<ResourceLocator>();
    context.Add<Localization>();
    context.Add<LanguageFonts>();
    context.Add<SoundPlayer>();
    context.Add<PackagedPlaylist>();
    context.Add<MusicPlayer>();
    context.Add<Account>();
    context.Add<CloudStorage>();
    context.Add<SavegameExporter>();
    context.Add<NoAdService, AdService>();
    context.Add<Advertisements>();
    context.Add<ArenaRequests>();
    context.Add<MessengerContext>();
}

} // namespace Main
