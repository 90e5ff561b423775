#include "services/text/LanguageFonts.h"

#include "common/Trace.h"
#include "engine/text/Text.h"
#include "services/text/Localization.h"

namespace Services {
namespace {

// Chinese, Japanese and Korean share signs that each draws in its own way. The fonts are those of Debian, Windows,
// macOS and phones; a device has one or two of them.
constexpr struct {
    std::string_view Language;
    const char* Font;
} Fonts[] = {
    {"Chinese", "NotoSansCJK-Regular.ttc#2"},
    {"Chinese", "msyh.ttc"},
    {"Chinese", "PingFang.ttc"},
    {"Japanese", "NotoSansCJK-Regular.ttc#0"},
    {"Japanese", "msgothic.ttc"},
    {"Japanese", "Hiragino Sans GB.ttc"},
    {"Korean", "NotoSansCJK-Regular.ttc#1"},
    {"Korean", "malgun.ttf"},
    {"Korean", "AppleSDGothicNeo.ttc"},
    {"", "DejaVuSans.ttf"},
    {"", "segoeui.ttf"},
    {"", "Roboto-Regular.ttf"},
};

} // namespace

LanguageFonts::LanguageFonts(Engine::Context& context) : _localization(context) {
    _localizationChanged = context.Get<LocalizationChangedSignal>().Subscribe(
        [this](const std::string& language) { OnLocalizationChanged(language); });
}

std::vector<std::string> LanguageFonts::FontsFor(std::string_view language) {
    std::vector<std::string> fonts;
    for (const auto& entry : Fonts)
        if ((entry.Language == language || entry.Language.empty()) && Engine::HasSystemFont(entry.Font))
            fonts.emplace_back(entry.Font);
    return fonts;
}

void LanguageFonts::OnLocalizationChanged(const std::string& language) {
    if (language == _language) return;
    _language = language;
    const auto fonts = FontsFor(_localization.CurrentLanguage());
    for (const auto& font : fonts) Common::EngineLog().Log("Font loaded: " + font);
    Engine::SetFallbackFonts(fonts);
}

} // namespace Services
