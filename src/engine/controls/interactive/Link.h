#pragma once

#include "engine/controls/Control.h"
#include "engine/graphics/Texture.h"

namespace Engine {

// Joins two points of its parent, such as the nodes of a tree of skills.
class Link : public Control {
public:
    using Control::Control;

    void SetPoints(Common::Vector2 from, Common::Vector2 to); // from the parent's lower left corner
    void SetStroke(float width, std::shared_ptr<const Texture> texture = nullptr);
    bool RightToLeft() const { return _rightToLeft; } // runs from the lower right to the upper left

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    void Paint(std::vector<Shape>& picture) override;
    virtual void PaintStroke(Shape& shape, Common::Vector2 start, Common::Vector2 end) const = 0;
    float Stroke() const { return _stroke; }

private:
    float _stroke = 2;
    bool _rightToLeft = false;
    std::shared_ptr<const Texture> _texture;
};

class StraightLink : public Link {
public:
    using Link::Link;

protected:
    void PaintStroke(Shape& shape, Common::Vector2 start, Common::Vector2 end) const override;
};

// Leaves one point and reaches the other upright.
class CurvedLink : public Link {
public:
    using Link::Link;

protected:
    void PaintStroke(Shape& shape, Common::Vector2 start, Common::Vector2 end) const override;
};

} // namespace Engine
