#pragma once

#include "engine/controls/Control.h"
#include "engine/graphics/Sprite.h"

namespace Engine {

enum class PictureFit {
    Stretch,
    Inside, // keeps its proportions and shows whole
    Cover,  // keeps its proportions and leaves nothing free; what stands over is cut off
};

// How much of a picture shows, and from where it grows: a cooldown, a fuel gauge.
enum class FillFrom { Left, Right, Bottom, Top, Around }; // around: clockwise from the top

class Picture : public Control {
public:
    using Control::Control;

    void Set(const Sprite& sprite); // none: nothing shows
    const Sprite& Get() const { return _sprite; }
    void SetFit(PictureFit fit);
    // Borders as shares of the picture that keep their size, in units; the middle stretches.
    void SetBorders(const Margins& shares, float size);
    void SetFill(float share, FillFrom from = FillFrom::Around);
    // The part of the control that it is drawn into, as shares; beyond 0 to 1 it leaves the control.
    void SetDisplayRect(float minX, float minY, float maxX, float maxY);

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    Extent Measure(Axis axis) override;
    void Paint(std::vector<Shape>& picture) override;

private:
    void PaintBordered(Shape& shape, const Common::Rect& area) const;
    void PaintFilled(Shape& shape, const Common::Rect& area, const Common::Rect& region) const;

    Sprite _sprite;
    PictureFit _fit = PictureFit::Inside;
    Margins _borders;
    float _borderSize = 0;
    float _fill = 1;
    FillFrom _from = FillFrom::Around;
    Common::Rect _display = {0, 0, 1, 1};
};

} // namespace Engine
