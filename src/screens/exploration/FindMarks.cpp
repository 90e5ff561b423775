#include "screens/exploration/FindMarks.h"

#include "combat/motion/Angles.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "gui/FreePlace.h"
#include "gui/touch/Circles.h"
#include "gui/touch/RoundControl.h"
#include "gui/UiTheme.h"
#include "screens/battle/hud/InPlay.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <cmath>
#include <ranges>

using Common::Vector2;

namespace Screens {
namespace {

constexpr std::size_t RingCount = 3;
constexpr float RingRadius = 26;
constexpr Vector2 HalfRing{48, 54}; // with its arrow and its distance
constexpr Vector2 HalfDot{8, 8};
constexpr Common::Color Dark{0.015f, 0.035f, 0.06f};

} // namespace

FindMarks::FindMarks(Form& window, std::string_view name, const Combat::Scene& scene)
    : Widget(window, name),
      _scene(scene),
      _shipsBelow(scene),
      _edge(*this, scene) {}

void FindMarks::AddBeacon(Combat::Unit& unit) {
    _finds.push_back(Combat::Share(&unit));
}

void FindMarks::RemoveBeacon(const Combat::Unit& unit) {
    std::erase_if(_finds, [&](const auto& find) { return find.get() == &unit; });
}

void FindMarks::KeepClearOf(const std::vector<const Engine::Control*>& frame,
                            const std::vector<Gui::RoundControl*>& touchControls) {
    _edge.KeepClearOf(frame);
    _touchControls = touchControls;
}

void FindMarks::Tick(float elapsedTime) {
    std::erase_if(_finds, [](const auto& find) { return !IsInPlay(find); });
    if (Height() <= 0) return;

    const auto ways = WaysOutOfSight();
    _places.clear();
    _rings.Show(ways | std::views::take(RingCount), [this](Ring& ring, const Way& way) { Show(ring, way); });
    _dots.Show(ways | std::views::drop(RingCount),
               [this](Dot& dot, const Way& way) { dot.SetShift(FreePlace(way.Direction, HalfDot)); });
    for (auto* ring : _rings.Rows()) _shipsBelow.Fade(*ring, elapsedTime);
    for (auto* dot : _dots.Rows()) _shipsBelow.Fade(*dot, elapsedTime);
}

// The nearest comes first.
std::vector<FindMarks::Way> FindMarks::WaysOutOfSight() const {
    const auto* ship = _scene.PlayerShip();
    const auto from = ship ? ship->Body().VisualPosition() : _scene.Camera.Position;
    std::vector<Way> ways;
    for (const auto& find : _finds) {
        const auto position = find->Body().VisualPosition();
        const auto direction = _edge.ToView(position);
        if (Reach(direction) > 1) ways.push_back({direction, (position - from).Length()});
    }
    std::ranges::sort(ways, {}, &Way::Distance);
    return ways;
}

void FindMarks::Show(Ring& ring, const Way& way) {
    const auto place = FreePlace(way.Direction, HalfRing);
    _places.push_back(place);
    ring.SetShift(place);

    const Vector2 target{way.Direction.X * Width() / 2, way.Direction.Y * Height() / 2};
    ring.Pointer.SetRotation(Combat::Angle(target - place));
    ring.Distance.Set(Texts().GetString("$ExplorationDistance", std::lrint(way.Distance)));
    // An arrow that points down needs the room below the ring.
    const bool pointsDown = target.Y < place.Y && 0.4f * std::abs(target.X - place.X) < place.Y - target.Y;
    ring.Label.SetShift({0, pointsDown ? HalfRing.Y - 12 : 12 - HalfRing.Y});
}

Vector2 FindMarks::FreePlace(Vector2 direction, Vector2 halfSize) const {
    return Gui::FindFreePlace(
        direction, [&](Vector2 way) { return _edge.Place(way, halfSize); },
        [&](Vector2 place) { return IsFree(place, halfSize); });
}

bool FindMarks::IsFree(Vector2 place, Vector2 halfSize) const {
    const auto overlaps = [&](Vector2 other, Vector2 otherHalfSize) {
        const auto distance = place - other, room = halfSize + otherHalfSize;
        return std::abs(distance.X) < room.X && std::abs(distance.Y) < room.Y;
    };
    return std::ranges::none_of(_places, [&](Vector2 ring) { return overlaps(ring, HalfRing); }) &&
           std::ranges::none_of(_touchControls, [&](const auto* control) {
               const auto area = control->ScreenArea();
               return control->IsShown() && overlaps(area.Center() - Vector2{Width(), Height()} / 2, area.Size() / 2);
           });
}

void FindMarks::Dot::Paint(std::vector<Engine::Shape>& picture) {
    auto& shape = picture.emplace_back();
    Gui::AddDisc(shape, {}, Width() / 2 + 1.5f, Dark, Dark);
    const auto color = Theme().GetColor("Icon");
    Gui::AddDisc(shape, {}, Width() / 2, color, color);
}

void FindMarks::Ring::Paint(std::vector<Engine::Shape>& picture) {
    auto& shape = picture.emplace_back();
    Gui::AddDisc(shape, {}, RingRadius, Dark.WithAlpha(0.75f), Dark.WithAlpha(0.75f));
    Gui::AddRing(shape, {}, RingRadius, 2, Theme().GetColor("Icon"));
}

void FindMarks::Arrow::Paint(std::vector<Engine::Shape>& picture) {
    constexpr float Length = 11, HalfWidth = 7;
    constexpr float Start = RingRadius + 5;
    const auto color = Theme().GetColor("Icon");
    const Engine::Vertex tip{{Start + Length, 0}, {}, color};
    picture.emplace_back().Add({{Start, HalfWidth}, {}, color}, tip, tip, {{Start, -HalfWidth}, {}, color});
}

} // namespace Screens
