#pragma once

#include <span>

namespace Engine {

struct CanvasBatch;

// Controls change their texture at every icon, and each change costs a draw call. This moves each batch back to an
// earlier one with which it can share a call, if it overlaps nothing that it passes. So the picture stays the same.
void GroupBatches(std::span<CanvasBatch*> batches);

} // namespace Engine
