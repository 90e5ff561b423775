#include "combat/factories/bullets/BulletFamily.h"

#include "combat/units/Scene.h"
#include "common/Trace.h"

#include <utility>

namespace Combat {

std::shared_ptr<void> BulletFamily::TryTakeSlot() {
    if (_slot.use_count() <= MostBullets && std::ssize(Battle.Scene.Units()) < MostUnits) return _slot;
    ReportOverflow();
    return nullptr;
}

bool BulletFamily::TryAddFactory() {
    if (_factoryCount == MostFactories) {
        ReportOverflow();
        return false;
    }
    ++_factoryCount;
    return true;
}

void BulletFamily::ReportOverflow() {
    if (!std::exchange(_hasOverflowed, true))
        Common::Trace::LogError("A weapon makes too many bullets; the rest are left out");
}

} // namespace Combat
