#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <charconv>
#include <concepts>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Assets;
}

namespace Services {

class ContentSource;
class GameSettings;
class Language;

// The texts have changed: everything visible is written anew. Carries the language that was asked for.
struct LocalizationChangedSignal : Common::Signal<std::string> {};

struct LanguageInfo {
    std::string Name;   // as its speakers write it
    std::string Folder; // the identifier: "English"
    std::string Iso;
    std::string Icon; // a picture of "Textures/GUI/Flags"
};

// Turns keys ("$KeySpace") into the player's language. What the chosen language lacks is answered in English.
class Localization : public Engine::Service {
public:
    explicit Localization(Engine::Context& context);
    ~Localization() override;

    // The language in use, "English" when the chosen one has no texts; empty before the first `Initialize`.
    std::string CurrentLanguage() const;

    // Loads the language of the settings, because the loading screen has texts, too. A mod's texts follow later.
    void Initialize() override;
    // An empty language means the system's. `forceReload` is needed after another database was loaded.
    void Initialize(std::string language, const ContentSource* database, bool forceReload);

    // The text of one key, its parameters put in: "$ShipCount", 3. A "&" in place of the "$" gives upper case.
    template <class... Args> std::string GetString(std::string_view key, const Args&... args) const {
        if constexpr (sizeof...(args) == 0) {
            return Lookup(key, {});
        } else {
            const std::string texts[] = {ToText(args)...};
            return Lookup(key, texts);
        }
    }
    std::string Lookup(std::string_view key, std::span<const std::string> parameters) const;

    bool Has(std::string_view key) const; // for texts that may be missing: "$Faction_Tyne_History"

    // A free text with keys in it, each with parameters behind bars: "Fleet: $ShipCount|2!".
    std::string Localize(std::string_view text) const;

    std::vector<LanguageInfo> LoadLocalizationList() const;

private:
    static std::string ToText(std::string_view text) { return std::string(text); }
    template <class Number>
    requires std::integral<Number> || std::floating_point<Number>
    static std::string ToText(Number number) {
        char text[64];
        return std::string(text, std::to_chars(text, text + sizeof text, number).ptr);
    }

    std::string SystemLanguage(const ContentSource* database) const;
    std::string LookupEmbedded(const std::string& key, std::span<const std::string> parameters) const;

    const Engine::Assets& _assets;
    const GameSettings& _settings;
    LocalizationChangedSignal& _changed;
    std::unique_ptr<Language> _english;
    std::unique_ptr<Language> _chosen; // none while the game speaks English
};

} // namespace Services
