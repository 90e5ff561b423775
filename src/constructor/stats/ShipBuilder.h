#pragma once

#include "constructor/components/ComponentConverter.h"
#include "constructor/ship/CommonSatellite.h"
#include "constructor/ship/ShipModel.h"
#include "constructor/stats/ShipSpecification.h"

namespace Constructor {

class CommonShip;

// Works out what a ship can do in a battle:
//
//     auto builder = ship.CreateBuilder();
//     builder.Bonuses.DamageMultiplier *= skillBonus;
//     const auto specification = builder.Build(database.Settings<ShipSettings>());
class ShipBuilder {
public:
    ShipBuilder(std::shared_ptr<const ShipModel> model, const ComponentCollection& components);
    explicit ShipBuilder(const CommonShip& ship);               // without its satellites and the bonus of its level
    explicit ShipBuilder(const GameDatabase::ShipBuild& build); // a drone

    int ShipVisualLevel = 0;
    GameDatabase::DifficultyClass ShipVisualDifficulty = GameDatabase::DifficultyClass::Default;
    int ExtraDroneBayCapacity = 0;
    ShipBonuses Bonuses;
    ColorScheme ShipColor;
    ColorScheme TurretColor;
    const GameDatabase::BehaviorTreeModel* CustomAi = nullptr;

    void AddSatellite(std::shared_ptr<const CommonSatellite> satellite, CompanionLocation location);
    void SetConverter(ComponentConverter converter); // none: the components as they are

    int Size() const; // in cells, half of the satellites' included
    std::vector<ComponentSpec> Components();
    std::vector<WeaponPlatform> GetPlatforms(const GameDatabase::ShipSettings& settings) const;

    // The result refers to the settings and to database records.
    ShipSpecification Build(const GameDatabase::ShipSettings& settings);

private:
    ShipBuilder(std::shared_ptr<const ShipModel> model, SharedComponents components);

    std::shared_ptr<const ShipModel> _model;
    SharedComponents _components;
    std::vector<std::pair<std::shared_ptr<const CommonSatellite>, CompanionLocation>> _satellites;
    ComponentConverter _converter = ConvertComponent;
};

} // namespace Constructor
