#include "services/scenes/Preloader.h"

#include "engine/audio/Sound.h"
#include "engine/platform/NativeWindow.h"
#include "services/ResourceLocator.h"
#include "services/scenes/LoadingProgressSignal.h"

namespace Services {

Preloader::Preloader(Engine::Context& scene) : _resources(scene), _window(scene), _soundCard(scene), _progress(scene) {}

void Preloader::Load(const Common::SpriteId& picture) {
    Keep(_resources.GetSprite(picture));
}

void Preloader::Load(std::string_view picturePath) {
    Keep(_resources.GetSprite(picturePath));
}

// The locator keeps every sound once it is loaded.
void Preloader::Load(const Common::AudioClipId& sound) {
    if (const auto clip = _resources.GetAudioClip(sound)) _soundCard.Decode(*clip);
    _progress.Fire();
}

void Preloader::Keep(const Engine::Sprite& sprite) {
    if (sprite && _textures.insert(sprite.Texture).second) _window.Upload(*sprite.Texture);
    _progress.Fire();
}

} // namespace Services
