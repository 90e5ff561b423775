#include "world/player/skills/PlayerSkills.h"

#include "constructor/ship/Experience.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "world/player/skills/Skills.h"

using GameDatabase::SizeClass;
using Services::EventType;

namespace Player {
namespace {

// The hangar of a commander who has learnt nothing.
constexpr int FirstSlots = 3;
constexpr int FirstDestroyerSlots = 1;

std::string ToString(SkillType type) {
    constexpr const char* names[] = {
        "Undefined",      "MainFuelCapacity", "MainEnginePower",  "MainRescueUnit", "ShipAttack",
        "ShipDefense",    "ShipExperience",   "HeatDefense",      "EnergyDefense",  "KineticDefense",
        "Trading",        "MasterTrader",     "PlanetaryScanner", "SpaceScanner",   "RequirementMaxLevel",
        "HangarSlot1",    "HangarSlot2",      "HangarSlot3",      "HangarSlot4",    "HangarSlot5",
        "CraftingPrice",  "CraftingLevel",    "ShieldStrength",   "ShieldRecharge", "RequirementBeatAllEnemies",
        "ExceedTheLimits"};
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(names) ? names[index] : std::to_string(static_cast<int>(type));
}

} // namespace

PlayerSkills::PlayerSkills(Engine::Context& context)
    : GameServiceBase(context),
      _database(context),
      _session(context),
      _messenger(context),
      _skills(context) {}

void PlayerSkills::OnSessionDataLoaded() {
    _learnt.reset();
    SetExperience(_session->Upgrades.PlayerExperience());
}

void PlayerSkills::SetExperience(Player::Experience experience) {
    _experience = std::min<std::int64_t>(experience, MaxExperience());
    _session->Upgrades.SetPlayerExperience(_experience);
    _messenger.Broadcast<EventType::PlayerGainedExperience>();
}

// An installation that lacks the graph must not cut the saved experience down to nothing.
std::int64_t PlayerSkills::MaxExperience() const {
    const int levels = _skills.TotalSkills();
    return levels > 0 ? Experience::LevelToExp(levels) : INT32_MAX;
}

bool PlayerSkills::HasSkill(int id) const {
    const auto& node = _skills[id];
    return _session->Upgrades.HasSkill(id) || (!node.IsEmpty() && _skills.IsFree(node.Type));
}

bool PlayerSkills::CanAdd(int id) const {
    return IsCommonSkill(_skills[id].Type) && AvailablePoints() > 0 && !_session->Upgrades.HasSkill(id);
}

bool PlayerSkills::TryAdd(int id) {
    if (!CanAdd(id)) return false;
    const auto& node = _skills[id];
    const int level = GetSkillLevel(node.Type);
    Common::Trace::Log(ToString(node.Type) + ": " + std::to_string(level) + " -> " +
                       std::to_string(level + node.Multiplier));
    Count(id);
    _session->Upgrades.AddSkill(id);
    _messenger.Broadcast<EventType::PlayerSkillsChanged>();
    return true;
}

void PlayerSkills::Reset() {
    _learnt.reset();
    _session->Upgrades.ResetSkills();
}

const PlayerSkills::Summary& PlayerSkills::Learnt() const {
    // The cache is complete before the broadcast, because listeners read it. One of them may reset it again.
    while (!_learnt) {
        const auto& ids = _session->Upgrades.Skills();
        _learnt = Summary();
        for (const int id : ids) Count(id);
        _messenger.Broadcast<EventType::PlayerSkillsChanged>();
    }
    return *_learnt;
}

void PlayerSkills::Count(int id) const {
    const auto& node = _skills[id];
    if (!IsCommonSkill(node.Type)) return;
    _learnt->Levels[node.Type] += node.Multiplier;
    ++_learnt->PointsSpent;
}

int PlayerSkills::GetSkillLevel(SkillType type) const {
    const auto& levels = Learnt().Levels;
    const auto found = levels.find(type);
    return found == levels.end() ? 0 : found->second;
}

const GameDatabase::SkillSettings& PlayerSkills::Settings() const {
    return _database.Settings<GameDatabase::SkillSettings>();
}

int PlayerSkills::MainFuelCapacity() const {
    return Settings().FuelTankCapacity(GetSkillLevel(SkillType::MainFuelCapacity));
}

float PlayerSkills::MainFlightRange() const {
    return Settings().FlightRange(GetSkillLevel(SkillType::MainEnginePower));
}

float PlayerSkills::MainEnginePower() const {
    return Settings().FlightSpeed(GetSkillLevel(SkillType::MainEnginePower));
}

float PlayerSkills::PlanetaryScanner() const {
    return 1 + Settings().ExplorationLootBonus(GetSkillLevel(SkillType::PlanetaryScanner));
}

float PlayerSkills::AttackMultiplier() const {
    return 1 + Settings().AttackBonus(GetSkillLevel(SkillType::ShipAttack));
}

float PlayerSkills::DefenseMultiplier() const {
    return 1 + Settings().DefenseBonus(GetSkillLevel(SkillType::ShipDefense));
}

float PlayerSkills::ExperienceMultiplier() const {
    return 1 + Settings().ExperienceBonus(GetSkillLevel(SkillType::ShipExperience));
}

float PlayerSkills::HeatResistance() const {
    return Settings().HeatResistance(GetSkillLevel(SkillType::HeatDefense));
}

float PlayerSkills::EnergyResistance() const {
    return Settings().EnergyResistance(GetSkillLevel(SkillType::EnergyDefense));
}

float PlayerSkills::KineticResistance() const {
    return Settings().KineticResistance(GetSkillLevel(SkillType::KineticDefense));
}

float PlayerSkills::ShieldStrengthBonus() const {
    return Settings().ShieldStrengthBonus(GetSkillLevel(SkillType::ShieldStrength));
}

float PlayerSkills::ShieldRechargeMultiplier() const {
    return 1 + Settings().ShieldRechargeBonus(GetSkillLevel(SkillType::ShieldRecharge));
}

std::int64_t PlayerSkills::MaxShipExperience() const {
    const auto& settings = Settings();
    const bool isRaised = GetSkillLevel(SkillType::ExceedTheLimits) > 0 && !settings.DisableExceedTheLimits;
    return Constructor::Experience::LevelToExp(isRaised ? settings.IncreasedLevelLimit : settings.MaxPlayerShipsLevel);
}

float PlayerSkills::PriceScale() const {
    return Settings().MerchantPriceFactor(GetSkillLevel(SkillType::Trading));
}

float PlayerSkills::CraftingPriceScale() const {
    return Settings().CraftingPriceFactor(GetSkillLevel(SkillType::CraftingPrice));
}

int PlayerSkills::CraftingLevelModifier() const {
    return -Settings().CraftingLevelReduction(GetSkillLevel(SkillType::CraftingLevel));
}

int PlayerSkills::HangarSlotsThatFit(SizeClass size) const {
    switch (size) {
    case SizeClass::Frigate: return FirstSlots + GetSkillLevel(SkillType::HangarSlot1);
    case SizeClass::Destroyer: return FirstDestroyerSlots + GetSkillLevel(SkillType::HangarSlot2);
    case SizeClass::Cruiser: return GetSkillLevel(SkillType::HangarSlot3);
    case SizeClass::Battleship: return GetSkillLevel(SkillType::HangarSlot4);
    case SizeClass::Titan: return GetSkillLevel(SkillType::HangarSlot5);
    default: return 0;
    }
}

int PlayerSkills::HangarSlotsOfSize(SizeClass size) const {
    if (size < SizeClass::Frigate || size > SizeClass::Titan) return 0;
    return HangarSlotsThatFit(size) - HangarSlotsThatFit(SizeClass{static_cast<int>(size) + 1});
}

} // namespace Player
