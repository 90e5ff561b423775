#pragma once

namespace Screens {

// For a plain or a shared pointer to a unit, which may be null. The units of a scene that was cleared still call
// themselves active, but they are no longer there to be shown or steered.
template <class Pointer> bool IsInPlay(const Pointer& unit) {
    return unit && unit->IsActive() && !unit->IsDisposed();
}

} // namespace Screens
