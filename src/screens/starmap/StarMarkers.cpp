#include "screens/starmap/StarMarkers.h"

#include "common/math/Geometry.h"
#include "common/text/Format.h"
#include "gui/FreePlace.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;

namespace Screens {

void StarMarkers::Show(std::optional<Vector2> wayHome, const std::vector<Vector2>& waysToQuests) {
    if (Width() <= 0 || Height() <= 0) return;
    _places.clear();
    _home.SetActive(wayHome.has_value());
    if (wayHome) Place(_home, *wayHome);
    _quests.Show(waysToQuests, [this](Marker& marker, Vector2 way) { Place(marker, way); });
}

bool StarMarkers::IsOneAt(Vector2 point) const {
    constexpr float Radius = 32; // What peeps out from behind a marker can be chosen.
    const auto middle = ScreenArea().Center();
    return std::ranges::any_of(_places,
                               [&](Vector2 place) { return Common::Distance(middle + place, point) < Radius; });
}

void StarMarkers::Place(Marker& marker, Vector2 way) {
    const auto place = FreePlace(way);
    _places.push_back(place);
    marker.SetShift(place);
    marker.Arrow.SetRotation(Common::RotationHelpers::Angle(way));
    marker.Distance.Set(Common::ValueFormatter::AsDecimal(way.Length(), 1));
}

Vector2 StarMarkers::FreePlace(Vector2 way) const {
    constexpr float Room = 84;
    const auto onEdge = [this](Vector2 direction) {
        const float reach = std::max(std::abs(direction.X) / (Width() / 2), std::abs(direction.Y) / (Height() / 2));
        return reach > 0 ? direction / reach : Vector2{};
    };
    return Gui::FindFreePlace(way, onEdge, [this](Vector2 place) {
        return std::ranges::none_of(_places, [&](Vector2 other) { return Common::Distance(other, place) < Room; });
    });
}

} // namespace Screens
