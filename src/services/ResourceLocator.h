#pragma once

#include "common/Signal.h"
#include "common/values/ResourceIds.h"
#include "engine/audio/Sound.h"
#include "engine/Context.h"
#include "engine/graphics/Sprite.h"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Engine {
class Assets;
}

namespace Services {

class ContentSource;

// Finds the pictures and sounds that records name: first among the game's own, then in the loaded database.
class ResourceLocator {
public:
    explicit ResourceLocator(Engine::Context& context);
    void Initialize();

    // None when nobody has it.
    std::shared_ptr<Engine::SoundClip> GetAudioClip(const Common::AudioClipId& id);
    Engine::Sprite GetSprite(const Common::SpriteId& id);
    Engine::Sprite GetSprite(std::string_view path); // "Textures/GUI/Flags/german"

private:
    template <class Item> using Cache = std::unordered_map<std::string, Item>;

    Engine::Sprite Load(const std::filesystem::path& file);

    const Engine::Assets& _assets;
    const ContentSource& _content;

    Cache<Engine::Sprite> _sprites;
    Cache<Engine::Sprite> _contentSprites;
    Cache<std::shared_ptr<Engine::SoundClip>> _sounds;
    Cache<std::shared_ptr<Engine::SoundClip>> _contentSounds;
    Common::Subscription _contentChanged;
};

} // namespace Services
