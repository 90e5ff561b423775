#pragma once

#include "combat/views/View.h"
#include "engine/graphics/Sprite.h"

#include <array>
#include <memory>

namespace Combat {

// The chain from a harpoon to its launcher. It is straight while it runs out, and then keeps its length and sags.
class RopeView final : public View {
public:
    static constexpr std::size_t Segments = 16;

    RopeView(Engine::Sprite link, Common::Color color) : _link(std::move(link)), _color(color) {}

    const std::array<Vector2, Segments>& Points() const { return _points; } // in the world, from the harpoon on

    void SetRope(const Body* anchor, float maxLength) override;
    void Update(const Body& body, float elapsedTime) override;
    void Draw(Engine::Canvas& canvas, const Body& body) const override;

private:
    Engine::Sprite _link;
    Common::Color _color;
    std::shared_ptr<const Body> _anchor;
    std::array<Vector2, Segments> _points;
    float _maxLength = 0;
    float _length = -1; // its longest stretch; below 0 until it has been laid
};

} // namespace Combat
