#include "screens/settings/GeneralSettings.h"

#include "common/text/Unicode.h"
#include "engine/FrameLoop.h"
#include "engine/platform/NativeWindow.h"
#include "services/audio/MusicPlayer.h"
#include "services/audio/SoundPlayer.h"
#include "services/ContentSource.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "world/states/GameStates.h"

#include <algorithm>

namespace Screens {

GeneralSettings::GeneralSettings(Form& window, std::string_view name, Engine::Context& context)
    : Form(window, name),
      _settings(context),
      _sounds(context),
      _music(context),
      _localization(context),
      _content(context),
      _resources(context),
      _window(context),
      _frames(context),
      _reloadUi(context),
      _languages(_localization.LoadLocalizationList()) {
    _languages.insert(_languages.begin(), {.Name = "$DeviceLanguage"}); // what holds until the player chooses
    _soundVolume.OnChanged = [this](float volume) { _sounds.SetVolume(volume); };
    _musicVolume.OnChanged = [this](float volume) { _music.SetVolume(volume); };
    _quality.OnChanged = [this](int index) { SetQuality(index); };
    _fullScreen.OnChanged = [this](bool isOn) { _window.SetFullScreen(isOn); };
    _runInBackground.OnChanged = [this](bool isOn) {
        _settings.RunInBackground = isOn;
        _frames.SetRunsInBackground(isOn);
    };
    _language.OnChanged = [this](int index) { OnLanguageChanged(index); };
}

void GeneralSettings::Enabled() {
    _soundVolume.SetSilently(_sounds.Volume());
    _musicVolume.SetSilently(_music.Volume());
    _quality.SetSilently(std::clamp<int>(_settings.QualityMode, -1, 1) + 1);
    _fullScreen.SetSilently(_window.IsFullScreen());
    _runInBackground.SetSilently(_settings.RunInBackground);
    ShowLanguages();
}

void GeneralSettings::ShowLanguages() {
    // A setting that was written by hand may name a language that only a mod brings.
    const auto isChosen = [chosen = _settings.Language.Get()](const auto& language) {
        return Common::EqualsIgnoringCase(language.Folder, chosen);
    };
    if (std::ranges::none_of(_languages, isChosen))
        _languages.push_back({.Name = _settings.Language, .Folder = _settings.Language});

    std::vector<Engine::DropDown::Option> options;
    for (const auto& language : _languages) {
        const auto flag =
            language.Icon.empty() ? Engine::Sprite() : _resources.GetSprite("Textures/GUI/Flags/" + language.Icon);
        options.push_back({_localization.GetString(language.Name), flag});
    }
    _language.SetOptions(std::move(options));

    _language.SetSilently(static_cast<int>(std::ranges::find_if(_languages, isChosen) - _languages.begin()));
}

void GeneralSettings::OnLanguageChanged(int index) {
    if (index < 0) return;
    const auto& folder = _languages[static_cast<std::size_t>(index)].Folder;
    if (Common::EqualsIgnoringCase(folder, _settings.Language.Get())) return;
    _settings.Language = folder;
    _localization.Initialize(folder, &_content, false);
    _reloadUi.Fire();
}

void GeneralSettings::SetQuality(int index) {
    if (index < 0) return;
    _settings.QualityMode = index - 1;
    _window.SetDetailed(_settings.QualityMode >= 0);
}

} // namespace Screens
