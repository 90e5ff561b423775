#include "world/starmap/stars/GalaxyOverview.h"

#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/PlayerShipObject.h"
#include "world/starmap/stars/StarLook.h"

#include <algorithm>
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
    JoinTerritories({area.X * DistanceBetweenStars, area.Y * DistanceBetweenStars});

    _marks.Clear();
    for (const auto& [id, territory] : _territories) _marks.Add(territory.Name());
    for (const auto& [id, star] : stars) star.AddGalaxyMarks(_marks);
    _unitsPerScreenUnit = 0;
}

void GalaxyOverview::JoinTerritories(Common::Vector2 origin) {
    struct Parts {
        std::vector<Engine::Mesh::Vertex> Vertices;
        std::vector<std::uint32_t> Triangles;

        void Add(const Engine::Shape& shape, Common::Vector2 offset) { AddToMesh(shape, offset, Vertices, Triangles); }
        Engine::Mesh Join(const Engine::Sprite& picture) {
            Engine::Mesh mesh(std::move(Vertices), std::move(Triangles));
            mesh.Texture = picture.Texture;
            return mesh;
        }
    };
    std::vector<std::pair<Common::Color, Parts>> colors;
    Parts stars;
    for (const auto& [id, territory] : _territories) {
        auto found = std::ranges::find(colors, territory.Color(), &std::pair<Common::Color, Parts>::first);
        if (found == colors.end()) found = colors.insert(found, {territory.Color(), {}});
        found->second.Add(territory.Surface(), territory.Home() - origin);
        stars.Add(territory.Stars(), territory.Home() - origin);
    }
    _origin = origin;
    _stars = stars.Join(_shared.Glow);
    _surfaces.clear();
    for (auto& [color, parts] : colors) _surfaces.push_back({color, parts.Join(_shared.Border)});
}

void GalaxyOverview::PlaceMarks(const MapView& view, float finalZoom) {
    const bool isLeaving = finalZoom < StarLook::SwitchToGalaxyDistance;
    const float unitsPerScreenUnit = 2 * finalZoom / view.ScreenSize.Y;
    if (!isLeaving && unitsPerScreenUnit != _unitsPerScreenUnit) {
        _unitsPerScreenUnit = unitsPerScreenUnit;
        _marks.Place(unitsPerScreenUnit,
                     {PositionOnMap(_motherShip.CurrentStar()), PlayerShipObject::SizeAt(finalZoom) / 2,
                      _motherShip.FlightRange() * DistanceBetweenStars});
    }
    _marks.Prepare(view);
}

std::optional<int> GalaxyOverview::Pick(Common::Vector2 point, const MapView& view) const {
    const auto star = _marks.Pick(point, view);
    return star == _motherShip.Position() ? std::nullopt : star;
}

void GalaxyOverview::Paint(Engine::Canvas& canvas, float opacity) const {
    if (opacity <= 0) return;
    for (const auto& surface : _surfaces)
        canvas.Draw(surface.Mesh, {.Position = _origin},
                    {.Tint = surface.Tint.WithAlpha(0.95f * opacity), .Z = MapDepth::Borders});
    canvas.Draw(_stars, {.Position = _origin}, {.Tint = {1, 1, 1, 0.4f * opacity}, .Z = MapDepth::Halos});
}

} // namespace Galaxy
