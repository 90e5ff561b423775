#include "engine/Texture.h"

#include "common/Trace.h"

#include <algorithm>
#include <atomic>
#include <cstring>

namespace Engine {
namespace {

std::atomic<int> count = 0;

// The lower row first, as the graphics card counts; and multiplied by alpha, so that the clear pixels around a picture
// give it no dark rim when it is scaled.
Image ForCard(const Image& image) {
    Image result{image.Width, image.Height, {}};
    result.Pixels.reserve(image.Pixels.size());
    const std::size_t row = std::size_t(image.Width) * 4;
    for (auto end = image.Pixels.size(); end >= row && row; end -= row)
        result.Pixels.insert(result.Pixels.end(), &image.Pixels[end - row], &image.Pixels[end - row] + row);
    for (std::size_t i = 0; i < result.Pixels.size(); i += 4) {
        const unsigned alpha = result.Pixels[i + 3];
        if (alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel)
            result.Pixels[channel] = std::uint8_t((result.Pixels[channel] * alpha + 127) / 255);
    }
    return result;
}

} // namespace

Texture::Texture(const Image& image, Kind kind)
    : _kind(kind),
      _width(image.Width),
      _height(image.Height),
      _number(++count),
      _pixels(ForCard(image)),
      _changedTo(_height) {
    if (_width <= 0 || _height <= 0 || image.Pixels.size() != std::size_t(_width) * _height * 4)
        throw std::invalid_argument("A texture needs as many pixels as its size says");
}

std::shared_ptr<const Texture> Texture::Load(const std::filesystem::path& path) {
    try {
        return std::make_shared<Texture>(Image::Load(path));
    } catch (const std::exception& error) {
        Common::EngineLog().LogError("No picture " + path.string() + ": " + error.what());
        return Placeholder();
    }
}

std::shared_ptr<const Texture> Texture::Placeholder() {
    static const auto placeholder = [] {
        constexpr int Size = 32;
        Image image{Size, Size, {}};
        for (int y = 0; y < Size; ++y)
            for (int x = 0; x < Size; ++x) {
                const std::uint8_t value = (x / 8 + y / 8) % 2 ? 255 : 64;
                image.Pixels.insert(image.Pixels.end(), {value, 0, value, 255});
            }
        return std::make_shared<const Texture>(std::move(image));
    }();
    return placeholder;
}

void Texture::Write(int x, int y, const Image& part) {
    const auto source = ForCard(part);
    const int bottom = _height - y - part.Height;
    for (int row = 0; row < part.Height; ++row)
        std::memcpy(&_pixels.Pixels.at((std::size_t(bottom + row) * _width + x) * 4),
                    &source.Pixels[std::size_t(row) * part.Width * 4], std::size_t(part.Width) * 4);
    _changedFrom = std::min(_changedFrom, bottom);
    _changedTo = std::max(_changedTo, bottom + part.Height);
}

} // namespace Engine
