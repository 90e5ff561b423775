#pragma once

#include "constructor/ship/CommonSatellite.h"
#include "constructor/ship/Experience.h"
#include "constructor/ship/ShipColorScheme.h"
#include "constructor/ship/ShipModel.h"

#include <optional>

namespace Constructor {

class ShipBuilder;

// A ship as its owner knows it: hull, equipment, satellites, experience and paint. What it can do in a battle is worked
// out by its builder.
class CommonShip {
public:
    CommonShip(std::shared_ptr<ShipModel> model, SharedComponents components,
               const GameDatabase::BehaviorTreeModel* customAi = nullptr);
    CommonShip(const GameDatabase::ShipBuild& build, const GameDatabase::Database& database);

    // Grows stronger with the difficulty class of its build.
    static std::shared_ptr<CommonShip> CreateEnemy(const GameDatabase::ShipBuild& build,
                                                   const GameDatabase::Database& database);
    // A copy to fight in the arena: without experience, its strength is `powerMultiplier`.
    static std::shared_ptr<CommonShip> CreateForArena(const CommonShip& original, float powerMultiplier);
    // Edits the build itself: every change of the equipment is written back.
    static std::shared_ptr<CommonShip> CreateForEditor(const GameDatabase::ShipBuild& build,
                                                       GameDatabase::Database& database);

    GameDatabase::ItemId<GameDatabase::Ship> Id() const { return _model->Id(); }
    ShipModel& Model() { return *_model; }
    const ShipModel& Model() const { return *_model; }
    const std::shared_ptr<ShipModel>& SharedModel() const { return _model; }

    // An empty name stands for that of the hull. Arena copies can't be renamed, and builds keep their number.
    std::string Name() const;
    void SetName(std::string name);

    ComponentCollection Components;
    ShipColorScheme ColorScheme;

    const std::shared_ptr<CommonSatellite>& FirstSatellite() const { return _firstSatellite; }
    void SetFirstSatellite(std::shared_ptr<CommonSatellite> satellite);
    const std::shared_ptr<CommonSatellite>& SecondSatellite() const { return _secondSatellite; }
    void SetSecondSatellite(std::shared_ptr<CommonSatellite> satellite);

    Constructor::Experience Experience() const { return _experience; }
    void SetExperience(Constructor::Experience experience);

    GameDatabase::DifficultyClass ExtraThreatLevel() const { return _extraThreatLevel; }
    const GameDatabase::BehaviorTreeModel* CustomAi() const { return _customAi; }

    ShipBuilder CreateBuilder() const;

    // Has anything about the ship changed since it was saved?
    bool DataChanged() const;
    void SetDataChanged(bool changed);

private:
    std::shared_ptr<ShipModel> _model;
    std::string _name;
    std::shared_ptr<CommonSatellite> _firstSatellite;
    std::shared_ptr<CommonSatellite> _secondSatellite;
    Constructor::Experience _experience;
    const GameDatabase::BehaviorTreeModel* _customAi;
    GameDatabase::DifficultyClass _extraThreatLevel = GameDatabase::DifficultyClass::Default;
    std::optional<float> _arenaPower;
    const GameDatabase::ShipBuild* _editedBuild = nullptr;
    bool _dataChanged = false;
    Common::Subscription _componentsChanged;
};

// A hull's equipment that the player has saved under a name, to install it again.
struct ShipPreset {
    explicit ShipPreset(const GameDatabase::Ship& ship) : Ship(ship) {}

    const GameDatabase::Ship& Ship;
    std::string Name;
    ComponentCollection Components;
    std::shared_ptr<CommonSatellite> FirstSatellite;
    std::shared_ptr<CommonSatellite> SecondSatellite;
    bool HasLostParts = false; // it was saved with something that the database no longer has
};

} // namespace Constructor
