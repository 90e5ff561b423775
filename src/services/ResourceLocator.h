#pragma once

#include "common/Signal.h"
#include "common/values/ResourceIds.h"
#include "engine/Context.h"
#include "engine/graphics/Sprite.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Engine {
class Assets;
class SoundClip;
} // namespace Engine

namespace Services {

class ContentSource;

// Finds the pictures and sounds that records name: first among the game's own, then in the loaded database.
//
// A picture is loaded at its first use, and freed after a change of scenes if nobody holds a sprite of it. To load
// ahead, a scene has a `Preloader`.
class ResourceLocator : public Engine::Service {
public:
    explicit ResourceLocator(Engine::Context& context);
    void Initialize() override;

    // What nobody has is logged once, and the answer is empty. An empty name gives the same without a log line.
    std::shared_ptr<Engine::SoundClip> GetAudioClip(const Common::AudioClipId& id);
    Engine::Sprite GetSprite(const Common::SpriteId& id);
    Engine::Sprite GetSprite(std::string_view path); // "Textures/GUI/Flags/german"

    // Whether a picture that was asked for has come from the loaded database and not from the game's own files.
    bool IsFromContent(const Common::SpriteId& id) const { return _contentSprites.contains(id.Id); }

    // How many pictures and sounds it holds. While no scene changes, the number grows with each one that is loaded.
    std::size_t Count() const {
        return _sprites.size() + _contentSprites.size() + _sounds.size() + _contentSounds.size();
    }

private:
    template <class Item> using Cache = std::unordered_map<std::string, Item>;

    std::optional<std::filesystem::path> FindPicture(std::string_view path) const;
    Engine::Sprite Load(const std::filesystem::path& file);
    Engine::Sprite LoadFromContent(const std::string& name);
    std::shared_ptr<Engine::SoundClip> LoadTakes(const std::string& name, const std::filesystem::path& first) const;
    Engine::Sprite ReportMissing(const std::string& name);
    void FreeUnusedPictures();

    const Engine::Assets& _assets;
    const ContentSource& _content;

    Cache<Engine::Sprite> _sprites;
    Cache<Engine::Sprite> _contentSprites;
    Cache<std::shared_ptr<Engine::SoundClip>> _sounds;
    Cache<std::shared_ptr<Engine::SoundClip>> _contentSounds;
    std::set<std::string> _missingPictures; // These have been logged.
    Common::Subscriptions _subscriptions;
};

} // namespace Services
