#pragma once

#include "combat/views/Artwork.h"
#include "combat/views/kinds/SpriteView.h"

#include <memory>
#include <vector>

namespace Combat {

// A template's way to make views that all share these layers.
inline auto SpriteStack(Artwork& artwork, std::vector<SpriteLayer> layers) {
    return [&artwork, shared = std::make_shared<const std::vector<SpriteLayer>>(std::move(layers))](
               const Engine::Sprite&) -> std::unique_ptr<View> {
        return std::make_unique<SpriteView>(shared, artwork.NewRandom());
    };
}

// Soft light around a unit, this many times as wide.
inline SpriteLayer Halo(Artwork& artwork, BaseColor color, Engine::Scale size, float strength) {
    return {.Picture = artwork[Art::Glow],
            .Color = color,
            .Size = size,
            .AlphaScale = strength,
            .LifeAffectsOpacity = true,
            .Depth = Depth::Shields,
            .Material = &Engine::Material::Light()};
}

} // namespace Combat
