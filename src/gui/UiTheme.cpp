#include "gui/UiTheme.h"

#include "database/Database.h"
#include "database/records/InterfaceSettings.h"
#include "database/records/Quests.h"

#include <stdexcept>

using Common::Color;
using GameDatabase::UiSettings;

namespace Gui {
namespace {

constexpr int SnowflakesItem = 25; // the goods whose colour snowflakes have

struct Role {
    const char* Name;
    Color Initial;
    Color UiSettings::*Setting = nullptr; // what the database says of it
};

constexpr Role Roles[] = {
    {"Window", Color::FromRgb(0x50C0FF), &UiSettings::WindowColor},
    {"ScrollBar", Color::FromRgb(0x50C0FF).WithAlpha(192 / 255.0f), &UiSettings::ScrollBarColor},
    {"Icon", Color::FromRgb(0x80FFFF), &UiSettings::IconColor},
    {"Selection", Color::FromRgb(0x80FFFF), &UiSettings::SelectionColor},
    {"BackgroundDark", Color::FromRgb(0x000000), &UiSettings::BackgroundDark},
    {"Button", Color::FromRgb(0x50C0FF), &UiSettings::ButtonColor},
    {"ButtonFocus", Color::FromRgb(0x50C0FF).WithAlpha(64 / 255.0f), &UiSettings::ButtonFocusColor},
    {"ButtonText", Color::FromRgb(0x80FFFF), &UiSettings::ButtonTextColor},
    {"ButtonIcon", Color::FromRgb(0x80FFFF).WithAlpha(224 / 255.0f), &UiSettings::ButtonIconColor},
    {"WarningButton", Color::FromRgb(0xFF8050), &UiSettings::WarningButtonColor},
    {"WarningButtonFocus", Color::FromRgb(0xFFC050).WithAlpha(32 / 255.0f), &UiSettings::WarningButtonFocusColor},
    {"WarningButtonText", Color::FromRgb(0xFFFFC0), &UiSettings::WarningButtonTextColor},
    {"WarningButtonIcon", Color::FromRgb(0xFFFFC0), &UiSettings::WarningButtonIconColor},
    {"PremiumButton", Color::FromRgb(0xFFFFC0), &UiSettings::PremiumButtonColor},
    {"PremiumButtonFocus", Color::FromRgb(0xFFFFC0).WithAlpha(64 / 255.0f), &UiSettings::PremiumButtonFocusColor},
    {"PremiumButtonText", Color::FromRgb(0xFFFFE0), &UiSettings::PremiumButtonTextColor},
    {"PremiumButtonIcon", Color::FromRgb(0xFFFFC0), &UiSettings::PremiumButtonIconColor},
    {"Text", Color::FromRgb(0x80FFFF), &UiSettings::TextColor},
    {"ErrorText", Color::FromRgb(0xFFC000), &UiSettings::ErrorTextColor},
    {"HeaderText", Color::FromRgb(0xFFFFC0), &UiSettings::HeaderTextColor},
    {"PaleText", Color::FromRgb(0xFFFFFF).WithAlpha(160 / 255.0f), &UiSettings::PaleTextColor},
    {"BrightText", Color::FromRgb(0xFFFFFF), &UiSettings::BrightTextColor},
    {"LowQuality", Color::FromRgb(0xC0C0C0), &UiSettings::LowQualityItemColor},
    {"CommonQuality", Color::FromRgb(0x80FFFF), &UiSettings::CommonQualityItemColor},
    {"MediumQuality", Color::FromRgb(0x80FF80), &UiSettings::MediumQualityItemColor},
    {"HighQuality", Color::FromRgb(0xF09FFF), &UiSettings::HighQualityItemColor},
    {"PerfectQuality", Color::FromRgb(0xFFDF51), &UiSettings::PerfectQualityItemColor},
    {"AvailableTech", Color::FromRgb(0xFFFFC0), &UiSettings::AvailableTechColor},
    {"UnavailableTech", Color::FromRgb(0x808080), &UiSettings::UnavailableTechColor},
    {"ObtainedTech", Color::FromRgb(0x50C0FF), &UiSettings::ObtainedTechColor},
    {"HiddenTech", Color::FromRgb(0x8080FF), &UiSettings::HiddenTechColor},
    {"Credits", Color::FromRgb(0x00FF00), &UiSettings::CreditsColor},
    {"Stars", Color::FromRgb(0xFFF0A0), &UiSettings::StarsColor},
    {"Money", Color::FromRgb(0xFFF0A0), &UiSettings::MoneyColor},
    {"Fuel", Color::FromRgb(0x00FFFF), &UiSettings::FuelColor},
    {"Tokens", Color::FromRgb(0x8080FF), &UiSettings::TokensColor},
    {"Snowflakes", Color::FromRgb(0xC0FFFF)},
    // Whose a thing is in a battle. No database changes them, so that blue and orange, which everybody can tell apart,
    // stay a pair.
    {"OwnSide", Color::FromRgb(0x50C0FF)},
    {"EnemySide", Color::FromRgb(0xFF8050)},
    {"Armor", Color::FromRgb(0x6EE078)}, // What is green is life, everywhere.
    {"Shield", Color::FromRgb(0x78CCFF)},
    {"Energy", Color::FromRgb(0xFFE28C)},
    {"Recharging", Color::FromRgb(0xFFC85A)},
};

// Three sizes on a screen are enough; these are all that there are.
struct Style {
    const char* Name;
    const char* Role;
    Engine::TextStyle Text;
};

const Style Styles[] = {
    {"", "Text", {.Size = 24}},
    {"title", "HeaderText", {.Size = 26, .LetterSpacing = 0.06f}},
    {"large", "BrightText", {.Size = 32}},
    {"huge", "BrightText", {.Size = 38}},
    {"compact", "Text", {.Size = 22}},
    {"bright", "BrightText", {.Size = 24}},
    {"error", "ErrorText", {.Size = 24}},
    {"pale", "PaleText", {.Size = 20}},
    {"small", "PaleText", {.Size = 18}},
    {"headline", "BrightText", {.Size = 62, .Bold = true, .LetterSpacing = 0.3f}},
    {"tagline", "PaleText", {.Size = 18, .LetterSpacing = 0.38f}},
};

} // namespace

UiTheme::UiTheme() {
    for (const auto& role : Roles) _colors[role.Name] = role.Initial;
}

Color UiTheme::GetColor(std::string_view role) const {
    if (const auto found = _colors.find(role); found != _colors.end()) return found->second;
    throw std::invalid_argument("Invalid color type " + std::string(role));
}

Color UiTheme::GetQualityColor(Constructor::ItemQuality quality) const {
    constexpr const char* names[] = {"LowQuality", "CommonQuality", "MediumQuality", "HighQuality", "PerfectQuality"};
    const auto index = static_cast<std::size_t>(quality);
    if (index >= std::size(names)) throw std::invalid_argument("Invalid quality value " + std::to_string(index));
    return GetColor(names[index]);
}

Color UiTheme::GetCurrencyColor(Common::Currency currency) const {
    constexpr const char* names[] = {"", "Credits", "Stars", "Money", "Tokens", "Snowflakes"};
    const auto index = static_cast<std::size_t>(currency);
    if (index >= std::size(names)) throw std::invalid_argument("Invalid currency " + std::to_string(index));
    return index == 0 ? Color() : GetColor(names[index]);
}

Color UiTheme::GetTechColor(TechColor state) const {
    switch (state) {
    case TechColor::Available: return GetColor("AvailableTech");
    case TechColor::NotAvailable: return GetColor("UnavailableTech");
    case TechColor::Obtained: return GetColor("ObtainedTech");
    case TechColor::Hidden: return GetColor("HiddenTech");
    }
    throw std::invalid_argument("Invalid TechColor value " + std::to_string(static_cast<int>(state)));
}

Engine::Lettering UiTheme::GetStyle(std::string_view name) const {
    for (const auto& style : Styles)
        if (style.Name == name) return {style.Text, GetColor(style.Role)};
    throw std::invalid_argument("There is no text style " + std::string(name));
}

bool UiTheme::Import(const GameDatabase::Database& database) {
    const auto before = _colors;
    const auto& settings = database.Settings<UiSettings>();
    for (const auto& role : Roles)
        if (role.Setting) _colors[role.Name] = settings.*role.Setting;
    if (const auto* item = database.Find<GameDatabase::QuestItem>({SnowflakesItem}))
        _colors["Snowflakes"] = item->Color;
    return _colors != before;
}

} // namespace Gui
