#pragma once

#include "database/Enums.h"
#include "world/game/GameServiceBase.h"
#include "world/player/skills/Experience.h"
#include "world/player/skills/SkillType.h"

#include <map>
#include <optional>

namespace GameDatabase {
class Database;
}
namespace Services {
class MessengerContext;
}
namespace Session {
class SessionData;
}

namespace Player {

class Skills;

// The commander's experience, the nodes of the skill graph that were bought with it, and all that they give.
class PlayerSkills : public Game::GameServiceBase {
public:
    explicit PlayerSkills(Engine::Context& context);

    Player::Experience Experience() const { return _experience; }
    void SetExperience(Player::Experience experience);
    std::int64_t MaxExperience() const; // There are no more levels than nodes to buy.

    int AvailablePoints() const { return Experience().Level() - PointsSpent(); }
    int PointsSpent() const { return Learnt().PointsSpent; }

    // By the id of a node. Whether its neighbours are learnt is for the skill screen to check.
    bool HasSkill(int id) const;
    bool CanAdd(int id) const;
    bool TryAdd(int id);
    void Reset();

    int GetSkillLevel(SkillType type) const;

    // The mother ship
    int MainFuelCapacity() const;
    float MainFlightRange() const;
    float MainEnginePower() const;
    int SpaceScanner() const { return GetSkillLevel(SkillType::SpaceScanner); } // in rings of stars
    float PlanetaryScanner() const;

    // Battles
    bool HasRescueUnit() const { return GetSkillLevel(SkillType::MainRescueUnit) > 0; }
    float AttackMultiplier() const;
    float DefenseMultiplier() const;
    float ExperienceMultiplier() const;
    float HeatResistance() const;
    float EnergyResistance() const;
    float KineticResistance() const;
    float ShieldStrengthBonus() const;
    float ShieldRechargeMultiplier() const;
    std::int64_t MaxShipExperience() const;

    // Markets and workshops
    float PriceScale() const;
    bool HasMasterTrader() const { return GetSkillLevel(SkillType::MasterTrader) > 0; }
    float CraftingPriceScale() const;
    int CraftingLevelModifier() const;

    int HangarSlotsThatFit(GameDatabase::SizeClass size) const;
    int HangarSlotsOfSize(GameDatabase::SizeClass size) const; // without the larger ones

private:
    struct Summary {
        std::map<SkillType, int> Levels;
        int PointsSpent = 0;
    };

    void OnSessionDataLoaded() override;
    const Summary& Learnt() const;
    void Count(int id) const;
    const GameDatabase::SkillSettings& Settings() const;

    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    Services::MessengerContext& _messenger;
    const Skills& _skills;
    Player::Experience _experience;
    mutable std::optional<Summary> _learnt; // a cache of the session's set of nodes
};

} // namespace Player
