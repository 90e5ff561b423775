#include "services/text/Localization.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "services/ContentSource.h"
#include "services/GameSettings.h"
#include "services/text/Language.h"

#include <pugixml.hpp>

namespace Services {
namespace {

// A mod may bring a language that the game lacks, in a file of this name.
constexpr struct {
    std::string_view Iso, Name;
} OtherLanguages[] = {
    {"af", "Afrikaans"}, {"ar", "Arabic"},     {"be", "Belarusian"}, {"bg", "Bulgarian"}, {"ca", "Catalan"},
    {"cs", "Czech"},     {"da", "Danish"},     {"el", "Greek"},      {"es", "Spanish"},   {"et", "Estonian"},
    {"eu", "Basque"},    {"fi", "Finnish"},    {"fr", "French"},     {"he", "Hebrew"},    {"hi", "Hindi"},
    {"hu", "Hungarian"}, {"id", "Indonesian"}, {"is", "Icelandic"},  {"it", "Italian"},   {"ja", "Japanese"},
    {"ko", "Korean"},    {"lt", "Lithuanian"}, {"lv", "Latvian"},    {"nb", "Norwegian"}, {"nl", "Dutch"},
    {"pl", "Polish"},    {"pt", "Portuguese"}, {"ro", "Romanian"},   {"sk", "Slovak"},    {"sl", "Slovenian"},
    {"sv", "Swedish"},   {"th", "Thai"},       {"tr", "Turkish"},    {"uk", "Ukrainian"}, {"vi", "Vietnamese"},
    {"zh", "Chinese"},
};

// A key in a free text, from its "$" on: letters, digits, "_" and "$", then parameters behind bars.
struct EmbeddedKey {
    std::string Name;
    std::vector<std::string> Parameters;
};

std::string TakeWord(std::string_view& text) {
    const auto begin = text;
    while (!text.empty()) {
        auto ahead = text;
        const auto letter = Common::TakeCharacter(ahead);
        if (!Common::IsLetter(letter) && (letter < '0' || letter > '9') && letter != '_' && letter != '$') break;
        text = ahead;
    }
    return std::string(begin.substr(0, begin.size() - text.size()));
}

std::optional<EmbeddedKey> TakeKey(std::string_view& text) {
    auto rest = text.substr(1);
    if (auto ahead = rest; !Common::IsLetter(Common::TakeCharacter(ahead))) return std::nullopt;
    EmbeddedKey key{.Name = TakeWord(rest)};
    while (rest.starts_with('|')) {
        rest.remove_prefix(1);
        key.Parameters.push_back(TakeWord(rest));
    }
    text = rest;
    return key;
}

} // namespace

Localization::Localization(Engine::Context& context) : _assets(context), _settings(context), _changed(context) {}
Localization::~Localization() = default;

std::string Localization::CurrentLanguage() const {
    return _chosen ? _chosen->Name() : _english ? _english->Name() : "";
}

void Localization::Initialize() {
    Initialize(_settings.Language, nullptr, false);
}

void Localization::Initialize(std::string language, const ContentSource* database, bool forceReload) {
    if (language.empty()) language = SystemLanguage(database);
    Common::EngineLog().Log("LocalizationManager.Initialize - " + language);

    const auto load = [&](const std::string& name) {
        auto loaded = Language::Load(name, _assets, database);
        if (!loaded) Common::EngineLog().LogError("Can't load localization for " + name);
        return loaded;
    };
    if (!_english || forceReload) _english = load("English");
    if (Common::EqualsIgnoringCase(language, "English"))
        _chosen.reset();
    else if (!_chosen || forceReload || !Common::EqualsIgnoringCase(language, _chosen->Name()))
        _chosen = load(language);
    _changed.Fire(language);
}

std::string Localization::Lookup(std::string_view key, std::span<const std::string> parameters) const {
    if (!key.starts_with('$') && !key.starts_with('&')) return std::string(key);
    const std::string name(key.substr(1));
    for (const auto* language : {_chosen.get(), _english.get()}) {
        try {
            if (const auto text = language ? language->Find(name, parameters) : std::nullopt)
                return key.front() == '&' ? Common::ToUpperCase(*text) : *text;
        } catch (const std::exception& error) {
            Common::EngineLog().LogException(error);
        }
    }
    Common::Trace::LogError("localized string not found: '" + std::string(key) + "'");
    return std::string(key);
}

bool Localization::Has(std::string_view key) const {
    if (!key.starts_with('$')) return false;
    const std::string name(key.substr(1));
    return (_chosen && _chosen->Find(name, {})) || (_english && _english->Find(name, {}));
}

std::string Localization::LookupEmbedded(const std::string& key, std::span<const std::string> parameters) const {
    for (const auto* language : {_chosen.get(), _english.get()})
        if (auto text = language ? language->Find(key, parameters) : std::nullopt) return *text;
    Common::Trace::LogError("localized string not found: '" + key + "'");
    return key;
}

std::string Localization::Localize(std::string_view text) const {
    constexpr std::size_t MaxParameters = 100; // Each of them may be a long text.
    const auto* language = _chosen ? _chosen.get() : _english.get();
    std::string result;
    try {
        for (auto rest = text; !rest.empty();) {
            const auto dollar = std::min(rest.find('$'), rest.size());
            result += rest.substr(0, dollar);
            rest.remove_prefix(dollar);
            if (rest.empty()) break;
            if (auto key = TakeKey(rest)) {
                if (key->Parameters.size() > MaxParameters) key->Parameters.resize(MaxParameters);
                for (auto& parameter : key->Parameters)
                    if (parameter.find('$') != std::string::npos) parameter = GetString(parameter);
                result += LookupEmbedded(key->Name, key->Parameters);
                if (language && language->CutIfTooLong(result)) break;
            } else {
                result += '$';
                rest.remove_prefix(1);
            }
        }
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        return std::string(text);
    }
    return result;
}

std::vector<LanguageInfo> Localization::LoadLocalizationList() const {
    std::vector<LanguageInfo> languages;
    pugi::xml_document document;
    const auto text = _assets.Read("Localization/Languages");
    if (!text) return languages;
    if (const auto result = document.load_buffer(text->data(), text->size()); !result) {
        Common::EngineLog().LogError(std::string("The list of languages can't be read: ") + result.description());
        return languages;
    }
    for (const auto& entry : document.child("languages").children("string"))
        languages.push_back({entry.attribute("name").value(), entry.attribute("folder").value(),
                             entry.attribute("iso").value(), entry.attribute("icon").value()});
    return languages;
}

std::string Localization::SystemLanguage(const ContentSource* database) const {
    const auto languages = LoadLocalizationList();
    for (const auto& preferred : Engine::PreferredLanguages()) {
        for (const auto& language : languages)
            if (Common::EqualsIgnoringCase(language.Iso, preferred)) return language.Folder;
        for (const auto& [iso, name] : OtherLanguages)
            if (iso == preferred && database && database->GetLocalization(name)) return std::string(name);
    }
    return "English";
}

} // namespace Services
