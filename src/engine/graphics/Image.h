#pragma once

#include "common/math/Color.h"

#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace Engine {

// A picture in memory: four bytes a pixel (red, green, blue, alpha), the top row first.
struct Image {
    int Width = 0;
    int Height = 0;
    std::vector<std::uint8_t> Pixels;

    // Takes PNG and JPEG of up to 8192 x 4096 pixels in all, and throws for anything else.
    static Image Decode(std::span<const std::byte> bytes);
    static Image Load(const std::filesystem::path& path);
    void Save(const std::filesystem::path& path) const; // as PNG

    void FlipRows(); // The graphics card counts them from the bottom.

    Common::Color At(int x, int y) const; // counted from the upper left
    bool operator==(const Image&) const = default;
};

} // namespace Engine
