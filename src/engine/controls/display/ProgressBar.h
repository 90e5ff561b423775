#pragma once

#include "engine/controls/Control.h"
#include "engine/graphics/Sprite.h"

namespace Engine {

enum class BarPattern { Solid, Stripes, Dashes };

// Shows how much there is of something. The filled part is a rectangle in shares of the frame, from the left and from
// the top; a picture repeats in it instead of stretching. A pattern tells bars apart without their colours.
class ProgressBar : public Control {
public:
    using Control::Control;

    void Set(float share) { SetFilled(0, share, 0, 1); }
    void SetFilled(float x0, float x1, float y0, float y1);
    float Value() const { return _x1; }
    void SetPicture(const Sprite& sprite, float size); // repeats after so many units
    void SetSlant(float slant);                        // how far its ends lean
    void SetPattern(BarPattern pattern);
    void SetMirrored(bool mirrored); // It fills from the right.

    void TakeLook(const Vocabulary& vocabulary) override { Apply("color", "Window", vocabulary); }
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    void Paint(std::vector<Shape>& picture) override;

private:
    struct Span {
        float From, To; // shares of the frame
    };
    std::vector<Span> Pieces(float width) const;

    Sprite _sprite;
    BarPattern _pattern = BarPattern::Solid;
    bool _mirrored = false;
    float _size = 100;
    float _x0 = 0, _x1 = 1, _y0 = 0, _y1 = 1;
    float _slant = 4;
    Common::Color _color = Common::Color::FromRgb(0x50C0FF);
    float _track = 0.1f; // how bright the empty part is
};

} // namespace Engine
