#pragma once

#include "services/scenes/Messenger.h"
#include "world/galaxy/stars/StarObjects.h"

// The player has picked something that the star holds, in its system or in the list of its objects.
template <>
struct Services::Payload<Services::EventType::ArrivedToObject> : Services::Carries<Galaxy::StarObjectType> {};
