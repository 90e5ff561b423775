#include "editor/model/ShipValidator.h"

#include "common/containers/Sequences.h"
#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"
#include "editor/model/ComponentTracker.h"
#include "editor/model/ShipLayoutModel.h"

#include <string>

using namespace Constructor;
using Common::Trace;
using GameDatabase::Availability;

namespace ShipEditor::ShipValidator {

namespace {

// Drops the components that `keep` refuses. The last one moves into each gap and is examined next.
template <class Keep> void Filter(SharedComponents& components, Keep keep) {
    for (int i = 0; i < std::ssize(components);) {
        if (keep(components[i]))
            ++i;
        else
            Common::QuickRemove(components, i);
    }
}

std::optional<ComponentInfo> FindReplacement(const ComponentInfo& info, IShipPartsStorage* storage) {
    if (storage) return storage->TryGetComponentReplacement(info);
    return ComponentInfo(&info.Data(), info.Data().PossibleModifications.FirstOrDefault(), info.ModificationQuality());
}

enum class Misfit { IsAnError, IsExpected };

void Repair(ShipLayoutModel layout, ComponentCollection& installed, IShipPartsStorage* storage, Misfit misfit) {
    const SharedComponents before(installed.begin(), installed.end());
    auto components = before;

    Filter(components, [&](const SharedComponent& component) {
        const bool isDisplaced =
            misfit == Misfit::IsExpected && !layout.CanInstall({component->X, component->Y}, component->Info.Data());
        if (!isDisplaced && layout.TryLoad(*component)) return true;
        if (storage) storage->AddComponent(component->Info);
        return false;
    });
    Filter(components, [&](SharedComponent& component) {
        if (component->Info.IsValidModification()) return true;
        const auto replacement = FindReplacement(component->Info, storage);
        if (!replacement) {
            Trace::LogWarning("Removed a module with an unsuitable modification: " + component->Info.Data().Name);
            return false;
        }
        component = std::make_shared<IntegratedComponent>(*component); // copies of the ship share the old one
        component->Info = *replacement;
        return true;
    });

    // A mod's build writes its file at every change, so a sound list is left alone.
    if (components != before) installed.Assign(std::move(components));
}

// False when the ship has to give the satellite up.
bool RepairSatellite(CommonSatellite* satellite, ComponentTracker& tracker, IShipPartsStorage* storage, Misfit misfit) {
    if (!satellite) return true;
    if (tracker.IsCompatible(satellite->Information())) {
        Repair({SatelliteLocation::Left, satellite->Information(), tracker}, satellite->Components, storage, misfit);
        return true;
    }
    Trace::LogWarning("Removed a satellite that doesn't suit its ship: " + satellite->Name());
    if (!storage) return false;
    storage->AddSatellite(satellite->Information());
    for (const auto& component : satellite->Components) storage->AddComponent(component->Info);
    return false;
}

void RepairShip(CommonShip& ship, IShipPartsStorage* storage, Misfit misfit) {
    ComponentTracker tracker(ship);
    Repair({ship.Model(), tracker}, ship.Components, storage, misfit);
    if (!RepairSatellite(ship.FirstSatellite().get(), tracker, storage, misfit)) ship.SetFirstSatellite(nullptr);
    if (!RepairSatellite(ship.SecondSatellite().get(), tracker, storage, misfit)) ship.SetSecondSatellite(nullptr);
}

bool AllFit(ShipLayoutModel layout, const ComponentCollection& components) {
    for (const auto& component : components)
        if (!layout.TryLoad(*component)) return false;
    return true;
}

bool IsSatelliteValid(const CommonSatellite* satellite, ComponentTracker& tracker) {
    if (!satellite) return true;
    if (tracker.IsCompatible(satellite->Information()))
        return AllFit({SatelliteLocation::Left, satellite->Information(), tracker}, satellite->Components);
    Trace::LogError("Incompatible satellite found: " + satellite->Name());
    return false;
}

// Empty for a component that is allowed.
std::string WhyForbidden(const IntegratedComponent& component) {
    const auto& data = component.Info.Data();
    if (data.Availability == Availability::None) return "Found a module that isn't available to players: " + data.Name;
    if (const int level = component.Info.Level(); level > 0)
        return "Found a module with +" + std::to_string(level) + " upgrade: " + data.Name;
    if (data.Availability == Availability::Special && !component.Locked)
        return "Found a special module in the wrong place: " + data.Name;
    return {};
}

bool HasForbidden(const ComponentCollection& components) {
    for (const auto& component : components) {
        const auto reason = WhyForbidden(*component);
        if (reason.empty()) continue;
        Trace::LogError(reason);
        return true;
    }
    return false;
}

} // namespace

void RemoveInvalidParts(CommonShip& ship, IShipPartsStorage* storage) {
    RepairShip(ship, storage, Misfit::IsAnError);
}

void RemoveDisplacedParts(CommonShip& ship, IShipPartsStorage& storage) {
    RepairShip(ship, &storage, Misfit::IsExpected);
}

bool HasForbiddenComponents(const CommonShip& ship) {
    return HasForbidden(ship.Components) ||
           (ship.FirstSatellite() && HasForbidden(ship.FirstSatellite()->Components)) ||
           (ship.SecondSatellite() && HasForbidden(ship.SecondSatellite()->Components));
}

bool IsLayoutValid(const CommonShip& ship) {
    ComponentTracker tracker(ship);
    return AllFit({ship.Model(), tracker}, ship.Components) && IsSatelliteValid(ship.FirstSatellite().get(), tracker) &&
           IsSatelliteValid(ship.SecondSatellite().get(), tracker);
}

} // namespace ShipEditor::ShipValidator
