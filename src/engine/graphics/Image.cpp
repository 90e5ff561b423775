#include "engine/graphics/Image.h"

#include <SDL_image.h>

#include <memory>
#include <stdexcept>

namespace Engine {
namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

constexpr auto Format = SDL_PIXELFORMAT_RGBA32;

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
    return Copy(Surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1)));
}

Image Image::Load(const std::filesystem::path& path) {
    return Copy(Surface(IMG_Load(path.string().c_str())));
}

void Image::Save(const std::filesystem::path& path) const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(Pixels.data()), Width, Height,
                                                             32, Width * 4, Format));
    if (!surface || IMG_SavePNG(surface.get(), path.string().c_str()) != 0)
        throw std::runtime_error(path.string() + ": " + SDL_GetError());
}

Common::Color Image::At(int x, int y) const {
    const auto* pixel = &Pixels.at((std::size_t(y) * Width + x) * 4);
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

} // namespace Engine
