/*
 * Lays out groups of children one axis at a time. Measure tells how much room a group asks for
 * along an axis, and Arrange places the children once the group's own length is known. Some
 * lengths follow from the other axis: the rows of a Grid depend on its width, and the items of an
 * EqualItems on its side across. The setters and Apply change the values that both steps read and
 * ask for a new layout. FitAround stands apart: it sizes a control from the children it already
 * has.
 */
#include "engine/controls/layout/Groups.h"

#include "common/math/Random.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

using Common::Vector2;

namespace Engine {
namespace {

// The test for more than one item also keeps items - 1 from wrapping around when there are none.
float Gaps(std::size_t items, float gap) {
    return items > 1 ? gap * float(items - 1) : 0;
}

// The message is the end of a sentence: the layout builder puts the element, the attribute and its
// value in front of it.
float ToAlignment(std::string_view text) {
    if (text == "start") return 0;
    if (text == "center") return 0.5f;
    if (text == "end") return 1;
    throw std::invalid_argument("is neither start, center nor end");
}

// A child that doesn't grow gets its preferred size. The others share the rest by their weights, but none gets less
// than it prefers. Where there is too little room, all shrink towards their smallest sizes.
std::vector<float> Share(const std::vector<Control*>& children, Axis axis, float room) {
    float min = 0, preferred = 0;
    for (const auto* child : children) {
        min += child->Wanted(axis).Min;
        preferred += child->Wanted(axis).Preferred;
    }
    // How far the children get from their smallest to their preferred sizes. With a minimum of 40,
    // a preference of 100 and room for 70 it is 0.5, so each child stands halfway. Below the
    // minimum it stays 0 and the children overflow. Where both sums are equal there is nothing to
    // squeeze, and the division by zero is avoided.
    float squeeze = preferred > min ? std::clamp((room - min) / (preferred - min), 0.0f, 1.0f) : 1;
    std::vector<float> lengths;
    for (const auto* child : children)
        lengths.push_back(std::lerp(child->Wanted(axis).Min, child->Wanted(axis).Preferred, squeeze));
    if (room <= preferred) return lengths;

    std::vector<std::size_t> growing;
    for (std::size_t i = 0; i < children.size(); ++i)
        if (children[i]->Wanted(axis).Flexible > 0) growing.push_back(i);
    // Each round shares out what the children outside the growing list leave. Take room 200, a
    // fixed child of 50 and two of weight 1 that prefer 100 and 20. The first round offers 75
    // each, too little for the 100, which drops out with its preferred length. The second round
    // has 50 left for the last one, and the lengths are 50, 100 and 50.
    while (!growing.empty()) {
        float rest = room, weights = 0;
        for (float length : lengths) rest -= length;
        for (auto i : growing) {
            rest += lengths[i];
            weights += children[i]->Wanted(axis).Flexible;
        }
        auto part = [&](std::size_t i) { return rest * children[i]->Wanted(axis).Flexible / weights; };
        // A child that drops out changes the rest and the weights for the others, so the shares
        // are worked out anew. Each repeat shortens the list, which ends the loop.
        if (std::erase_if(growing, [&](std::size_t i) { return part(i) < lengths[i]; })) continue;
        for (auto i : growing) lengths[i] = part(i);
        break;
    }
    return lengths;
}

} // namespace

void Strip::SetGap(float gap) {
    if (Changes(_gap, gap)) NeedLayout();
}

void Strip::SetAlignment(float share) {
    if (Changes(_alignment, share)) NeedLayout();
}

void Strip::SetMirrored(bool mirrored) {
    if (Changes(_mirrored, mirrored)) NeedLayout();
}

bool Strip::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "gap")
        SetGap(ToNumber(value));
    else if (attribute == "align")
        SetAlignment(ToAlignment(value));
    else if (attribute == "mirrored")
        SetMirrored(ToBool(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

Extent Strip::Measure(Axis axis) {
    auto result = Control::Measure(axis);
    result.Flexible = 0;
    if (axis != Along()) return result;
    auto children = Arranged();
    // Padding and gaps count towards the minimum as well, because Arrange takes them off the room
    // at full size before anything shrinks.
    float fixed = Padding().Total(axis) + Gaps(children.size(), _gap);
    result.Min = result.Preferred = fixed;
    for (const auto* child : children) {
        result.Min += child->Wanted(axis).Min;
        result.Preferred += child->Wanted(axis).Preferred;
    }
    return result;
}

void Strip::Arrange(Axis axis) {
    auto children = Arranged();
    float start = Padding().Before(axis);
    float room = Length(axis) - Padding().Total(axis);
    if (axis != Along()) {
        for (auto* child : children) child->Fill(axis, start, room);
        return;
    }

    room -= Gaps(children.size(), _gap);
    auto lengths = Share(children, axis, room);
    bool grows = std::ranges::any_of(children, [&](auto* child) { return child->Wanted(axis).Flexible > 0; });
    // The alignment moves the children only where none of them grows. With 40 left over and an
    // alignment of 0.5 they begin 20 further on. When they overflow, the leftover counts as 0, so
    // they still begin at the padding.
    if (!grows) start += std::max(0.0f, room - std::accumulate(lengths.begin(), lengths.end(), 0.0f)) * _alignment;
    for (std::size_t i = 0; i < children.size(); ++i) {
        // Mirrored, start counts from the far end. In a length of 100, a child of 30 with a start
        // of 10 is placed at 60 and ends at 90.
        children[i]->Place(axis, _mirrored ? Length(axis) - start - lengths[i] : start, lengths[i]);
        start += lengths[i] + _gap;
    }
}

void Grid::SetGap(float gap) {
    if (Changes(_gap, gap)) NeedLayout();
}

void Grid::SetColumns(int columns) {
    if (Changes(_columns, columns)) NeedLayout();
}

void Grid::SetCell(Vector2 size) {
    if (Changes(_cell, size)) NeedLayout();
}

bool Grid::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "gap")
        SetGap(ToNumber(value));
    else if (attribute == "columns")
        SetColumns(int(ToNumber(value)));
    else if (attribute == "cell") {
        auto sides = ToNumbers(value);
        // A single number is the width. The height then becomes 0, which makes CellHeight ask the
        // children.
        SetCell({sides.at(0), sides.size() > 1 ? sides[1] : 0});
    } else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

int Grid::Columns() const {
    if (_columns > 0) return _columns;
    float room = Width() - Padding().Total(Axis::Horizontal);
    // One gap is added to the room because the last cell needs none after it: room 320, cells of
    // 100 and gaps of 10 give 330 / 110 = 3 columns. The result is at least 1, since Measure and
    // Arrange divide by it.
    return std::max(1, int((room + _gap) / std::max(1.0f, _cell.X + _gap)));
}

float Grid::CellHeight() const {
    if (_cell.Y > 0) return _cell.Y;
    float height = 0;
    for (const auto* child : Arranged()) height = std::max(height, child->Wanted(Axis::Vertical).Preferred);
    return height;
}

Extent Grid::Measure(Axis axis) {
    auto count = Arranged().size();
    float padding = Padding().Total(axis);
    if (axis == Axis::Horizontal) {
        auto columns = _columns > 0 ? std::size_t(_columns) : count;
        // Without a fixed number of columns the grid prefers one long row, but is content with the
        // width of a single cell.
        return {padding + _cell.X, padding + float(columns) * _cell.X + Gaps(columns, _gap), 0};
    }
    // Rounds up, so that a row that is not full counts: 7 children in 3 columns make 9 / 3 = 3
    // rows. Columns may read the width, so the width has to be settled before the height is
    // measured.
    auto rows = (count + Columns() - 1) / Columns();
    float height = padding + float(rows) * CellHeight() + Gaps(rows, _gap);
    return {height, height, 0};
}

void Grid::Arrange(Axis axis) {
    int columns = Columns();
    float room = Width() - Padding().Total(Axis::Horizontal) - Gaps(columns, _gap);
    // Fixed columns divide the room evenly and ignore the cell's width. Otherwise the cells keep
    // their width, and what is left of the room stays empty.
    float length = axis == Axis::Vertical ? CellHeight() : _columns > 0 ? room / float(columns) : _cell.X;
    int index = 0;
    for (auto* child : Arranged()) {
        int place = axis == Axis::Horizontal ? index % columns : index / columns;
        child->Place(axis, Padding().Before(axis) + float(place) * (length + _gap), length);
        ++index;
    }
}

void Table::SetGap(float gap) {
    if (Changes(_gap, gap)) NeedLayout();
}

void Table::SetRows(std::vector<float> weights) {
    if (Changes(_rows, std::move(weights))) NeedLayout();
}

void Table::SetColumns(std::vector<float> weights) {
    if (Changes(_columns, std::move(weights))) NeedLayout();
}

bool Table::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "gap")
        SetGap(ToNumber(value));
    else if (attribute == "rows")
        SetRows(ToNumbers(value));
    else if (attribute == "columns")
        SetColumns(ToNumbers(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

// As large as it takes for the largest child of each row and column to have what it wants.
Extent Table::Measure(Axis axis) {
    const auto& weights = axis == Axis::Horizontal ? _columns : _rows;
    float unit = 0;
    std::size_t index = 0;
    for (const auto* child : Arranged()) {
        // Both axes find the place from the number of columns, so the list of columns must not be
        // empty.
        auto place = axis == Axis::Horizontal ? index % _columns.size() : index / _columns.size();
        ++index;
        // The unit is the length for a weight of 1. With weights 1 and 3 and children that prefer
        // 50 and 90, the units are 50 and 30; the larger one wins, and the table asks for 4 * 50 =
        // 200 plus padding and gaps. Rows and columns without weight are left out, as they would
        // divide by zero.
        if (place < weights.size() && weights[place] > 0)
            unit = std::max(unit, child->Wanted(axis).Preferred / weights[place]);
    }
    float fixed = Padding().Total(axis) + Gaps(weights.size(), _gap);
    return {fixed, fixed + unit * std::accumulate(weights.begin(), weights.end(), 0.0f), 0};
}

// Children beyond the last row keep their vertical place.
void Table::Arrange(Axis axis) {
    const auto& weights = axis == Axis::Horizontal ? _columns : _rows;
    float room = Length(axis) - Padding().Total(axis) - Gaps(weights.size(), _gap);
    // The length for a weight of 1: weights 1 and 3 in a room of 400 give 100, so the second
    // column begins after 100 and one gap and is 300 long. The weights must not add up to 0.
    float scale = room / std::accumulate(weights.begin(), weights.end(), 0.0f);
    std::size_t index = 0;
    for (auto* child : Arranged()) {
        auto place = axis == Axis::Horizontal ? index % _columns.size() : index / _columns.size();
        ++index;
        // Places down grow with the index, so all children after this one would be beyond the last
        // row too. Across, the remainder stays below the number of columns.
        if (place >= weights.size()) return;
        float before = std::accumulate(weights.begin(), weights.begin() + std::ptrdiff_t(place), 0.0f);
        child->Place(axis, Padding().Before(axis) + before * scale + _gap * float(place), scale * weights[place]);
    }
}

void Scatter::SetSizes(float min, float max) {
    if (_minSize == min && _maxSize == max) return;
    _minSize = min;
    _maxSize = max;
    NeedLayout();
}

void Scatter::SetSeed(int seed) {
    if (Changes(_seed, seed)) NeedLayout();
}

bool Scatter::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "seed")
        SetSeed(int(ToNumber(value)));
    else if (attribute == "sizes") {
        auto sizes = ToNumbers(value);
        // With fewer than two numbers at() throws, and the layout builder reports the attribute.
        SetSizes(sizes.at(0), sizes.at(1));
    } else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

void Scatter::Arrange(Axis axis) {
    // One sequence for both axes: first all across, then all down.
    Common::Random places(_seed);
    auto children = Arranged();
    // The pass down skips one number for each child that the pass across placed.
    if (axis == Axis::Vertical)
        for (std::size_t i = 0; i < children.size(); ++i) places.Next();
    for (auto* child : children) {
        // A square's size is its own: it stays the same whoever comes or goes beside it.
        auto identity = std::ranges::find(Children(), child) - Children().begin();
        // The same seed in both passes gives a child the same width and height, which makes it a
        // square. The group's own seed plays no part here, so changing it moves the squares
        // without resizing them.
        Common::Random own(int(identity) + 1);
        float size = std::lerp(_minSize, _maxSize, float(own.NextDouble()));
        float room = std::max(0.0f, Length(axis) - Padding().Total(axis) - size);
        child->Place(axis, Padding().Before(axis) + room * float(places.NextDouble()), size);
    }
}

void EqualItems::SetGap(float gap) {
    if (Changes(_gap, gap)) NeedLayout();
}

void EqualItems::SetAspect(float aspect) {
    if (Changes(_aspect, aspect)) NeedLayout();
}

bool EqualItems::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "gap")
        SetGap(ToNumber(value));
    else if (attribute == "aspect")
        SetAspect(ToNumber(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

float EqualItems::ItemLength() const {
    auto across = Other(Along());
    // An aspect of 2 in a group 100 across with 10 of padding gives items 180 long.
    return _aspect * std::max(0.0f, Length(across) - Padding().Total(across));
}

Extent EqualItems::Measure(Axis axis) {
    // Across, the minimum is the padding alone, so the group can be made narrower than its
    // children prefer. Along itself it asks for one exact length.
    if (axis != Along()) return {Padding().Total(axis), Control::Measure(axis).Preferred, 0};
    auto count = Arranged().size();
    float length = Padding().Total(axis) + ItemLength() * float(count) + Gaps(count, _gap);
    return {length, length, 0};
}

void EqualItems::Arrange(Axis axis) {
    float start = Padding().Before(axis);
    float length = axis == Along() ? ItemLength() : Length(axis) - Padding().Total(axis);
    for (auto* child : Arranged()) {
        child->Place(axis, start, length);
        if (axis == Along()) start += length + _gap;
    }
}

// A row's width follows from its height, which is settled later: then it is laid out once more.
void EqualItems::SizeChanged() {
    int across = int(Length(Other(Along())));
    // Only the side across is compared, so the length that the group gives itself does not ask for
    // yet another layout. Fractions are cut off: a change from 50.2 to 50.7 is ignored. The -1 at
    // the beginning lets the first size through.
    if (std::exchange(_acrossSeen, across) != across) NeedLayout();
}

void FitAround(Control& control, bool symmetrical, Vector2 margin) {
    // The infinities make the first active child set all four sides. If left is still infinite
    // after the loop, no child was active, and the margins alone remain.
    constexpr float none = std::numeric_limits<float>::infinity();
    float left = none, right = -none, bottom = none, top = -none;
    for (const auto* child : control.Children()) {
        if (!child->IsActive()) continue;
        auto middle = child->GetAnchor().Offset;
        left = std::min(left, middle.X - child->Width() / 2);
        right = std::max(right, middle.X + child->Width() / 2);
        bottom = std::min(bottom, middle.Y - child->Height() / 2);
        top = std::max(top, middle.Y + child->Height() / 2);
    }
    if (left == none) left = right = bottom = top = 0;
    // A box from -10 to 30 is 40 wide. Symmetrical, the farther side counts twice, which gives 60,
    // with the origin in the middle.
    control.SetWidth((symmetrical ? 2 * std::max(right, -left) : right - left) + 2 * margin.X);
    control.SetHeight((symmetrical ? 2 * std::max(top, -bottom) : top - bottom) + 2 * margin.Y);
}

} // namespace Engine
