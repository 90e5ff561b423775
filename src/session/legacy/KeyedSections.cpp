/*
 * Logs an error and returns null whatever bytes it is given, so a caller has to check the result
 * before using it.
 */
#include "session/legacy/KeyedSections.h"

#include "common/Trace.h"

namespace Session::Legacy {

std::unique_ptr<Model::SaveGameData> ReadKeyedSections(std::span<const std::uint8_t>) {
    Common::Trace::LogError("SessionSerializer: this is no saved game, or one of a version that is too old");
    return nullptr;
}

} // namespace Session::Legacy
