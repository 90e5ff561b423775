#pragma once

#include "engine/controls/Control.h"

namespace Engine {

// Children one after another. Those that grow share what the others leave; where none does, they stand as aligned.
class Strip : public Control {
public:
    using Control::Control;

    void SetGap(float gap);
    void SetAlignment(float share);  // 0: at the beginning, 0.5: in the middle, 1: at the end
    void SetMirrored(bool mirrored); // The first child comes last.
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    virtual Axis Along() const = 0;
    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    float _gap = 0;
    float _alignment = 0;
    bool _mirrored = false;
};

class Row : public Strip {
public:
    using Strip::Strip;

protected:
    Axis Along() const override { return Axis::Horizontal; }
};

class Column : public Strip {
public:
    using Strip::Strip;

protected:
    Axis Along() const override { return Axis::Vertical; }
};

// Cells of one size, row by row: so many columns as wide as there is room, or cells of a fixed size, as many as fit.
class Grid : public Control {
public:
    using Control::Control;

    void SetGap(float gap);
    void SetColumns(int columns);
    void SetCell(Common::Vector2 size); // a height of 0: as high as the contents ask
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    int Columns() const;
    float CellHeight() const;

    float _gap = 0;
    int _columns = 0;
    Common::Vector2 _cell = {100, 0};
};

// Children fill a table row by row. Rows and columns share the room by their weights.
class Table : public Control {
public:
    using Control::Control;

    void SetGap(float gap);
    void SetRows(std::vector<float> weights);
    void SetColumns(std::vector<float> weights);
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    float _gap = 0;
    std::vector<float> _rows = {1};
    std::vector<float> _columns = {1};
};

// Squares of random sizes at random places, the same ones for the same seed.
class Scatter : public Control {
public:
    using Control::Control;

    void SetSizes(float min, float max);
    void SetSeed(int seed);
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    void Arrange(Axis axis) override;

private:
    float _minSize = 10;
    float _maxSize = 20;
    int _seed = 0;
};

// Equal items that size the group itself, for scrolling: their lengths follow from the group's other side.
class EqualItems : public Control {
public:
    using Control::Control;

    void SetGap(float gap);
    void SetAspect(float aspect); // length along the group for each unit across
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    virtual Axis Along() const = 0;
    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;
    void SizeChanged() override;

private:
    float ItemLength() const;

    float _gap = 0;
    float _aspect = 1;
    int _acrossSeen = -1;
};

class EqualRow : public EqualItems {
public:
    using EqualItems::EqualItems;

protected:
    Axis Along() const override { return Axis::Horizontal; }
};

class EqualColumn : public EqualItems {
public:
    using EqualItems::EqualItems;

protected:
    Axis Along() const override { return Axis::Vertical; }
};

// Makes a control as large as the box around its active children, whose middles stand at their anchors' offsets.
// Symmetrical: the box grows on both sides until its middle is the origin of those offsets.
void FitAround(Control& control, bool symmetrical, Common::Vector2 margin);

} // namespace Engine
