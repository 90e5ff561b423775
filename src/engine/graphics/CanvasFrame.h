#pragma once

#include "engine/graphics/Canvas.h"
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

// Drawings with equal keys go to the graphics card together.
struct BatchKey {
    const Texture* Picture = nullptr;
    const Material* Surface = nullptr;
    float Z = 0;
    std::uint32_t Layer = 0;
    std::uint32_t Clip = 0;
    std::uint32_t Order = 0; // of controls; 0 in the world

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

// Corners of one picture and material at one depth, or one mesh.
struct CanvasBatch {
    BatchKey Key;
    std::shared_ptr<const Texture> Picture; // kept until the frame is drawn
    std::vector<Vertex> Corners;            // those before `Next` count; the rest waits for busier frames
    Vertex* Next = nullptr;
    Vertex* End = nullptr;

    Mesh Body;
    Engine::Pose Pose;
    Common::Color Tint;

    std::size_t Count() const { return std::size_t(Next - Corners.data()); }
};

struct CanvasLayer {
    Engine::Camera Camera;
    bool IsScreen = false;
    std::uint32_t Order = 0; // counts the controls' batches
};

struct CanvasFrame {
    int Width = 1600; // in pixels
    int Height = 900;
    double Time = 0;
    std::vector<CanvasLayer> Layers; // the first is the screen, in front of the cameras
    std::vector<Common::Rect> Clips; // in screen units; the first is no clip
    std::vector<CanvasBatch*> Used;

    // Batches stay from frame to frame, and their memory with them.
    std::unordered_map<BatchKey, std::unique_ptr<CanvasBatch>, BatchKeyHash> Batches;
    std::deque<CanvasBatch> Bodies;

    std::uint32_t Layer = 0; // the current one
    std::vector<std::uint32_t> ClipStack;

    // The batches that the current layer and clip area go on with: of the world several, of the controls the last.
    struct Recent {
        const Texture* Picture = nullptr;
        const Material* Surface = nullptr;
        std::uint32_t Z = 0; // its bits, since what is no number equals nothing
        CanvasBatch* Batch = &Nothing;
    };
    static inline CanvasBatch Nothing; // has no room
    std::array<Recent, 64> RecentBatches;

    void Reset();
    void Forget() { RecentBatches.fill({}); }
    Recent& Place(const Texture* picture, const Material* surface, std::uint32_t z) {
        // With this factor depths from -10 to 10 in halves keep out of each other's way.
        const auto mixed = (z * 0xB6A7E4A3u >> 26) + (reinterpret_cast<std::uintptr_t>(picture) >> 5) +
                           (reinterpret_cast<std::uintptr_t>(surface) >> 5);
        return RecentBatches[Layer == 0 ? 0 : mixed % 64];
    }

    // Room for this many corners, if their batch is among the recent ones and has it: the way of nearly all of 10,000
    // sprites a frame. Otherwise none; `MakeRoom` helps.
    Vertex* Claim(const Texture* picture, const Material* surface, float depth, std::size_t count) {
        const auto z = std::bit_cast<std::uint32_t>(depth);
        const auto& recent = Place(picture, surface, z);
        if (recent.Z != z || recent.Picture != picture || recent.Surface != surface) return nullptr;
        auto& batch = *recent.Batch;
        if (std::size_t(batch.End - batch.Next) < count) return nullptr;
        return std::exchange(batch.Next, batch.Next + count);
    }
    void MakeRoom(const std::shared_ptr<const Texture>& picture, const Material* surface, float z, std::size_t count);
    float PixelsPerUnit() const;
    void Sort();
};

// Where plain colour is found on the sheet of letters, so that panels and their texts go in one call.
struct PlainColor {
    std::shared_ptr<const Texture> Picture;
    Common::Vector2 Point;
};
PlainColor FindPlainColor();

} // namespace Engine
