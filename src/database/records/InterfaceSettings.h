/*
 * Holds the settings that shape what the player sees, hears and types: colours, labels, music,
 * weapon groups and debug codes. Each member's initialiser names the key it is read from and,
 * where one is given, the value used by default. The quoted keys are tied to the data, so a member
 * can be renamed freely but its key cannot. Loot.h is needed in full because DebugCode holds a
 * LootContent by value, and it also brings in SoundTrack through Factions.h.
 */
#pragma once

#include "database/records/Loot.h"

namespace GameDatabase {

// The colours of the interface.
struct UiSettings : SettingsRecord<ItemType::UiSettings> {
    Common::Color WindowColor = Field("WindowColor", "#50C0FF");
    // Eight digits put opacity in front: this is WindowColor's #50C0FF preceded by C0, which is
    // 192 of 255 or about three quarters.
    Common::Color ScrollBarColor = Field("ScrollBarColor", "#C050C0FF");
    Common::Color IconColor = Field("IconColor", "#80FFFF");
    Common::Color SelectionColor = Field("SelectionColor", "#80FFFF");
    Common::Color ButtonColor = Field("ButtonColor", "#50C0FF");
    // By default ButtonColor at 40, which is 64 of 255 or about a quarter. The two are separate
    // fields, so a database that changes ButtonColor has to change this one as well to keep them
    // matched.
    Common::Color ButtonFocusColor = Field("ButtonFocusColor", "#4050C0FF");
    Common::Color ButtonTextColor = Field("ButtonTextColor", "#80FFFF");
    Common::Color ButtonIconColor = Field("ButtonIconColor", "#E080FFFF");
    Common::Color WarningButtonColor = Field("WarningButtonColor", "#FF8050");
    // WarningButtonColor at 20, or 32 of 255, about an eighth.
    Common::Color WarningButtonFocusColor = Field("WarningButtonFocusColor", "#20FF8050");
    Common::Color WarningButtonTextColor = Field("WarningButtonTextColor", "#FFFFC0");
    Common::Color WarningButtonIconColor = Field("WarningButtonIconColor", "#FFFFC0");
    Common::Color PremiumButtonColor = Field("PremiumButtonColor", "#FFFFC0");
    Common::Color PremiumButtonFocusColor = Field("PremiumButtonFocusColor", "#40FFFFC0");
    Common::Color PremiumButtonTextColor = Field("PremiumButtonTextColor", "#FFFFE0");
    Common::Color PremiumButtonIconColor = Field("PremiumButtonIconColor", "#FFFFC0");
    Common::Color TextColor = Field("TextColor", "#80FFFF");
    Common::Color ErrorTextColor = Field("ErrorTextColor", "#FF4040");
    Common::Color HeaderTextColor = Field("HeaderTextColor", "#FFFFC0");
    Common::Color PaleTextColor = Field("PaleTextColor", "#A0FFFFFF");
    Common::Color BrightTextColor = Field("BrightTextColor", "#FFFFFF");
    Common::Color BackgroundDark = Field("BackgroundDark", "#000000");
    Common::Color LowQualityItemColor = Field("LowQualityItemColor", "#C0C0C0");
    Common::Color CommonQualityItemColor = Field("CommonQualityItemColor", "#80FFFF");
    Common::Color MediumQualityItemColor = Field("MediumQualityItemColor", "#80FF80");
    Common::Color HighQualityItemColor = Field("HighQualityItemColor", "#F09FFF");
    Common::Color PerfectQualityItemColor = Field("PerfectQualityItemColor", "#FFDF51");
    Common::Color AvailableTechColor = Field("AvailableTechColor", "#FFFFC0");
    Common::Color UnavailableTechColor = Field("UnavailableTechColor", "#808080");
    Common::Color ObtainedTechColor = Field("ObtainedTechColor", "#50C0FF");
    Common::Color HiddenTechColor = Field("HiddenTechColor", "#8080FF");
    Common::Color CreditsColor = Field("CreditsColor", "#00FF00");
    Common::Color StarsColor = Field("StarsColor", "#FFF0A0");
    Common::Color MoneyColor = Field("MoneyColor", "#FFF0A0");
    Common::Color FuelColor = Field("FuelColor", "#00FFFF");
    Common::Color TokensColor = Field("TokensColor", "#8080FF");
    SpriteId MainMenuBackgroundImage = Image("MainMenuBackgroundImage", SpriteId::Type::Default);
    bool NoCreditsText = Field("NoCreditsText");
};

// Typed on the settings' progress page, it grants its loot.
struct DebugCode {
    // Being an int, it keeps no leading zeros: 000123 and 123 are the same code.
    int Code = Field("Code", 0, 0, 999999);
    // Held by value, so each code carries its own loot instead of pointing to a LootModel.
    LootContent Loot = Field("Loot");
};

struct DebugSettings : SettingsRecord<ItemType::DebugSettings> {
    List<DebugCode> Codes = Field("Codes");
    bool EnableDebugConsole = Field("EnableDebugConsole");
};

// Labels of corrosive damage.
struct LocalizationSettings : SettingsRecord<ItemType::LocalizationSettings> {
    std::string CorrosiveDamageText = Field("CorrosiveDamageText", "$WeaponDamage");
    std::string CorrosiveDpsText = Field("CorrosiveDpsText", "$WeaponDPS");
};

// What plays where; a track is drawn at random.
struct MusicPlaylist : SettingsRecord<ItemType::MusicPlaylist> {
    List<SoundTrack> MainMenuMusic = Field("MainMenuMusic");
    List<SoundTrack> GalaxyMapMusic = Field("GalaxyMapMusic");
    List<SoundTrack> CombatMusic = Field("CombatMusic");
    List<SoundTrack> ExplorationMusic = Field("ExplorationMusic");
};

struct WeaponSlot {
    // The call is qualified because the member of the same name hides the function here. A
    // char32_t has room for any single Unicode character.
    char32_t Letter = GameDatabase::Letter("Letter");
    std::string Name = Field("Name");
    SpriteId Icon = Image("Icon", SpriteId::Type::GuiIcon);
};

// The weapon groups of the component list.
struct WeaponSlots : SettingsRecord<ItemType::WeaponSlots> {
    List<WeaponSlot> Slots = Field("Slots");
    std::string DefaultSlotName = Field("DefaultSlotName", "$GroupWeaponAny");
    // The third argument names the default image; the Icon of a WeaponSlot is given none.
    SpriteId DefaultSlotIcon = Image("DefaultSlotIcon", SpriteId::Type::GuiIcon, "icon_weapon_x");
};

} // namespace GameDatabase
