#pragma once

#include <filesystem>
#include <map>
#include <memory>

namespace Engine {

class Texture;

// While one lives, `Texture::Load` decodes each file only once on this thread, and no such picture is freed. It trades
// memory for time, for tests that change scenes thousands of times. It serves one window only.
class TextureCache {
public:
    TextureCache() { _current = this; }
    ~TextureCache() { _current = nullptr; }
    TextureCache(const TextureCache&) = delete;

private:
    friend class Texture;

    static inline thread_local TextureCache* _current = nullptr;
    std::map<std::filesystem::path, std::shared_ptr<const Texture>> _textures;
};

} // namespace Engine
