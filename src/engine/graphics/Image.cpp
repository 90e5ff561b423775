#include "engine/graphics/Image.h"

#include "engine/platform/Files.h"

#include <SDL_image.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <string_view>

namespace Engine {
namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

constexpr auto Format = SDL_PIXELFORMAT_RGBA32;

// A few hundred bytes of PNG can describe gigabytes of pixels.
constexpr std::uint64_t MaxPixels = 8192 * 4096;

std::uint64_t BigEndian(std::string_view file, std::size_t start, std::size_t length) {
    if (start + length > file.size()) throw std::runtime_error("The picture ends in its header");
    std::uint64_t value = 0;
    for (const unsigned char byte : file.substr(start, length)) value = value << 8 | byte;
    return value;
}

void CheckSize(std::uint64_t width, std::uint64_t height) {
    if (width * height <= MaxPixels) return;
    throw std::runtime_error("A picture of " + std::to_string(width) + " x " + std::to_string(height) +
                             " pixels is too large");
}

void CheckPng(std::string_view file) {
    const auto width = BigEndian(file, 16, 4), height = BigEndian(file, 20, 4);
    if (file.substr(12, 4) != "IHDR") throw std::runtime_error("The picture has no header");
    CheckSize(width, height);
}

// Walks the segments as a decoder does, up to the start of the frame. A thumbnail inside a segment does not count.
void CheckJpeg(std::string_view file) {
    for (std::size_t at = 2;;) {
        at = std::min(file.find_first_not_of('\xFF', file.find('\xFF', at)), file.size());
        const auto marker = BigEndian(file, at++, 1);
        const bool startsFrame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (startsFrame) return CheckSize(BigEndian(file, at + 5, 2), BigEndian(file, at + 3, 2));
        const bool hasLength = marker > 0x01 && (marker < 0xD0 || marker > 0xD9);
        if (hasLength) at += std::max<std::uint64_t>(BigEndian(file, at, 2), 2);
    }
}

Image Copy(const Surface& loaded) {
    if (!loaded) throw std::runtime_error(IMG_GetError());
    Image image{loaded->w, loaded->h, std::vector<std::uint8_t>(std::size_t(loaded->w) * loaded->h * 4)};
    const Surface target(SDL_CreateRGBSurfaceWithFormatFrom(image.Pixels.data(), image.Width, image.Height, 32,
                                                            image.Width * 4, Format));
    SDL_SetSurfaceBlendMode(loaded.get(), SDL_BLENDMODE_NONE);
    if (!target || SDL_BlitSurface(loaded.get(), nullptr, target.get(), nullptr) != 0)
        throw std::runtime_error(SDL_GetError());
    return image;
}

} // namespace

Image Image::Decode(std::span<const std::byte> bytes) {
    const std::string_view file(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    const bool isPng = file.starts_with("\x89PNG\r\n\x1A\n");
    if (!isPng && !file.starts_with("\xFF\xD8")) throw std::runtime_error("The picture is neither PNG nor JPEG");
    isPng ? CheckPng(file) : CheckJpeg(file);

    const std::unique_ptr<SDL_RWops, int (*)(SDL_RWops*)> stream(SDL_RWFromConstMem(file.data(), int(file.size())),
                                                                 SDL_RWclose);
    return Copy(Surface(isPng ? IMG_LoadPNG_RW(stream.get()) : IMG_LoadJPG_RW(stream.get())));
}

Image Image::Load(const std::filesystem::path& path) {
    const auto file = ReadFile(path);
    if (!file) throw std::runtime_error("The file can't be read");
    return Decode(std::as_bytes(std::span(*file)));
}

void Image::Save(const std::filesystem::path& path) const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(Pixels.data()), Width, Height,
                                                             32, Width * 4, Format));
    if (!surface || IMG_SavePNG(surface.get(), path.string().c_str()) != 0)
        throw std::runtime_error(path.string() + ": " + SDL_GetError());
}

void Image::FlipRows() {
    const std::size_t row = std::size_t(Width) * 4;
    for (auto *top = Pixels.data(), *bottom = top + Pixels.size(); std::size_t(bottom - top) > row; top += row) {
        bottom -= row;
        std::swap_ranges(top, top + row, bottom);
    }
}

Common::Color Image::At(int x, int y) const {
    const auto* pixel = &Pixels.at((std::size_t(y) * Width + x) * 4);
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

} // namespace Engine
