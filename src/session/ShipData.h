#pragma once

#include "common/streams/ByteStream.h"
#include "session/model/ShipInfo.h"

namespace Session {

// A ship by itself, as fleets travel to the arena and as earlier games were saved. Each of its parts begins with its
// version; an unknown one fails.
void WriteShipData(Common::ByteWriter& writer, const Model::ShipInfo& ship);
Model::ShipInfo ReadShipData(Common::ByteReader& reader);

// The ship that was read. Unlike `ToShip`, this puts components back where an earlier version lost their place.
std::shared_ptr<Constructor::CommonShip> FromShipData(const GameDatabase::Database& database, Model::ShipInfo ship);

} // namespace Session
