#pragma once

#include "constructor/components/InstallableComponent.h"
#include "constructor/stats/WeaponDamage.h"
#include "editor/stats/StatLine.h"

// What a component does, line by line. The editor's card and the item windows show the same lines.
namespace ShipEditor {

StatLines GetDescription(const Constructor::InstallableComponent& component, const Services::Localization& localization,
                         const GameDatabase::LocalizationSettings& settings);

StatLines GetWeaponDescription(const Constructor::WeaponInfo& weapon,
                               const GameDatabase::LocalizationSettings& settings);
StatLines GetWeaponDamageText(const Constructor::WeaponInfo& weapon,
                              const GameDatabase::LocalizationSettings& settings);
// The type and the amount of an ammunition's damage, or else of the bullet that it spawns.
StatLines GetWeaponDamageText(const GameDatabase::Ammunition& ammunition,
                              const Constructor::WeaponStatModifier& modifier,
                              const Services::Localization& localization);
StatLines GetDroneBayDescription(const Constructor::DroneBayData& droneBay, const Services::Localization& localization);

// Numbers with their sign: "+3", "+2.5", "-10%".
std::string FormatInt(int value);
std::string FormatFloat(float value);
std::string FormatPercent(float share);

std::string SlotTypeToString(char32_t type); // empty for a weapon that fits every slot

} // namespace ShipEditor
