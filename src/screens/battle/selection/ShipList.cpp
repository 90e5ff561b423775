#include "screens/battle/selection/ShipList.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/Threat.h"
#include "engine/controls/display/Glass.h"
#include "services/ResourceLocator.h"
#include "world/battle/model/FleetModel.h"

#include <algorithm>
#include <cmath>
#include <tuple>

using Engine::Axis;
using Game::ShipInfo;
using Game::ShipStatus;

namespace Screens {
namespace {

constexpr float GlideSpeed = 5;       // distances a second
constexpr float GlideResponse = 0.1f; // the share of that speed which a frame takes on
constexpr float ArrivalRange = 0.01f; // of the view's width

// The strongest ship on the field, or else the strongest that waits, so that a hasty player launches no weak one. Who
// has just left comes last. Enemies come in their order.
int Suggest(std::span<const ShipInfo> ships, const ShipInfo* lastCalled) {
    const auto next = std::ranges::max_element(ships, {}, [lastCalled](const ShipInfo& ship) {
        const auto status = ship.Status();
        const bool hasJustLeft = &ship == lastCalled && status == ShipStatus::Ready;
        const bool isEnemy = ship.Side() == Combat::UnitSide::Enemy;
        const float power = isEnemy ? 0 : Constructor::Threat::GetShipPower(*ship.ShipData()) * ship.Condition();
        return std::tuple(status != ShipStatus::Destroyed, status == ShipStatus::Active, !hasJustLeft, power);
    });
    const bool isThere = next != ships.end() && next->Status() != ShipStatus::Destroyed;
    return isThere ? static_cast<int>(next - ships.begin()) : -1;
}

} // namespace

void ShipList::Show(Game::FleetModel& fleet) {
    const auto all = fleet.Ships();
    const int count = static_cast<int>(all.size());
    const int target = Suggest(all, fleet.LastActivated());
    const int first = count > MaxShipCount ? std::max(target - MaxShipCount / 2, 0) : 0;

    _ships = all.subspan(first, std::min(count - first, MaxShipCount));
    _entries.Show(_ships, [this](Entry& entry, const ShipInfo& ship) { Fill(entry, ship); });
    _isHeadingForSelected = target >= 0;
    Select(target >= 0 ? std::optional(target - first) : std::nullopt);
}

void ShipList::Fill(Entry& entry, const ShipInfo& ship) {
    const auto& data = *ship.ShipData();
    const int index = static_cast<int>(&ship - _ships.data());
    entry.Icon.Set(Resources().GetSprite(data.Model().OriginalShip().ModelImage));
    entry.Icon.SetTint(data.ColorScheme.HsvColor());
    entry.Icon.SetOpacity(IsDestroyed(index) ? Engine::PaleOpacity : 1);
    entry.SetLevel(data.Experience().Level());
    entry.SetClass(data.ExtraThreatLevel());
    entry.DestroyedMark.SetActive(IsDestroyed(index));

    const float condition = ship.Condition();
    const bool isDamaged = condition > 0 && condition < 1;
    entry.Condition.Set(isDamaged ? std::to_string(static_cast<int>(condition * 100)) + "%" : "");
    entry.Choose.SetRole(ship.Side() == Combat::UnitSide::Enemy ? "Warning" : "", *entry.Vocabulary);
    entry.Choose.SetInteractable(!IsDestroyed(index));
    entry.Choose.OnClick = [this, index] {
        _isHeadingForSelected = true;
        Select(index);
    };
}

void ShipList::SelectNext(int step) {
    if (!_selected) return;
    for (int index = *_selected + step; index >= 0 && index < std::ssize(_ships); index += step) {
        if (IsDestroyed(index)) continue;
        _isHeadingForSelected = true;
        return Select(index);
    }
}

void ShipList::Select(std::optional<int> index) {
    _selected = index;
    for (int i = 0; i < std::ssize(_ships); ++i) _entries.Rows()[i]->Choose.SetStrong(index == i);
    if (OnSelected) OnSelected();
}

bool ShipList::IsDestroyed(int index) const {
    return _ships[index].Status() == ShipStatus::Destroyed;
}

float ShipList::Range() const {
    return std::max(_entries.Width() - _area.Width(), 0.0f);
}

float ShipList::DistanceTo(int index) const {
    const auto last = std::max(static_cast<float>(_ships.size()) - 1, 1.0f);
    return Range() * static_cast<float>(index) / last - _area.Position(Axis::Horizontal);
}

std::optional<int> ShipList::Nearest() const {
    std::optional<int> nearest;
    for (int i = 0; i < std::ssize(_ships); ++i)
        if (!IsDestroyed(i) && (!nearest || std::abs(DistanceTo(i)) < std::abs(DistanceTo(*nearest)))) nearest = i;
    return nearest;
}

void ShipList::LateTick(float) {
    if (!_isHeadingForSelected && (!_selected || Range() > 0))
        if (const auto nearest = Nearest(); nearest != _selected) Select(nearest);
    if (!_selected) return;

    const float distance = DistanceTo(*_selected);
    if (std::abs(distance) < ArrivalRange * _area.Width()) _isHeadingForSelected = false;
    const float velocity = std::lerp(_area.Velocity(Axis::Horizontal), GlideSpeed * distance, GlideResponse);
    _area.SetVelocity(Axis::Horizontal, std::abs(velocity) > 1 ? velocity : 0);
}

} // namespace Screens
