#pragma once

#include "common/Signal.h"
#include "services/scenes/Messenger.h"
#include "world/galaxy/stars/StarObjects.h"

namespace Game {

// The player wants to fly to that star. While another state lies over the star map's, nothing happens.
struct StartTravelSignal : Common::Signal<int> {};

} // namespace Game

// The player has picked something that the star holds, in its system or in the list of its objects.
template <>
struct Services::Payload<Services::EventType::ArrivedToObject> : Services::Carries<Galaxy::StarObjectType> {};
