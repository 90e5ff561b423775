#include "engine/Platform.h"

#include <SDL.h>

#include <memory>

namespace Engine {

std::vector<std::string> PreferredLanguages() {
    std::vector<std::string> languages;
    const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
    for (const auto* locale = locales.get(); locale && locale->language; ++locale) languages.push_back(locale->language);
    return languages;
}

} // namespace Engine
