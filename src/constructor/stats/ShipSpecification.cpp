#include "constructor/stats/ShipSpecification.h"

namespace Constructor {

int ValidateKey(GameDatabase::ActivationType activation, int key) {
    if (activation == GameDatabase::ActivationType::None) return -1;
    return activation == GameDatabase::ActivationType::Manual ? std::max(key, 0) : key;
}

WeaponPlatform::WeaponPlatform(const GameDatabase::Barrel& barrel)
    : Position(barrel.Position),
      Rotation(barrel.Rotation),
      Offset(barrel.Offset),
      Size(barrel.Size),
      Image(barrel.Image),
      RotationSpeed(barrel.RotationSpeed > 0 ? barrel.RotationSpeed : 270),
      _rotationArc(barrel.AutoAimingArc) {}

} // namespace Constructor
