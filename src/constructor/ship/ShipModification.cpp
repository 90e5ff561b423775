#include "constructor/ship/ShipModification.h"

#include "common/Trace.h"
#include "constructor/ship/ShipModel.h"
#include "database/Database.h"
#include "services/text/Localization.h"

#include <cmath>
#include <stdexcept>

namespace Constructor {
namespace {

using enum ModificationType;

struct Look {
    const char* Description;
    const char* Icon;
};
constexpr Look Looks[] = {
    // from `Empty` on
    {"$Ship_EmptySlot", ""},
    {"$Ship_AutoTargeting", "icon_weapon"},
    {"$Ship_HeatDefense", "icon_fire_resist"},
    {"$Ship_KineticDefense", "icon_impact_resist"},
    {"$Ship_EnergyDefense", "icon_energy_resist"},
    {"", "icon_cargo"},
    {"$Ship_Lightweight", "icon_gear"},
    {"$Ship_Infected", "icon_virus"},
    {"", "icon_refresh"},
    {"$Ship_WeaponClassMod", "icon_blueprint"},
    {"$Ship_SatelliteSizeMod", "icon_scanner"},
    {"$Ship_EnergyCooldownMod", "icon_battery"},
    {"$Ship_ShieldCooldownMod", "ship"},
};

bool IsKnown(ModificationType type) {
    return type >= Empty && type <= ShieldRechargeCooldown;
}

int Percent(float share) {
    return static_cast<int>(std::nearbyint(100 * share));
}

template <class Change> void ChangeBarrels(ShipBaseStats& stats, Change change) {
    std::vector barrels(stats.Barrels.begin(), stats.Barrels.end());
    for (auto& barrel : barrels) change(barrel);
    stats.Barrels = GameDatabase::List(std::move(barrels));
}

template <class Test> bool AnyBarrel(const ShipModel& model, Test test) {
    return std::ranges::any_of(model.OriginalShip().Barrels, test);
}

} // namespace

ModificationType ToModificationType(GameDatabase::ShipPerkType perk) {
    using enum GameDatabase::ShipPerkType;
    if (perk <= GameDatabase::ShipPerkType::Empty || perk > GameDatabase::ShipPerkType::ShieldRechargeCooldown)
        return ModificationType::Empty;
    const int type = static_cast<int>(perk) - 1;
    return ModificationType{type < static_cast<int>(ExtraBlueCells) ? type : type + 1}; // there is no such perk
}

std::string ShipModification::GetDescription(const Services::Localization& localization) const {
    const auto* key = Looks[static_cast<int>(_type) + 1].Description;
    switch (_type) {
    case LightWeight: return localization.GetString(key, Percent(1 - _settings->WeightReduction));
    case Infected:
        return localization.GetString(key, Percent(1 - _settings->RegenerationArmor),
                                      100 * _settings->RegenerationValue);
    case WeaponClass: return localization.GetString(key, Percent(_settings->AttackReduction));
    case EnergyRechargeCooldown: return localization.GetString(key, Percent(_settings->EnergyReduction));
    case ShieldRechargeCooldown: return localization.GetString(key, Percent(_settings->ShieldReduction));
    default: return localization.GetString(key);
    }
}

void ShipModification::Apply(ShipBaseStats& stats) const {
    using GameDatabase::Barrel;
    using GameDatabase::SizeClass;
    switch (_type) {
    case AutoTargeting:
        return ChangeBarrels(stats,
                             [](Barrel& barrel) { barrel.AutoAimingArc = std::max(barrel.AutoAimingArc, 20.f); });
    case HeatDefense:
        stats.HeatResistanceMultiplier = stats.HeatResistanceMultiplier + _settings->HeatDefenseValue;
        return;
    case KineticDefense:
        stats.KineticResistanceMultiplier = stats.KineticResistanceMultiplier + _settings->KineticDefenseValue;
        return;
    case EnergyDefense:
        stats.EnergyResistanceMultiplier = stats.EnergyResistanceMultiplier + _settings->EnergyDefenseValue;
        return;
    case LightWeight: stats.ShipWeightMultiplier = stats.ShipWeightMultiplier * _settings->WeightReduction; return;
    case Infected:
        stats.RegenerationRate += _settings->RegenerationValue;
        stats.ArmorMultiplier = stats.ArmorMultiplier * _settings->RegenerationArmor;
        if (_device) stats.BuiltinDevices = stats.BuiltinDevices + _device;
        return;
    case WeaponClass:
        ChangeBarrels(stats, [](Barrel& barrel) { barrel.WeaponClass.clear(); });
        stats.DamageMultiplier = stats.DamageMultiplier * (1 - _settings->AttackReduction);
        return;
    case SatelliteSize:
        stats.MaxSatelliteSize = std::max(SizeClass::Cruiser, SizeClass{static_cast<int>(stats.MaxSatelliteSize) + 1});
        stats.MaxSatelliteModelSize += 0.4f;
        return;
    case EnergyRechargeCooldown:
        stats.EnergyMultiplier = stats.EnergyMultiplier * (1 - _settings->EnergyReduction);
        stats.EnergyRechargeCooldownMultiplier = stats.EnergyRechargeCooldownMultiplier * 0.01f;
        return;
    case ShieldRechargeCooldown:
        stats.ShieldMultiplier = stats.ShieldMultiplier * (1 - _settings->ShieldReduction);
        stats.ShieldRechargeCooldownMultiplier = stats.ShieldRechargeCooldownMultiplier * 0.f;
        return;
    case Empty:
    case ExtraBlueCells:
    case UnlimitedRespawn: return;
    }
}

ShipModification ModificationFactory::Create(ModificationType type, int seed) {
    if (!IsKnown(type) || type == UnlimitedRespawn) throw std::invalid_argument("type");
    if (seed < 0) seed = _random.Next();

    ShipModification modification;
    if (type == Empty || type == ExtraBlueCells) return modification;
    modification._type = type;
    modification._settings = &_database.Settings<GameDatabase::ShipModSettings>();
    if (AllowMultiple(type) || type == Infected) modification._seed = seed;
    if (type == Infected) modification._device = _database.Find<GameDatabase::Device>(InfectionDevice);
    return modification;
}

ShipModification ModificationFactory::Deserialize(std::int64_t value) {
    const ModificationType type{static_cast<std::int32_t>(value >> 32)};
    if (IsKnown(type) && type != UnlimitedRespawn) return Create(type, static_cast<std::int32_t>(value));
    Common::Trace::LogError("Unknown ship modification - " + std::to_string(static_cast<int>(type)));
    return {};
}

std::vector<ShipModification> ModificationFactory::AvailableMods() {
    const auto& settings = _database.Settings<GameDatabase::ShipModSettings>();
    std::vector<ShipModification> offers;
    for (const auto type : {Empty, AutoTargeting, HeatDefense, KineticDefense, EnergyDefense, LightWeight, Infected})
        offers.push_back(Create(type));
    if (!settings.RemoveWeaponSlotMod) offers.push_back(Create(WeaponClass));
    if (!settings.RemoveBiggerSatellitesMod) offers.push_back(Create(SatelliteSize));
    if (!settings.RemoveEnergyRechargeCdMod) offers.push_back(Create(EnergyRechargeCooldown));
    if (!settings.RemoveShieldRechargeCdMod) offers.push_back(Create(ShieldRechargeCooldown));
    return offers;
}

bool IsSuitable(ModificationType type, const ShipModel& model) {
    if (type == Empty || AllowMultiple(type)) return true;
    if (HasModification(model, type)) return false;
    switch (type) {
    case AutoTargeting: return AnyBarrel(model, [](const auto& barrel) { return barrel.AutoAimingArc == 0; });
    case WeaponClass: return AnyBarrel(model, [](const auto& barrel) { return !barrel.WeaponClass.empty(); });
    case SatelliteSize: return model.OriginalShip().SizeClass < GameDatabase::SizeClass::Titan;
    default: return true;
    }
}

bool HasModification(const ShipModel& model, ModificationType type) {
    for (const auto& modification : model.Modifications)
        if (modification.Type() == type) return true;
    return false;
}

bool AllowMultiple(ModificationType type) {
    return type == HeatDefense || type == KineticDefense || type == EnergyDefense || type == LightWeight;
}

Common::Price GetInstallPrice(ModificationType type) {
    return Common::Price::Premium(type == Empty ? 0 : 10);
}

Common::SpriteId GetIconId(ModificationType type) {
    if (!IsKnown(type)) throw std::out_of_range("type");
    return {Looks[static_cast<int>(type) + 1].Icon, Common::SpriteId::Type::GuiIcon};
}

Common::Color GetColor(ModificationType type) {
    switch (type) {
    case Empty: return {0, 0, 0, 0};
    case HeatDefense:
    case KineticDefense:
    case EnergyDefense: return {1, 1, 1, 1};
    default: return {0.5f, 1, 1, 1};
    }
}

std::vector<ShipModification> CreateRandomModifications(const ShipModel& model, int count, Common::Random& random,
                                                        ModificationFactory& factory) {
    std::vector<ModificationType> suitable;
    for (auto type = Empty; IsKnown(type); type = ModificationType{static_cast<int>(type) + 1})
        if (type != UnlimitedRespawn && IsSuitable(type, model)) suitable.push_back(type);
    std::vector<ShipModification> modifications;
    Common::RandomUniqueElements(suitable, count, random, [&](ModificationType type) {
        modifications.push_back(factory.Create(type, random.Next()));
    });
    return modifications;
}

} // namespace Constructor
