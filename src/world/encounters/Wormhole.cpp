#include "world/encounters/Wormhole.h"

#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/MotherShip.h"

#include <stdexcept>

namespace Galaxy {
namespace {

constexpr int FarthestPartner = 999; // in star ids

} // namespace

int Wormhole::Target() const {
    return _world->Session->Wormholes.GetTarget(_starId);
}

void Wormhole::Enter() const {
    if (Target() < 0) _world->Session->Wormholes.SetTarget(_starId, FindTarget());
    _world->MotherShip.SetViewMode(Player::ViewMode::StarMap);
    _world->MotherShip.SetPosition(Target());
}

int Wormhole::FindTarget() const {
    for (int step = 1; step <= FarthestPartner; ++step) {
        const Galaxy::Star star(Common::Wrap(std::int64_t(_starId) + step), _world->Stars);
        if (star.Objects().Contain(StarObjectType::Wormhole) && Wormhole(star.Id(), *_world).Target() < 0)
            return star.Id();
    }
    throw std::logic_error("The wormhole has no free partner");
}

} // namespace Galaxy
