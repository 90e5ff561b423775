#pragma once

#include "common/ByteStream.h"
#include "session/model/ShipInfo.h"

namespace Session {

// A ship by itself, as fleets travel to the arena and as earlier games were saved. Each of its parts begins with its
// version; an unknown one fails.
void WriteShipData(Common::ByteWriter& writer, const Model::ShipInfo& ship);
Model::ShipInfo ReadShipData(Common::ByteReader& reader);

} // namespace Session
