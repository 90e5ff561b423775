#pragma once

#include "combat/views/Artwork.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"
#include "combat/views/View.h"

namespace Combat {

// A picture that can be repainted: a hull, a satellite or a turret.
class HullView : public View {
public:
    HullView(Artwork& artwork, Engine::Sprite picture, float depth,
             const Engine::Material& material = Materials::Hull())
        : _picture(std::move(picture)),
          _material(&material),
          _artwork(artwork),
          _depth(depth) {}

    void ApplyHsv(float hue, float saturation) override { _material = &_artwork.Paint(hue, saturation); }

    void Draw(Engine::Canvas& canvas, const Body& body) const override {
        if (Color.A > 0) DrawSprite(canvas, _picture, PlaceOf(body), {Color, _depth, _material});
    }

protected:
    Engine::Sprite _picture;
    const Engine::Material* _material;

private:
    Artwork& _artwork;
    float _depth;
};

} // namespace Combat
