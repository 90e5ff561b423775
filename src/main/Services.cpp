#include "main/Program.h"

#include "database/Database.h"
#include "engine/audio/Sound.h"
#include "engine/platform/FileDialog.h"
#include "engine/platform/Files.h"
#include "engine/platform/Http.h"
#include "engine/platform/KeyValueStore.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "services/Application.h"
#include "services/audio/MusicPlayer.h"
#include "services/audio/SoundPlayer.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/InputActions.h"
#include "services/Notices.h"
#include "services/online/Account.h"
#include "services/online/Advertisements.h"
#include "services/online/ArenaRequests.h"
#include "services/online/RateGameService.h"
#include "services/ResourceLocator.h"
#include "services/saves/CloudStorage.h"
#include "services/saves/SavegameExporter.h"
#include "services/saves/SaveStorage.h"
#include "services/scenes/LoadingProgressSignal.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/SceneManager.h"
#include "services/text/LanguageFonts.h"
#include "services/text/Localization.h"

using namespace Services;

namespace Main {
namespace {

// What stands in files of this device. The games of mods lie beside them: `ModFileName` keeps these names free.
struct DeviceFiles {
    DeviceFiles() {
        if (!Engine::UserFolder(GameName)) PlayerNotices.Tell("$NoUserFolder", {Data.string()});
    }

    const std::filesystem::path Data = Services::DataFolder();
    Engine::Assets Assets{Engine::Assets::FindFolder("meridian")};
    Engine::KeyValueStore Settings{Data / "settings.json"};
    DesktopSaveFolder SaveFolder{Data};
    SaveStorage Saves{SaveFolder};
    FolderSavedGames SavedGames{Data / "Saved games"};
    Notices PlayerNotices;
};

// The game's own records and the player's mods.
struct InstalledDatabase : Engine::Service, GameDatabase::Database {
    explicit InstalledDatabase(Engine::Context& context) : InstalledDatabase(context.Get<Engine::Assets>().Folder()) {}
    explicit InstalledDatabase(const std::filesystem::path& assets)
        : Database(std::make_unique<GameDatabase::BuiltInSource>(assets / "Database"), DataFolder() / "Mods",
                   assets / "DatabaseMigration" / "v1.3") {}
};

} // namespace

void AddServices(Engine::Context& context) {
    context.Add<DeviceFiles>();
    auto& files = context.Get<DeviceFiles>();
    context.Refer(files.Assets);
    context.Refer(files.Settings);
    context.Refer(files.Saves);
    context.Refer(files.PlayerNotices);
    if (const auto& damaged = files.Settings.DamagedFile(); !damaged.empty())
        files.PlayerNotices.Tell("$SettingsDamaged", {damaged.string()});
    context.Refer<FolderSavedGames, SavedGamesService>(files.SavedGames);

    context.Add<SceneBeforeUnloadSignal>();
    context.Add<SceneLoadedSignal>();
    context.Add<ScenesChangedSignal>();
    context.Add<SceneManagerStateChangedSignal>();
    context.Add<LoadingProgressSignal>();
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
    context.Add<InstalledDatabase, GameDatabase::Database, ContentSource>();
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
    context.Add<RateGameService>();
    context.Add<MessengerContext>();
}

} // namespace Main
