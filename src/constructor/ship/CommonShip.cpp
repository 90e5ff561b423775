/*
 * Assembles ships for play, for the arena and for the build editor, and hands their state to a
 * builder that works out the battle stats. Each factory makes the ship through a constructor and
 * then sets the field that tells its kind: the threat level, the arena power or the edited build.
 * `Name`, `SetName` and `CreateBuilder` look at these later. Changes are tracked piecewise, in the
 * ship, its satellites, its model and its paint, and `DataChanged` puts them together.
 */
#include "constructor/ship/CommonShip.h"

#include "common/Trace.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"

#include <stdexcept>

namespace Constructor {

CommonShip::CommonShip(std::shared_ptr<ShipModel> model, SharedComponents components,
                       const GameDatabase::BehaviorTreeModel* customAi)
    : Components(std::move(components)),
      _model(std::move(model)),
      _customAi(customAi),
      _componentsChanged(Components.DataChangedEvent.Subscribe([this] { _dataChanged = true; })) {
    if (!_model) throw std::invalid_argument("ShipWrapper is null");
}

// A ship made from a build reads as changed from the start, if only because a new colour scheme
// does, until `SetDataChanged(false)` is called.
CommonShip::CommonShip(const GameDatabase::ShipBuild& build, const GameDatabase::Database& database)
    : CommonShip(std::make_shared<ShipModel>(build, &database), FromDatabase(build.Components, true), build.CustomAI) {
    if (build.LeftSatelliteBuild) SetFirstSatellite(std::make_shared<CommonSatellite>(*build.LeftSatelliteBuild));
    if (build.RightSatelliteBuild) SetSecondSatellite(std::make_shared<CommonSatellite>(*build.RightSatelliteBuild));
    if (build.RandomColor) {
        // The saturation is held to a quarter of the draw: 0.8 gives 0.2, which is stored as 51 of
        // 255.
        Common::Random random;
        ColorScheme.SetType(ShipColorScheme::SchemeType::Hsv);
        ColorScheme.SetHue(random.NextFloat());
        ColorScheme.SetSaturation(random.NextFloat() * 0.25f);
    }
}

std::shared_ptr<CommonShip> CommonShip::CreateEnemy(const GameDatabase::ShipBuild& build,
                                                    const GameDatabase::Database& database) {
    auto ship = std::make_shared<CommonShip>(build, database);
    ship->_extraThreatLevel = build.DifficultyClass;
    return ship;
}

// The copy has its own component list and satellites but shares the model, so a change to the
// added cells or modifications shows in both ships. Its experience stays at 0 points, which
// multiplies by 11^0 = 1 and leaves `powerMultiplier` as the only factor.
std::shared_ptr<CommonShip> CommonShip::CreateForArena(const CommonShip& original, float powerMultiplier) {
    SharedComponents components(original.Components.begin(), original.Components.end());
    auto ship = std::make_shared<CommonShip>(original._model, std::move(components), original._customAi);
    ship->_name = original.Name();
    ship->SetFirstSatellite(CreateCopy(original._firstSatellite));
    ship->SetSecondSatellite(CreateCopy(original._secondSatellite));
    ship->_arenaPower = powerMultiplier;
    return ship;
}

std::shared_ptr<CommonShip> CommonShip::CreateForEditor(const GameDatabase::ShipBuild& build,
                                                        GameDatabase::Database& database) {
    auto ship = std::make_shared<CommonShip>(std::make_shared<ShipModel>(build, &database),
                                             FromDatabase(build.Components, false), build.CustomAI);
    const auto edit = [&](const GameDatabase::SatelliteBuild* satellite) {
        return satellite ? std::make_shared<CommonSatellite>(*satellite, database) : nullptr;
    };
    ship->SetFirstSatellite(edit(build.LeftSatelliteBuild));
    ship->SetSecondSatellite(edit(build.RightSatelliteBuild));
    ship->_editedBuild = &build;
    // Takes the place of the constructor's handler, so a change is saved at once and doesn't raise
    // `_dataChanged`. The lambda refers to the component list and not to the shared pointer, which
    // would make the ship keep itself alive.
    ship->_componentsChanged =
        ship->Components.DataChangedEvent.Subscribe([&build, &database, &components = ship->Components] {
            Common::Trace::Log("EditorModeShip.SaveComponents");
            database.SetComponents(build, ToDatabase(components));
            database.SaveShipBuild(build.Id);
        });
    return ship;
}

std::string CommonShip::Name() const {
    if (_editedBuild) return _editedBuild->Id.ToString();
    return _name.empty() ? _model->OriginalName() : _name;
}

void CommonShip::SetName(std::string name) {
    if (_arenaPower) throw std::logic_error("Ships in the arena keep their name");
    // A build is known by its id, so a new name is dropped without an error or a change mark.
    if (_editedBuild) return;
    _name = std::move(name);
    _dataChanged = true;
}

void CommonShip::SetFirstSatellite(std::shared_ptr<CommonSatellite> satellite) {
    _firstSatellite = std::move(satellite);
    _dataChanged = true;
}

void CommonShip::SetSecondSatellite(std::shared_ptr<CommonSatellite> satellite) {
    _secondSatellite = std::move(satellite);
    _dataChanged = true;
}

void CommonShip::SetExperience(Constructor::Experience experience) {
    _experience = experience;
    _dataChanged = true;
}

ShipBuilder CommonShip::CreateBuilder() const {
    ShipBuilder builder(*this);
    auto& bonuses = builder.Bonuses;
    const auto multiply = [&](float power) {
        for (auto* bonus : {&bonuses.ArmorPointsMultiplier, &bonuses.ShieldPointsMultiplier, &bonuses.DamageMultiplier,
                            &bonuses.RammingDamageMultiplier})
            *bonus = *bonus * power;
    };
    // Multiplies what the bonuses already hold: at level 50 the factor is 11^0.5, about 3.3.
    multiply(_experience.PowerMultiplier());
    // Tests whether a power was given, not its value: a multiplier of 0 is applied as well.
    if (_arenaPower) multiply(*_arenaPower);

    if (_firstSatellite) builder.AddSatellite(_firstSatellite, CompanionLocation::Left);
    if (_secondSatellite) builder.AddSatellite(_secondSatellite, CompanionLocation::Right);
    // The seed is the low 32 bits of the experience points, so building the same enemy again
    // starts from the same seed.
    if (_extraThreatLevel != GameDatabase::DifficultyClass::Default)
        builder.SetConverter(EnemyComponentConverter(
            _experience.Level(), Common::Random(static_cast<std::int32_t>(std::int64_t(_experience)))));
    return builder;
}

bool CommonShip::DataChanged() const {
    return _dataChanged || (_firstSatellite && _firstSatellite->DataChanged()) ||
           (_secondSatellite && _secondSatellite->DataChanged()) || _model->DataChanged() || ColorScheme.IsChanged;
}

// Raising the flag touches only the ship's own, while clearing has to reach every part that
// `DataChanged` asks, or the ship would still read as changed. A model shared with an arena copy
// is cleared for both.
void CommonShip::SetDataChanged(bool changed) {
    _dataChanged = changed;
    if (changed) return;
    if (_firstSatellite) _firstSatellite->SetDataChanged(false);
    if (_secondSatellite) _secondSatellite->SetDataChanged(false);
    _model->SetDataChanged(false);
    ColorScheme.IsChanged = false;
}

} // namespace Constructor
