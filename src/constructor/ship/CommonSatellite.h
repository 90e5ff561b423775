#pragma once

#include "constructor/components/IntegratedComponent.h"

namespace Constructor {

// A small craft that flies beside a ship, with what is installed on it.
class CommonSatellite {
public:
    CommonSatellite(const GameDatabase::Satellite& information, SharedComponents components);
    explicit CommonSatellite(const GameDatabase::SatelliteBuild& build);
    // Edits the build itself: every change is written back.
    CommonSatellite(const GameDatabase::SatelliteBuild& build, GameDatabase::Database& database);

    std::string Name() const;
    const GameDatabase::Satellite& Information() const { return _information; }

    ComponentCollection Components;

    bool DataChanged() const { return _dataChanged; }
    void SetDataChanged(bool changed) { _dataChanged = changed && !_editedBuild; }

private:
    const GameDatabase::Satellite& _information;
    const GameDatabase::SatelliteBuild* _editedBuild = nullptr;
    bool _dataChanged = false;
    Common::Subscription _componentsChanged;
};

// Of the same components, in a list of its own. None for none.
std::shared_ptr<CommonSatellite> CreateCopy(const std::shared_ptr<CommonSatellite>& satellite);

bool IsSuitable(const GameDatabase::Satellite& satellite, GameDatabase::SizeClass shipSize, float shipModelScale);

} // namespace Constructor
