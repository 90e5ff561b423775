#include "screens/starmap/HomeStarMarker.h"

#include "common/math/Geometry.h"
#include "common/text/Format.h"

#include <algorithm>
#include <cmath>

namespace Screens {

void HomeStarMarker::Show(std::optional<Common::Vector2> offset) {
    _panel.SetActive(offset.has_value());
    if (!offset || Width() <= 0 || Height() <= 0) return;
    _distance.Set(Common::ValueFormatter::AsDecimal(offset->Length(), 1));

    const auto home = -*offset;
    const float beyondEdge = std::max(std::abs(home.X) / (Width() / 2), std::abs(home.Y) / (Height() / 2));
    if (beyondEdge <= 0) return;
    _panel.SetShift(home / beyondEdge);
    _arrow.SetRotation(Common::RotationHelpers::Angle(home));
}

} // namespace Screens
