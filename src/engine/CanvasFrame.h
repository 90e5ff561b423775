#pragma once

#include "engine/Canvas.h"
#include "engine/Mesh.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <deque>
#include <unordered_map>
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
    std::vector<Vertex> Corners;            // the first `Count` count; the rest waits for busier frames
    std::size_t Count = 0;

    Mesh Body;
    Engine::Pose Pose;
    Common::Color Tint;

    Vertex* Claim(std::size_t count) {
        if (Count + count > Corners.size()) Corners.resize(std::max(Corners.size() * 2, Count + count + 60));
        auto* corners = &Corners[Count];
        Count += count;
        return corners;
    }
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
    std::array<CanvasBatch*, 64> Recent{};
    std::deque<CanvasBatch> Bodies;

    std::uint32_t Layer = 0; // the current one
    std::vector<std::uint32_t> ClipStack;
    CanvasBatch* LastControl = nullptr;

    void Reset();
    CanvasBatch& Find(const std::shared_ptr<const Texture>& picture, const Material* surface, float z);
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
