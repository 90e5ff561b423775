#pragma once

#include "common/math/Approximately.h"
#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/platform/KeyValueStore.h"
#include "services/Application.h"

#include <string>
#include <vector>

namespace Services {

// One value under its key. Nothing is kept here: a read asks the store, a write goes straight to it.
template <class T> class Setting {
    static constexpr bool IsSwitch = std::same_as<T, bool>; // stored as 1 or 0

public:
    Setting(Engine::KeyValueStore& store, std::string_view key, T defaultValue)
        : _store(store),
          _key(key),
          _default(std::move(defaultValue)) {}

    T Get() const {
        if constexpr (IsSwitch)
            return _store.GetInt(_key).value_or(_default) == 1;
        else
            return _store.Get<T>(_key).value_or(_default);
    }
    operator T() const { return Get(); }

    // The default needs no entry, so that a later version may choose another one. Switches always have theirs.
    void operator=(const T& value) {
        if constexpr (IsSwitch)
            _store.Set(_key, value ? 1 : 0);
        else if (IsDefault(value))
            _store.Delete(_key);
        else
            _store.Set(_key, value);
    }

private:
    bool IsDefault(const T& value) const {
        if constexpr (std::same_as<T, float>)
            return Common::ApproximatelyEqual(value, _default);
        else
            return value == _default;
    }

    Engine::KeyValueStore& _store;
    std::string_view _key;
    T _default;
};

// Texts under one key, a line each; every change is stored at once.
class StringListSetting {
public:
    StringListSetting(Engine::KeyValueStore& store, std::string_view key);

    const std::vector<std::string>& Get() const { return _texts; }
    void Add(std::string text) { Insert(_texts.size(), std::move(text)); }
    void Insert(std::size_t index, std::string text);
    void SetValue(std::size_t index, std::string text);
    void RemoveAt(std::size_t index);
    bool Remove(std::string_view text);
    void Clear();

private:
    void Save();

    Engine::KeyValueStore& _store;
    std::string_view _key;
    std::vector<std::string> _texts;
};

// What the player prefers. The keys are those of every earlier version.
class GameSettings : public Engine::Service {
    Engine::KeyValueStore& _store;

public:
    explicit GameSettings(Engine::Context& context);
    void Initialize() override;
    bool Save() { return _store.Flush(); } // false when the disk refuses them

    Setting<float> MusicVolume{_store, "music_volume", 1.0f};
    Setting<float> SoundVolume{_store, "sound_volume", 0.5f};
    Setting<float> CameraZoom{_store, "camera_zoom", 0.0f};
    Setting<std::string> Language{_store, "language", ""};
    Setting<bool> RateButtonClicked{_store, "settings", false};
    Setting<bool> SignedIn{_store, "signedin", true};
    Setting<std::string> ControlsLayout{_store, "controlsLayout", ""};
    Setting<bool> SlideToMove{_store, "slideToMove", false};
    Setting<bool> ThrustWidthJoystick{_store, "joystickThrust", false};
    Setting<bool> StopWhenWeaponActive{_store, "stopOnFire", false};
    Setting<int> QualityMode{_store, "graphicQuality", 1}; // -1 low, 0 medium, 1 high
    Setting<bool> RunInBackground{_store, "runInBackground", false};
    Setting<int> AppStartCounter{_store, "startCounter", 0};
    Setting<bool> CenterOnPlayer{_store, "centerOnPlayer", false};
    Setting<bool> ShowDamage{_store, "showDamage", true};
    Setting<bool> ShowEnemyMessages{_store, "enemyComms", true};
    Setting<bool> AutoSave{_store, "autosave", false};
    Setting<std::string> EditorText{_store, "", ""};
    Setting<std::string> ActiveMod{_store, "mod", ""};
    Setting<int> LastFacebookPostDate{_store, "fpost", 0};
    Setting<int> LastDailyRewardDate{_store, "rdata", 0};
    Setting<int> DontAskAgainId{_store, "dontask", 0};
    Setting<int> UnknownParts{_store, "unknownParts", 0}; // how many the player was told of last
    Setting<std::string> KeyBindings{_store, "keyBindings", ""};
    Setting<bool> UseMouse{_store, "mouse", true};
    Setting<std::string> ArenaServer{_store, "arenaServer", ""}; // the address before "arena_v2.php"
    Setting<std::string> StorePage{_store, "storePage", ""};     // where the game is rated
    Setting<std::string> PrivacyPage{_store, "privacyPage", ""};
    Setting<std::string> TimeServer{_store, "timeServer", ""}; // the address before "/api/timezone"
    StringListSetting ExternalMods{_store, "externalMods"};

    // Made up once for each installation.
    std::string UniqueId();

private:
    Common::Subscription _gamePaused;
};

} // namespace Services
