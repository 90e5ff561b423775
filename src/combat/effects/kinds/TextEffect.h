#pragma once

#include "combat/effects/Effect.h"

#include <string>

namespace Engine {
struct Camera;
class TextBlock;
} // namespace Engine

namespace Combat {

// A text in the world that keeps its size on the screen, and shrinks and fades at the end of its life.
class TextEffect final : public Effect {
public:
    // The size of the letters is in the units of the screen.
    TextEffect(std::string text, float letterSize, const Engine::Camera& camera)
        : _text(std::move(text)),
          _letterSize(letterSize),
          _camera(camera) {}

    const std::string& Text() const { return _text; }

private:
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override;

    std::string _text;
    float _letterSize;
    const Engine::Camera& _camera;
    mutable std::shared_ptr<const Engine::TextBlock> _block; // It is laid out when it is first seen.
};

} // namespace Combat
