#pragma once

#include "engine/Files.h"
#include "engine/KeyValueStore.h"
#include "engine/MainThreadQueue.h"
#include "engine/Sound.h"
#include "engine/Time.h"
#include "services/Account.h"
#include "services/Application.h"
#include "services/ContentSource.h"
#include "services/GameSettings.h"
#include "services/Localization.h"
#include "services/SceneManager.h"
#include "TemporaryFolder.h"

// The services that most others stand on, over a folder of their own.
struct ServicesContext : Engine::Context {
    struct NoContent : Services::ContentSource {
        std::optional<std::string> GetLocalization(std::string_view) const override { return std::nullopt; }
        std::optional<std::string> GetImage(std::string_view) const override { return std::nullopt; }
        std::optional<std::string> GetAudioClip(std::string_view) const override { return std::nullopt; }
        const Common::Signal<>& ContentChanged() const override { return Changed; }
        Common::Signal<> Changed;
    };

    ServicesContext() {
        Refer(Clock);
        Refer(Queue);
        Refer(Store);
        Refer(Assets);
        Add<Engine::SoundCard>();
        Add<Services::GamePausedSignal>();
        Add<Services::AppActivatedSignal>();
        Add<Services::SceneBeforeUnloadSignal>();
        Add<Services::LocalizationChangedSignal>();
        Add<Services::AccountStatusChangedSignal>();
        Add<NoContent, Services::ContentSource>();
        Add<Services::GameSettings>();
        Add<Services::Application>();
        Add<Services::Localization>();
        Add<Services::Account>();
    }

    TemporaryFolder Folder;
    Engine::Time Clock;
    Engine::MainThreadQueue Queue;
    Engine::KeyValueStore Store{Folder.Path / "settings.json"};
    Engine::Assets Assets{PROJECT_FOLDER "/assets"};
};
