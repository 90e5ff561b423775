#include "world/starmap/stars/GalaxyOverview.h"

#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/PlayerShipObject.h"
#include "world/starmap/stars/StarLook.h"

#include <utility>

namespace Galaxy {

void GalaxyOverview::Clear() {
    _territories.clear();
}

// The player knows the regions of the stars that were visited.
void GalaxyOverview::Show(const Common::Rect& area, const std::map<int, StarView>& stars) {
    auto old = std::exchange(_territories, {});
    for (const auto star : _map.GetVisibleStars({area.X, area.Y}, {area.Right(), area.Top()})) {
        if (!star.IsVisited()) continue;
        const auto& region = star.Region();
        if (region.IsUnoccupied() || _territories.contains(region.Id())) continue;
        if (auto kept = old.extract(region.Id()))
            _territories.insert(std::move(kept));
        else
            _territories.try_emplace(region.Id(), region, _shared);
    }

    _marks.Clear();
    for (const auto& [id, territory] : _territories) _marks.Add(territory.Name());
    for (const auto& [id, star] : stars) star.AddGalaxyMarks(_marks);
    _unitsPerScreenUnit = 0;
}

void GalaxyOverview::PlaceMarks(const MapView& view, float finalZoom) {
    const bool isLeaving = finalZoom < StarLook::SwitchToGalaxyDistance;
    const float unitsPerScreenUnit = 2 * finalZoom / view.ScreenSize.Y;
    if (isLeaving || unitsPerScreenUnit == _unitsPerScreenUnit) return;
    _unitsPerScreenUnit = unitsPerScreenUnit;
    _marks.Place(unitsPerScreenUnit, {PositionOnMap(_motherShip.CurrentStar()), PlayerShipObject::SizeAt(finalZoom) / 2,
                                      _motherShip.FlightRange() * DistanceBetweenStars});
}

std::optional<int> GalaxyOverview::Pick(Common::Vector2 point, const MapView& view) const {
    const auto star = _marks.Pick(point, view);
    return star == _motherShip.Position() ? std::nullopt : star;
}

void GalaxyOverview::Paint(Engine::Canvas& canvas, float opacity) const {
    if (opacity <= 0) return;
    for (const auto& [id, territory] : _territories) territory.Paint(canvas, opacity);
}

} // namespace Galaxy
