#include "services/ResourceLocator.h"

#include "common/Trace.h"
#include "engine/audio/Sound.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Files.h"
#include "services/ContentSource.h"
#include "services/scenes/SceneManager.h"

#include <span>

namespace Services {
namespace {

std::string_view Folder(Common::SpriteId::Type category) {
    using enum Common::SpriteId::Type;
    switch (category) {
    case Ship: return "Sprites/Ship/";
    case ShipIcon: return "Sprites/ShipIcon/";
    case Component: return "Sprites/Component/";
    case Satellite: return "Sprites/Satellite/";
    case ActionButton: return "Sprites/ActionButton/";
    case GuiIcon: return "Sprites/GuiIcon/";
    case AvatarIcon: return "Textures/Avatars/";
    case ArtifactIcon: return "Textures/Artifacts/";
    case Ammunition: return "Textures/Bullets/";
    case Effect: return "Textures/Effects/";
    case Default:
    case SkillIcon: return "";
    }
    return "";
}

// Ships, parts, icons and sounds are known by their exact names, so a mod's "Scout" is not the game's "scout".
std::optional<std::filesystem::path> FindExactly(const Engine::Assets& assets, std::string_view folder,
                                                 const std::string& name) {
    auto file = assets.Find(std::string(folder) + name);
    return file && file->stem() == name ? file : std::nullopt;
}

} // namespace

ResourceLocator::ResourceLocator(Engine::Context& context) : _assets(context), _content(context) {
    _subscriptions += context.Get<ScenesChangedSignal>().Subscribe([this] { FreeUnusedPictures(); });
}

void ResourceLocator::Initialize() {
    _subscriptions += _content.ContentChanged().Subscribe([this] {
        _contentSprites.clear();
        _contentSounds.clear();
        _missingPictures.clear();
    });
}

std::optional<std::filesystem::path> ResourceLocator::FindPicture(std::string_view path) const {
    const auto file = _assets.Find(path);
    return file ? file : _assets.Find("Textures/" + std::string(path)); // as "icons/icon_gear"
}

Engine::Sprite ResourceLocator::GetSprite(std::string_view path) {
    if (path.empty()) return {};
    const auto file = FindPicture(path);
    return file ? Load(*file) : ReportMissing(std::string(path));
}

Engine::Sprite ResourceLocator::Load(const std::filesystem::path& file) {
    auto& sprite = _sprites[file.string()];
    if (!sprite) sprite = Engine::Sprite(Engine::Texture::Load(file));
    return sprite;
}

Engine::Sprite ResourceLocator::GetSprite(const Common::SpriteId& id) {
    using enum Common::SpriteId::Type;
    if (!id) return {};
    const auto folder = Folder(id.Category);
    auto file =
        folder.starts_with("Sprites/") ? FindExactly(_assets, folder, id.Id) : FindPicture(std::string(folder) + id.Id);
    if (!file && id.Category == ShipIcon) file = FindExactly(_assets, Folder(Ship), id.Id);
    if (file) return Load(*file);

    const auto [place, isNew] = _contentSprites.try_emplace(id.Id);
    if (isNew) place->second = LoadFromContent(id.Id);
    return place->second;
}

Engine::Sprite ResourceLocator::LoadFromContent(const std::string& name) {
    try {
        const auto file = _content.GetImage(name);
        if (!file) return ReportMissing(name);
        const auto image = Engine::Image::Decode(std::as_bytes(std::span(*file)));
        return Engine::Sprite(std::make_shared<Engine::Texture>(image));
    } catch (const std::exception& error) {
        Common::Trace::LogError("Invalid texture format");
        Common::Trace::LogError("The picture " + name + " can't be read: " + error.what());
        return Engine::Sprite(Engine::Texture::Placeholder());
    }
}

Engine::Sprite ResourceLocator::ReportMissing(const std::string& name) {
    if (_missingPictures.insert(name).second) Common::Trace::LogError("There is no picture " + name);
    return {};
}

void ResourceLocator::FreeUnusedPictures() {
    Common::EngineLog().Log("Cleanup");
    for (auto* cache : {&_sprites, &_contentSprites})
        std::erase_if(*cache, [](const auto& entry) { return entry.second.Texture.use_count() == 1; });
}

// Beside "cannon.ogg" there may be "cannon.2.ogg", "cannon.3.ogg" and so on.
std::shared_ptr<Engine::SoundClip> ResourceLocator::LoadTakes(const std::string& name,
                                                              const std::filesystem::path& first) const {
    auto clip = std::make_shared<Engine::SoundClip>(name, Engine::ReadFile(first).value_or(""));
    for (int take = 2;; ++take) {
        const auto file = FindExactly(_assets, "Sounds/", name + "." + std::to_string(take));
        if (!file) return clip;
        clip->AddTake(Engine::ReadFile(*file).value_or(""));
    }
}

std::shared_ptr<Engine::SoundClip> ResourceLocator::GetAudioClip(const Common::AudioClipId& id) {
    if (!id) return nullptr;
    if (const auto path = FindExactly(_assets, "Sounds/", id.Id)) {
        auto& clip = _sounds[path->string()];
        if (!clip) clip = LoadTakes(id.Id, *path);
        return clip;
    }
    const auto [place, isNew] = _contentSounds.try_emplace(id.Id);
    if (!isNew) return place->second;
    if (auto file = _content.GetAudioClip(id.Id))
        place->second = std::make_shared<Engine::SoundClip>(id.Id, std::move(*file));
    else
        Common::Trace::LogError("There is no sound " + id.Id);
    return place->second;
}

} // namespace Services
