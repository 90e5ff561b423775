#include "world/starmap/stars/StarField.h"

#include "common/math/Geometry.h"
#include "session/StarLayout.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/starmap/GalaxyFilter.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>
#include <utility>

using Common::Rect;
using Common::Vector2;
using Player::ViewMode;

namespace Galaxy {
namespace {

// How far a star's light, border and labels reach, as a share of the zoom but at least one step between stars.
float Overhang(const MapView& view) {
    return std::max(DistanceBetweenStars, 0.15f * view.Zoom);
}

Rect Widened(const Rect& area, float margin) {
    return {area.X - margin, area.Y - margin, area.Width + 2 * margin, area.Height + 2 * margin};
}

// The view in steps between stars, rounded outward to a grid, so that most frames of a pan leave it as it is.
Rect CoveredArea(const MapView& view, ViewMode mode) {
    const float grid = mode == ViewMode::GalaxyMap ? 16 : 1;
    const auto area = Widened(view.Area(), Overhang(view) / 2);
    const auto down = [&](float units) { return std::floor(units / DistanceBetweenStars / grid) * grid; };
    const Vector2 min{down(area.X), down(area.Y)};
    return {min.X, min.Y, down(area.Right()) + grid - min.X, down(area.Top()) + grid - min.Y};
}

} // namespace

StarField::StarField(Engine::Context& context) : _motherShip(context), _map(context), _shared(context) {}

const StarView* StarField::Find(int starId) const {
    const auto found = _stars.find(starId);
    return found != _stars.end() ? &found->second : nullptr;
}

std::optional<int> StarField::Pick(Vector2 point, float radius) const {
    std::optional<int> nearest;
    for (const auto& [id, star] : _stars) {
        const float distance = Common::Distance(star.Position(), point);
        if (distance >= radius || id == _motherShip.Position()) continue;
        nearest = id;
        radius = distance;
    }
    return nearest;
}

// Another star in reach may bring its neighbours into reach, and their borders go on around it.
void StarField::UpdateStar(int starId) {
    _flightRange = 0;
    _overview.Clear();
    auto changed = Session::StarLayout::GetAdjacentStars(starId, 1);
    changed.push_back(starId);
    for (const int id : changed)
        if (const auto found = _stars.find(id); found != _stars.end())
            found->second = StarView(_map.GetStarById(id), _shared);
    _area.reset(); // The change may bring the star into the galaxy view, or take it out.
}

void StarField::UpdateAllStars() {
    _overview.Clear();
    for (auto& [id, star] : _stars) star = StarView(_map.GetStarById(id), _shared);
    _area.reset();
}

void StarField::Update(const MapView& view, ViewMode mode, float finalZoom, float elapsedTime) {
    const auto area = CoveredArea(view, mode);
    if (area != _area || mode != _mode) UpdateVisibleStars(area, mode);
    UpdateReach();

    _time += elapsedTime;
    _look.Update(view.Zoom, elapsedTime);
    if (_isFading) FadeStars(elapsedTime);
    if (mode == ViewMode::GalaxyMap) _overview.PlaceMarks(view, finalZoom);
}

void StarField::UpdateReach() {
    const float range = _motherShip.FlightRange();
    const bool isOutdated = std::exchange(_flightRange, range) != range;
    for (auto& [id, star] : _stars)
        if (isOutdated || !star.IsInReach) star.IsInReach = IsInReach(id);
}

// Most distant stars have no known one near them, which is quick to see.
bool StarField::IsInReach(int starId) const {
    const auto isVisited = [this](int id) { return _map.GetStarById(id).IsVisited(); };
    if (isVisited(starId)) return true;
    constexpr float farthestRing = 9; // The mother ship looks no further for a known star.
    const int farthest = int(std::min(_flightRange + 2, farthestRing));
    for (int steps = 1; steps <= farthest; ++steps)
        if (std::ranges::any_of(Session::StarLayout::GetAdjacentStars(starId, steps), isVisited))
            return _motherShip.IsStarReachable(starId);
    return false;
}

void StarField::FadeStars(float elapsedTime) {
    for (auto& star : _leaving) Fade(star.Opacity, false, elapsedTime);
    std::erase_if(_leaving, [](const StarView& star) { return star.Opacity <= 0; });
    _isFading = !_leaving.empty();
    for (auto& [id, star] : _stars) {
        Fade(star.Opacity, true, elapsedTime);
        if (star.Opacity < 1) _isFading = true;
    }
}

void StarField::UpdateVisibleStars(const Rect& area, ViewMode mode) {
    const bool fades = mode != _mode;
    _area = area;
    _mode = mode;
    _isFading |= fades;

    auto old = std::exchange(_stars, {});
    for (const auto star : StarsIn(area, mode)) {
        if (auto kept = old.extract(star.Id()))
            _stars.insert(std::move(kept));
        else
            _stars.try_emplace(star.Id(), star, _shared).first->second.Opacity = fades ? 0 : 1;
    }
    if (fades)
        for (auto& [id, star] : old) _leaving.push_back(std::move(star));
    if (mode == ViewMode::GalaxyMap) _overview.Show(area, _stars);
}

std::vector<Star> StarField::StarsIn(const Rect& area, ViewMode mode) const {
    if (mode == ViewMode::StarSystem) return {_motherShip.CurrentStar()};
    const Vector2 min{area.X, area.Y};
    const Vector2 max{area.Right(), area.Top()};
    return mode == ViewMode::GalaxyMap ? _shared.Filter.GetVisibleStars(min, max) : _map.GetVisibleStars(min, max);
}

void StarField::ForEachInView(const MapView& view, const auto& visit) const {
    if (_look.Share(StarLook::State::Normal) + _look.Share(StarLook::State::Map) <= 0) return;
    const auto area = Widened(view.Area(), Overhang(view));
    for (const auto& [id, star] : _stars)
        if (area.Contains(star.Position())) visit(star);
    for (const auto& star : _leaving) visit(star);
}

void StarField::PaintLight(Engine::Canvas& canvas, const MapView& view) const {
    ForEachInView(view, [&](const StarView& star) { star.DrawLight(canvas, _look, _time); });
    _overview.Paint(canvas, _look.Share(StarLook::State::Galaxy));
}

void StarField::PaintMarks(Engine::Canvas& canvas, const MapView& view, Vector2 ship) const {
    ForEachInView(view, [&](const StarView& star) { star.DrawMarks(canvas, view, _look, _time, ship); });
    _overview.PaintMarks(canvas, view, _look.Share(StarLook::State::Galaxy));
}

} // namespace Galaxy
