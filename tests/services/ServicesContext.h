#pragma once

#include "engine/audio/Sound.h"
#include "engine/MainThreadQueue.h"
#include "engine/platform/Files.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/Time.h"
#include "services/Application.h"
#include "services/GameSettings.h"
#include "services/online/Account.h"
#include "services/scenes/SceneManager.h"
#include "services/TestContent.h"
#include "services/text/Localization.h"
#include "support/ProjectFolder.h"
#include "support/TemporaryFolder.h"

// The services that most others stand on, over a folder of their own.
struct ServicesContext : Engine::Context {
    ServicesContext() {
        Refer(Clock);
        Refer(Queue);
        Refer(Store);
        Refer(Assets);
        Add<Engine::SoundCard>();
        Add<Services::GamePausedSignal>();
        Add<Services::AppActivatedSignal>();
        Add<Services::SceneBeforeUnloadSignal>();
        Add<Services::ScenesChangedSignal>();
        Add<Services::LocalizationChangedSignal>();
        Add<Services::AccountStatusChangedSignal>();
        Add<TestContent, Services::ContentSource>();
        Add<Services::GameSettings>();
        Add<Services::Application>();
        Add<Services::Localization>();
        Add<Services::Account>();
    }

    TemporaryFolder Folder;
    Engine::Time Clock;
    Engine::MainThreadQueue Queue;
    Engine::KeyValueStore Store{Folder.Path / "settings.json"};
    Engine::Assets Assets{ProjectFolder() + "/assets"};
};
