/*
 * Prepares pictures in memory for the graphics card and makes no graphics call itself. A picture
 * is flipped, multiplied by its alpha and halved down to one pixel, and a coarse mask of its
 * opaque parts is kept; a sheet instead has a single level of one byte a pixel, which `Write`
 * fills while widening a range of changed rows. The renderer later takes the levels and resets
 * that range. `Load` goes through the thread's cache if one lives, and turns a failure into the
 * shared placeholder.
 */
#include "engine/graphics/Texture.h"

#include "common/Trace.h"
#include "engine/graphics/TextureCache.h"

#include <algorithm>
#include <atomic>
#include <stdexcept>

namespace Engine {
namespace {

// Atomic because pictures may be made on several threads at once, and no two may get the same
// number.
std::atomic<int> count = 0;

// Multiplied by alpha, so that the clear pixels around a picture give it no dark rim when it is scaled.
void Premultiply(std::vector<std::uint8_t>& pixels) {
    for (auto *pixel = pixels.data(), *end = pixel + pixels.size(); pixel != end; pixel += 4) {
        const unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel)
            pixel[channel] = std::uint8_t((pixel[channel] * alpha * 257 + 32768) >> 16); // divides by 255, rounded
    }
}

// Each pixel the mean of four.
std::vector<std::uint8_t> Halve(const std::vector<std::uint8_t>& pixels, int width, int height) {
    // An odd size rounds down: of 5 columns the halves cover four, and the last is left out.
    const int halfWidth = std::max(1, width / 2), halfHeight = std::max(1, height / 2);
    std::vector<std::uint8_t> half(std::size_t(halfWidth) * halfHeight * 4);
    // With a single column the right neighbour is the pixel itself, so nothing is read beyond the
    // row.
    const int right = width > 1 ? 4 : 0;
    auto* to = half.data();
    for (int y = 0; y < halfHeight; ++y) {
        const auto* lower = &pixels[std::size_t(2 * y) * width * 4];
        const auto* upper = height > 1 ? lower + std::size_t(width) * 4 : lower;
        for (int x = 0; x < halfWidth; ++x, lower += 8, upper += 8)
            for (int channel = 0; channel < 4; ++channel)
                *to++ = std::uint8_t(
                    (lower[channel] + lower[channel + right] + upper[channel] + upper[channel + right] + 2) / 4);
    }
    return half;
}

// Takes the first level whose longer side fits into the cells: 512 by 256 gives level 2, a mask of
// 128 by 64.
CoverageMask CoverageOf(const std::vector<std::vector<std::uint8_t>>& levels, int width, int height) {
    constexpr int MostCells = 128; // along either side
    constexpr int LeastAlpha = 128;

    std::size_t level = 0;
    while (std::max(width, height) >> level > MostCells) ++level;

    CoverageMask mask{std::max(1, width >> level), std::max(1, height >> level), {}};
    for (std::size_t i = 3; i < levels[level].size(); i += 4) mask.Cells.push_back(levels[level][i] >= LeastAlpha);
    return mask;
}

} // namespace

Texture::Texture(Image image) : _isSheet(false), _width(image.Width), _height(image.Height), _number(++count) {
    if (_width <= 0 || _height <= 0 || image.Pixels.size() != std::size_t(_width) * _height * 4)
        throw std::invalid_argument("A picture needs as many pixels as its size says");
    // The pixels are changed where they lie: for a large picture, fresh memory costs more time than the work.
    image.FlipRows();
    // This has to come before the halving: in a mean of premultiplied pixels, a clear one adds no
    // colour.
    Premultiply(image.Pixels);
    _levels.push_back(std::move(image.Pixels));
    for (int width = _width, height = _height; width > 1 || height > 1;) {
        _levels.push_back(Halve(_levels.back(), width, height));
        width = std::max(1, width / 2);
        height = std::max(1, height / 2);
    }
    // The mask is taken now because the renderer empties the levels after sending them.
    _coverage = CoverageOf(_levels, _width, _height);
}

Texture::Texture(int width, int height)
    : _isSheet(true),
      _width(width),
      _height(height),
      _number(++count),
      _levels(1),
      _changedTo(height) {
    _levels[0].resize(std::size_t(width) * height);
}

std::shared_ptr<const Texture> Texture::Load(const std::filesystem::path& path) {
    try {
        std::shared_ptr<const Texture> uncached;
        // A reference into the map, so that the assignment below also fills the cache. If loading
        // throws, the entry stays null and the next call tries again.
        auto& texture = TextureCache::_current ? TextureCache::_current->_textures[path] : uncached;
        if (!texture) texture = std::make_shared<Texture>(Image::Load(path));
        return texture;
    } catch (const std::exception& error) {
        Common::EngineLog().LogError("No picture " + path.string() + ": " + error.what());
        return Placeholder();
    }
}

std::shared_ptr<const Texture> Texture::Placeholder() {
    static const auto placeholder = std::make_shared<const Texture>(Chequers());
    return placeholder;
}

Image Texture::Chequers() {
    constexpr int Size = 32;
    Image image{Size, Size, {}};
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            // Squares of 8 pixels: x = 8, y = 0 is light, x = 8, y = 8 dark again.
            const std::uint8_t value = (x / 8 + y / 8) % 2 ? 255 : 64;
            image.Pixels.insert(image.Pixels.end(), {value, 0, value, 255});
        }
    return image;
}

void Texture::Write(int x, int y, int width, int height, std::span<const std::uint8_t> coverage) {
    // From the upper left to the lower: on a sheet 64 high, y = 10 and a height of 5 give 49, and
    // the last row of `coverage` lands there. The area has to lie inside the sheet.
    const int bottom = _height - y - height;
    for (int row = 0; row < height; ++row)
        std::ranges::copy(coverage.subspan(std::size_t(height - 1 - row) * width, width),
                          &_levels[0].at(std::size_t(bottom + row) * _width + x));
    _changedFrom = std::min(_changedFrom, bottom);
    _changedTo = std::max(_changedTo, bottom + height);
}

} // namespace Engine
