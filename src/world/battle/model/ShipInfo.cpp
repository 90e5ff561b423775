#include "world/battle/model/ShipInfo.h"

#include "combat/factories/ShipFactory.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"

using Combat::UnitState;

namespace Game {
namespace {

void CarryOverDamage(const Combat::ResourcePool& from, Combat::ResourcePool& to) {
    to.Take(from.MaxValue() - from.Value());
}

} // namespace

ShipInfo::ShipInfo(Player::SharedShip ship, Specification specification, Combat::UnitSide side)
    : _ship(std::move(ship)),
      _specification(std::move(specification)),
      _side(side) {}

ShipStatus ShipInfo::Status() const {
    if (_isWrittenOff) return ShipStatus::Destroyed;
    if (!_unit || _unit->State() == UnitState::Inactive) return ShipStatus::Ready;
    return _unit->State() == UnitState::Destroyed ? ShipStatus::Destroyed : ShipStatus::Active;
}

float ShipInfo::Condition() const {
    if (Status() == ShipStatus::Destroyed) return 0;
    return _unit ? _unit->Stats().Armor.Percentage() : 1;
}

void ShipInfo::Create(Combat::Scene& scene, Combat::ShipFactory& factory, Common::Vector2 position, int aiLevel) {
    if (Status() != ShipStatus::Ready) return;

    const auto rotation = static_cast<float>(scene.Random().Next(360));
    std::shared_ptr<Combat::Ship> unit;
    if (_ship->Model().ShipType() == GameDatabase::ShipType::Starbase)
        unit = factory.CreateStarbase(_specification, position, rotation, _side);
    else if (_side == Combat::UnitSide::Player)
        unit = factory.CreatePlayerShip(_specification, position, rotation);
    else
        unit = factory.CreateEnemyShip(_specification, position, rotation, aiLevel);

    if (_unit) {
        CarryOverDamage(_unit->Stats().Armor, unit->Stats().Armor);
        CarryOverDamage(_unit->Stats().Shield, unit->Stats().Shield);
    }
    _unit = std::move(unit);
    _activationTime = scene.Clock();
}

void ShipInfo::Destroy() {
    if (IsActive(_unit)) _unit->Vanish();
    _unit.reset();
    _isWrittenOff = true;
}

} // namespace Game
