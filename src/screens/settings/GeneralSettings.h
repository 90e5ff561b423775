#pragma once

#include "engine/controls/interactive/DropDown.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/layout/Form.h"
#include "services/text/Localization.h"

#include <vector>

namespace Engine {
class FrameLoop;
class NativeWindow;
} // namespace Engine
namespace Game {
struct ReloadUiSignal;
}
namespace Services {
class ContentSource;
class GameSettings;
class MusicPlayer;
class ResourceLocator;
class SoundPlayer;
} // namespace Services

namespace Screens {

// The page for sound, picture and language.
class GeneralSettings : public Engine::Form {
public:
    GeneralSettings(Form& window, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override;

private:
    void ShowLanguages();
    void OnLanguageChanged(int index);
    void SetQuality(int index);

    Services::GameSettings& _settings;
    Services::SoundPlayer& _sounds;
    Services::MusicPlayer& _music;
    Services::Localization& _localization;
    const Services::ContentSource& _content;
    Services::ResourceLocator& _resources;
    Engine::NativeWindow& _window;
    Engine::FrameLoop& _frames;
    Game::ReloadUiSignal& _reloadUi;
    std::vector<Services::LanguageInfo> _languages;

    Engine::Slider _soundVolume{*this, "SoundVolume"};
    Engine::Slider _musicVolume{*this, "MusicVolume"};
    Engine::ToggleGroup _quality{*this, "Quality"};
    Engine::Toggle _fullScreen{*this, "FullScreen"};
    Engine::Toggle _runInBackground{*this, "RunInBackground"};
    Engine::DropDown _language{*this, "Language"};
};

} // namespace Screens
