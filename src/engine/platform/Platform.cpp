#include "engine/platform/Platform.h"

#include "common/Trace.h"

#include <SDL.h>

#include <memory>
#include <unistd.h>

namespace Engine {

std::vector<std::string> PreferredLanguages() {
    std::vector<std::string> languages;
    const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
    for (const auto* locale = locales.get(); locale && locale->language; ++locale)
        languages.push_back(locale->language);
    return languages;
}

std::vector<std::string> DeviceDescription() {
    const std::string system = SDL_GetPlatform();
    char name[256] = {};
    gethostname(name, sizeof name - 1);
    return {system, std::to_string(SDL_GetCPUCount()) + " processors, " + std::to_string(SDL_GetSystemRAM()) + " MB",
            system == "Android" || system == "iOS" ? "Handheld" : "Desktop", name};
}

std::string UserName() {
    for (const auto* variable : {"USER", "USERNAME", "LOGNAME"})
        if (const auto* name = SDL_getenv(variable); name && *name) return name;
    return "";
}

void OpenUrl(const std::string& url) {
    if (SDL_OpenURL(url.c_str()) != 0) Common::EngineLog().LogError("Can't open " + url + ": " + SDL_GetError());
}

void ShowMessageBox(const std::string& title, const std::string& message) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), message.c_str(), SDL_GetKeyboardFocus());
}

} // namespace Engine
