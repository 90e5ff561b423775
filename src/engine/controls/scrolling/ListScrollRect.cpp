#include "engine/controls/scrolling/ListScrollRect.h"

#include "common/Trace.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <stdexcept>

namespace Engine {
namespace {

constexpr int MaxRowsAtOnce = 500;

// Sets a flag for as long as it lives, whatever a row's filler throws.
class Raised {
public:
    explicit Raised(bool& flag) : _flag(flag) { _flag = true; }
    ~Raised() { _flag = false; }

private:
    bool& _flag;
};

} // namespace

// Holds the rows. When one of them changes its size, those behind it make room.
class ListScrollRect::RowSpace : public Control {
public:
    explicit RowSpace(ListScrollRect& list) : _list(list) {}

protected:
    Extent Measure(Axis axis) override {
        if (axis == _list._along) return {0, _list._total, 0};
        return Control::Measure(axis);
    }
    void Arrange(Axis axis) override {
        if (axis == _list._along) {
            if (!_list._visible.empty()) _list.Stack(_list._visible.front().Start);
        } else
            for (const auto& item : _list._visible)
                if (item.Row) item.Row->Place(axis, 0, Length(axis));
    }

private:
    ListScrollRect& _list;
};

ListScrollRect::ListScrollRect() {
    Prepare();
}

ListScrollRect::ListScrollRect(Form& form, std::string_view name) : ScrollView(form, name) {
    Prepare();
}

void ListScrollRect::Prepare() {
    _rows = &Add<RowSpace>(*this);
}

bool ListScrollRect::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "gap")
        SetSpacing(ToNumber(value));
    else if (!ScrollView::Apply(attribute, value, vocabulary))
        return false;
    else if (attribute == "scroll")
        _along = value == "across" ? Axis::Horizontal : Axis::Vertical;
    return true;
}

void ListScrollRect::SetSpacing(float spacing) {
    if (Changes(_spacing, spacing)) RefreshContent();
}

void ListScrollRect::RebuildContent(IContentFiller& filler, Axis direction) {
    for (const auto& item : _visible) Recycle(item);
    _visible.clear();
    for (auto& [type, rows] : std::exchange(_pool, {}))
        for (auto* row : rows) row->Remove();
    _filler = &filler;
    _along = direction;
    SetDirections(direction == Axis::Horizontal, direction == Axis::Vertical);
    Touched(); // Like a finger, it stops a list that still runs.
    _journey.reset();
    RefreshContent(0, 0);
}

void ListScrollRect::RefreshContent() {
    _journey.reset();
    if (_visible.empty()) return RefreshContent(_firstIndex, 0);
    // The first row in sight keeps its distance from the edge; the last one, where the list has left them all behind.
    auto first = std::find_if(_visible.begin(), _visible.end() - 1,
                              [this](const Item& item) { return item.Start + item.Size > Position(_along); });
    RefreshContent(first->Index, Position(_along) - first->Start);
}

void ListScrollRect::RefreshContent(int index, float offset) {
    if (!_filler) return;
    if (_updating) return MarkForRefresh(); // a row that is being filled has changed the items
    _needsRefresh = false;
    for (const auto& item : _visible | std::views::reverse) Recycle(item);
    _visible.clear();
    _sizes.clear();
    _sizeSum = 0;
    _itemCount = _filler->GetItemCount();
    _total = 0;
    _rows->NeedLayout();

    bool hasRoom = Length(_along) > 0 && Length(Across()) > 0; // else it comes with the first layout
    _firstIndex = hasRoom ? 0 : index;
    if (_itemCount > 0 && hasRoom) {
        if (index >= _itemCount) {
            index = _itemCount - 1;
            offset = 0;
        }
        {
            Raised updating(_updating);
            AddItem(index, 0);
        }
        ShiftBy(_along, _visible.front().Start + offset - Position(_along));
        UpdateListItems();
    }
    StayWithinEnds();
    HideSpareRows();
}

// Where the last items leave a gap behind them, earlier ones fill it.
void ListScrollRect::StayWithinEnds() {
    if (IsDragged()) return;
    float position = Position(_along), end = std::clamp(position, 0.0f, Range(_along));
    if (position == end) return;
    ShiftBy(_along, end - position);
    UpdateListItems();
}

// The position of an end is an estimate until its rows are measured. A jump to it repeats until the estimate settles.
void ListScrollRect::Moved() {
    bool toBeginning = Position(_along) == 0, toEnd = !toBeginning && Position(_along) == Range(_along);
    UpdateListItems();
    if (IsDragged() || !(toBeginning || toEnd)) return;
    for (int round = 0; round < MaxRowsAtOnce; ++round) {
        float way = (toEnd ? Range(_along) : 0) - Position(_along);
        if (std::abs(way) <= 0.5f) return;
        ShiftBy(_along, way);
        UpdateListItems();
    }
}

// While a refresh is due, the filler may have fewer items than the list believes.
void ListScrollRect::UpdateListItems() {
    if (!_filler || _itemCount == 0 || _updating || _needsRefresh || Length(_along) <= 0) return;
    bool jumps = !_visible.empty() && (_visible.front().Start >= Position(_along) + Length(_along) ||
                                       _visible.back().Start + _visible.back().Size <= Position(_along));
    {
        Raised updating(_updating);
        int added = 0;
        while (!_needsRefresh && AddNextItem())
            if (++added == MaxRowsAtOnce) {
                Common::Trace::LogError("UpdateListItems - infinite recursion");
                break;
            }
        HideSpareRows();
    }
    if (jumps) StayWithinEnds();
}

// Lets go of what is out of sight, then adds a row at an end that has come into sight. Says whether it did.
bool ListScrollRect::AddNextItem() {
    float begin = std::min(Position(_along) - Padding().Before(_along), _total - 1), end = begin + Length(_along);
    while (!_visible.empty() && _visible.front().Start + _visible.front().Size <= begin) {
        Recycle(_visible.front());
        _visible.pop_front();
    }
    while (!_visible.empty() && _visible.back().Start >= end) {
        Recycle(_visible.back());
        _visible.pop_back();
    }

    if (_visible.empty()) {
        // After a long jump, the average row size tells which item belongs here.
        float stride = std::max(0.001f, Average() + _spacing);
        AddItem(std::clamp(int(begin / stride), 0, _itemCount - 1), std::max(0.0f, begin));
        return true;
    }
    const auto &first = _visible.front(), &last = _visible.back();
    if (first.Index > 0 && first.Start - _spacing > begin)
        AddItem(first.Index - 1, first.Start);
    else if (last.Index < _itemCount - 1 && last.Start + last.Size + _spacing < end)
        AddItem(last.Index + 1, first.Start);
    else
        return false;
    return true;
}

// `start` is where the first row stood, or where this one shall if there is none.
void ListScrollRect::AddItem(int index, float start) {
    int type = _filler->GetItemType(index);
    auto& spare = _pool[type];
    auto* row = _filler->GetListItem(index, type, spare.empty() ? nullptr : spare.front());
    if (row && !spare.empty()) spare.pop_front();

    Item item{index, type, row, 0, 0};
    if (row) {
        _rows->Attach(*row);
        row->SetActive(true);
        row->Fit(Across(), Viewport(Across()));
        Record(item, row->Length(_along));
    } else
        Common::Trace::LogError("GetListItem returned a null object for item at index " + std::to_string(index));

    if (!_visible.empty() && index < _visible.front().Index) {
        start -= item.Size + _spacing;
        _visible.push_front(item);
    } else
        _visible.push_back(item);
    Stack(start);

    // The items before the first row are estimated by the average size. The visible rows must not move for that.
    float drift = float(_visible.front().Index) * (Average() + _spacing) - _visible.front().Start;
    if (std::abs(drift) < 0.01f) return;
    Stack(_visible.front().Start + drift);
    ShiftBy(_along, drift);
}

// Rows go one behind another from here on, and the rest of the list is estimated.
void ListScrollRect::Stack(float start) {
    for (auto& item : _visible) {
        item.Start = start;
        if (item.Row) {
            Record(item, item.Row->Wanted(_along).Preferred);
            item.Row->Place(_along, start, item.Size);
        }
        start += item.Size + _spacing;
    }
    float total = start - _spacing + float(_itemCount - 1 - _visible.back().Index) * (Average() + _spacing);
    if (std::exchange(_total, total) != total) _rows->NeedLayout();
}

void ListScrollRect::Record(Item& item, float size) {
    item.Size = size;
    auto [known, isNew] = _sizes.try_emplace(item.Index, 0.0f);
    _sizeSum += size - known->second;
    known->second = size;
}

// The rows that were in sight come before the spare ones, so that each shows its own item again after a refresh.
void ListScrollRect::Recycle(const Item& item) {
    if (!item.Row) return;
    _pool[item.Type].push_front(item.Row);
    _hasSpareRows = true;
}

// Hiding is deferred, so that a row that is reused at once keeps the pointer that holds it.
void ListScrollRect::HideSpareRows() {
    if (!std::exchange(_hasSpareRows, false)) return;
    for (auto& [type, rows] : _pool)
        for (auto* row : rows) row->SetActive(false);
}

float ListScrollRect::ContentLength(Axis axis) const {
    return axis == _along ? _total : ScrollView::ContentLength(axis);
}

void ListScrollRect::SizeChanged() {
    float across = Length(Across());
    bool isOther = std::exchange(_acrossSeen, across) != across;
    if (_visible.empty())
        RefreshContent(_firstIndex, 0);
    else if (isOther)
        RefreshContent();
    else
        UpdateListItems();
}

void ListScrollRect::Tick(float elapsedTime) {
    ScrollView::Tick(elapsedTime);
    if (_needsRefresh) RefreshContent();
    UpdateListItems();
    if (_journey) Travel(elapsedTime);
}

void ListScrollRect::Drag(PointerEvent& event) {
    _journey.reset();
    ScrollView::Drag(event);
}

void ListScrollRect::Check(const char* operation, int index) const {
    std::string begin =
        std::string("[ListScrollRect] ") + operation + ": itemIndex (" + std::to_string(index) + ") must be ";
    if (index < 0) throw std::out_of_range(begin + "greater than of equal to 0.");
    if (index >= _itemCount)
        throw std::out_of_range(begin + "less than the item count (" + std::to_string(_itemCount) + ").");
}

void ListScrollRect::GoToListItem(int index) {
    if (_itemCount == 0) return;
    Check("GoToListItem", index);
    Touched();
    RefreshContent(index, 0);
}

void ListScrollRect::ScrollToListItem(int index, ListAnchor anchor, float offset, float milliseconds) {
    Check("ScrollToListItem", index);
    _journey = std::make_unique<Journey>(Journey{index, anchor, offset, milliseconds});
    SetVelocity(_along, 0);
    Travel(0);
}

// Each frame goes a larger share of the way that is left, since the goal becomes clearer as it comes nearer.
void ListScrollRect::Travel(float elapsedTime) {
    if (_visible.empty()) return; // it sets out with the first layout
    float size = 0;
    float target = GetItemPosition(_journey->Index, size) + _journey->Offset;
    if (_journey->Anchor != ListAnchor::Beginning)
        target -= (Viewport(_along) - size) * (_journey->Anchor == ListAnchor::Middle ? 0.5f : 1);
    float way = std::clamp(target, 0.0f, Range(_along)) - Position(_along);
    if (std::abs(way) <= 0.5f) return _journey.reset();
    _journey->Passed += elapsedTime * 1000;
    float share = _journey->Milliseconds > 0 ? std::min(1.0f, _journey->Passed / _journey->Milliseconds) : 1;
    SetPosition(_along, Position(_along) + way * share);
}

float ListScrollRect::GetItemPosition(int index, float& size) const {
    if (_visible.empty()) return 0;
    const auto &first = _visible.front(), &last = _visible.back();
    size = Average();
    float stride = size + _spacing;
    if (index < first.Index) return first.Start - float(first.Index - index) * stride;
    if (index > last.Index) return last.Start + last.Size + _spacing + float(index - last.Index - 1) * stride;
    const auto& item = _visible[std::size_t(index - first.Index)];
    size = item.Size;
    return item.Start;
}

} // namespace Engine
