#pragma once

#include "common/values/ResourceIds.h"
#include "engine/Context.h"
#include "engine/graphics/Sprite.h"

#include <memory>
#include <string_view>
#include <unordered_set>

namespace Engine {
class NativeWindow;
class SoundCard;
} // namespace Engine

namespace Services {

class ResourceLocator;
struct LoadingProgressSignal;

// Loads a scene's pictures and sounds ahead, so that no frame has to, and keeps them for as long as the scene lives.
//
//     void Initialize() { for (const auto* build : _fleet) _preloader.Load(build->Ship->ModelImage); }
class Preloader : public Engine::Service {
public:
    explicit Preloader(Engine::Context& scene);

    void Load(const Common::SpriteId& picture);
    void Load(std::string_view picturePath);
    void Load(const Common::AudioClipId& sound);

private:
    void Keep(const Engine::Sprite& sprite);

    ResourceLocator& _resources;
    Engine::NativeWindow& _window;
    const Engine::SoundCard& _soundCard;
    LoadingProgressSignal& _progress;
    std::unordered_set<std::shared_ptr<const Engine::Texture>> _textures;
};

} // namespace Services
