#pragma once

#include "combat/motion/Angles.h"
#include "combat/views/kinds/HullView.h"

namespace Combat {

// A segment of a worm's tail with the joint ahead of it. Without life it is a wreck, until it has life again.
class ShipSegmentView final : public HullView {
public:
    struct Joint {
        Engine::Sprite Picture;
        float Scale = 0.6f;
        float Offset = 0.35f;
    };

    ShipSegmentView(Artwork& artwork, Engine::Sprite picture, Joint joint)
        : HullView(artwork, std::move(picture), Depth::Ships),
          _joint(std::move(joint)) {}

    void Draw(Engine::Canvas& canvas, const Body& body) const override {
        const bool isWhole = Life > 0;
        const auto tint = isWhole ? Common::Color{} : Common::Color{0.6f, 0.6f, 0.6f};
        const auto* material = isWhole ? _material : &Materials::Wreck();
        const auto place = PlaceOf(body);
        const auto jointPosition = place.Position + Direction(place.Rotation) * (_joint.Offset * place.Size.X);
        DrawSprite(canvas, _joint.Picture, {jointPosition, place.Rotation, place.Size.X * _joint.Scale},
                   {tint, Depth::Trails, material});
        DrawSprite(canvas, _picture, place, {tint, Depth::Ships, material});
    }

private:
    Joint _joint;
};

} // namespace Combat
