#pragma once

#include "engine/graphics/Canvas.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <deque>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

// Everything that is drawn with equal keys goes to the GPU in one draw call.
struct BatchKey {
    const Texture* Picture = nullptr;
    const MaterialState* Surface = nullptr;
    float Z = 0;
    std::uint32_t Layer = 0;
    std::uint32_t Clip = 0;
    std::uint32_t Order = 0; // Controls keep the order in which they were drawn. In the world this is 0.

    bool operator==(const BatchKey&) const = default;
};
struct BatchKeyHash {
    std::size_t operator()(const BatchKey& key) const {
        auto hash = reinterpret_cast<std::uintptr_t>(key.Picture) >> 4;
        hash = hash * 31 + (reinterpret_cast<std::uintptr_t>(key.Surface) >> 4);
        hash = hash * 31 + (std::bit_cast<std::uint32_t>(key.Z) >> 16);
        hash = hash * 31 + key.Layer * 7 + key.Clip * 3 + key.Order;
        return hash ^ hash >> 21;
    }
};

// A batch holds either the vertices that share a texture, a material and a depth, or one mesh.
struct CanvasBatch {
    BatchKey Key;
    // The batch keeps its texture and its material's values alive until the next frame begins.
    std::shared_ptr<const Texture> Picture;
    std::shared_ptr<const MaterialState> Surface;

    std::vector<Vertex> Vertices; // Those before `Next` are in use. The rest is spare capacity.
    Vertex* Next = nullptr;
    Vertex* End = nullptr;

    Mesh Body;
    Engine::Pose Pose;
    Common::Color Tint;

    std::size_t Count() const { return std::size_t(Next - Vertices.data()); }
};

// A layer is what one camera sees, or the screen with its controls.
struct CanvasLayer {
    Engine::Camera Camera;
    bool IsScreen = false;
    std::uint32_t Order = 0; // The number of batches that controls have begun so far.
};

// Everything that a canvas has collected in one frame. The canvas writes it and the renderer reads it.
struct CanvasFrame {
    int Width = 1600; // The size is in pixels.
    int Height = 900;
    double Time = 0;
    std::vector<CanvasLayer> Layers; // The first layer is the screen, which is drawn in front of the cameras.
    std::vector<Common::Rect> Clips; // They are in screen units. The first entry stands for no clipping.
    std::vector<CanvasBatch*> Used;  // The batches that hold something in this frame.

    // Batches are kept from frame to frame, so that their vertex memory is reused.
    std::unordered_map<BatchKey, std::unique_ptr<CanvasBatch>, BatchKeyHash> Batches;
    std::deque<CanvasBatch> Bodies;

    std::uint32_t Layer = 0; // The index of the layer that is being drawn on.
    std::vector<std::uint32_t> ClipStack;

    // A cache of the open batches of the current layer and clip area. Controls use one entry, because they must keep
    // their order.
    struct CachedBatch {
        const Texture* Picture = nullptr;
        const MaterialState* Surface = nullptr;
        std::uint32_t Z = 0; // The depth's bits, so that a NaN depth still equals itself.
        CanvasBatch* Batch = &NoBatch;
    };
    static inline CanvasBatch NoBatch; // It has no capacity, so an empty cache entry needs no check for null.
    std::array<CachedBatch, 64> BatchCache;

    void Reset();
    void ClearBatchCache() { BatchCache.fill({}); }
    CachedBatch& CacheEntry(const Texture* picture, const MaterialState* surface, std::uint32_t z) {
        // With this factor the depths from -10 to 10, in steps of 0.5, hash to different entries.
        const auto mixed = (z * 0xB6A7E4A3u >> 26) + (reinterpret_cast<std::uintptr_t>(picture) >> 5) +
                           (reinterpret_cast<std::uintptr_t>(surface) >> 5);
        return BatchCache[Layer == 0 ? 0 : mixed % 64];
    }

    // Gives room for this many vertices if their batch is cached and has the capacity, which holds for nearly every
    // sprite. Otherwise it gives null, and the caller tries again after `Reserve`.
    Vertex* TryAllocate(const Texture* picture, const Material* material, float depth, std::size_t count) {
        const auto z = std::bit_cast<std::uint32_t>(depth);
        const auto* surface = material ? &material->State() : nullptr;
        const auto& cached = CacheEntry(picture, surface, z);
        if (cached.Z != z || cached.Picture != picture || cached.Surface != surface) return nullptr;
        auto& batch = *cached.Batch;
        if (std::size_t(batch.End - batch.Next) < count) return nullptr;
        return std::exchange(batch.Next, batch.Next + count);
    }
    void Reserve(const std::shared_ptr<const Texture>& picture, const Material* material, float z, std::size_t count);
    float PixelsPerUnit() const;
    void Sort();
};

// A white pixel in the font atlas. Plain shapes use it, so that panels and their texts share a draw call.
struct PlainColor {
    std::shared_ptr<const Texture> Picture;
    Common::Vector2 Point;
};
PlainColor FindPlainColor();

} // namespace Engine
