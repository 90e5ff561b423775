#pragma once

#include "engine/controls/layout/Layout.h"
#include "engine/controls/scrolling/ScrollView.h"

#include <deque>
#include <map>
#include <unordered_map>

namespace Engine {

// Says what a long list shows, and fills its rows.
class IContentFiller {
public:
    virtual ~IContentFiller() = default;
    // The row that shows an item: `row`, which showed another item of the same type, or a new one where there is none.
    virtual Control* GetListItem(int index, int itemType, Control* row) = 0;
    virtual int GetItemCount() = 0;
    virtual int GetItemType(int index) = 0;
};

enum class ListAnchor { Beginning, Middle, End };

// A list of any length. Only the visible rows exist, and a row that scrolls out is reused for another item. Rows may
// differ in size; those that were never shown are estimated by the average of the others.
class ListScrollRect : public ScrollView, public TemplateHolder {
public:
    ListScrollRect();
    ListScrollRect(Form& form, std::string_view name);

    // Begins anew at the first item. Without a direction it runs as its layout says: down, or `scroll="across"`.
    void RebuildContent(IContentFiller& filler) { RebuildContent(filler, _along); }
    void RebuildContent(IContentFiller& filler, Axis direction);
    // The items have changed. What is in sight stays where it is.
    void RefreshContent();
    void MarkForRefresh() { _needsRefresh = true; } // in the next frame
    void SetSpacing(float spacing);

    // These throw for an index that is out of range.
    void GoToListItem(int index);
    void ScrollToListItem(int index, ListAnchor anchor = ListAnchor::Beginning, float offset = 0,
                          float milliseconds = 0);

    // A new row for this type of item. The row classes are those of a `MixedList`.
    Control& MakeRow(int itemType = 0) { return _rows->Adopt(BuildRow(std::size_t(itemType))); }

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    float ContentLength(Axis axis) const override;
    void Moved() override;
    void SizeChanged() override;
    void Tick(float elapsedTime) override;
    void Drag(PointerEvent& event) override;

private:
    class RowSpace;
    struct Item {
        int Index;
        int Type;
        Control* Row;
        float Start;
        float Size;
    };
    struct Journey {
        int Index;
        ListAnchor Anchor;
        float Offset;
        float Milliseconds;
        float Passed = 0;
    };

    void Prepare();
    Axis Across() const { return Other(_along); }
    void Check(const char* operation, int index) const;
    void RefreshContent(int index, float offset);
    void UpdateListItems();
    bool AddNextItem();
    void AddItem(int index, float start);
    void StayWithinEnds();
    void Recycle(const Item& item);
    void HideSpareRows();
    void Record(Item& item, float size);
    void Stack(float start);
    void Travel(float elapsedTime);
    float GetItemPosition(int index, float& size) const;
    float Average() const { return _sizes.empty() ? 0 : _sizeSum / float(_sizes.size()); }

    IContentFiller* _filler = nullptr;
    Control* _rows = nullptr; // the space that they stand in
    Axis _along = Axis::Vertical;
    float _spacing = 0;
    int _itemCount = 0;
    int _firstIndex = 0; // to begin with as soon as there is room
    std::deque<Item> _visible;
    std::map<int, std::deque<Control*>> _pool; // by type
    std::unordered_map<int, float> _sizes;     // measured since the last refresh
    float _sizeSum = 0;
    float _total = 0;
    float _acrossSeen = -1;
    bool _updating = false; // rows are being filled
    bool _needsRefresh = false;
    bool _hasSpareRows = false;
    std::unique_ptr<Journey> _journey;
};

// A long list with several kinds of rows, for an `IContentFiller` to fill. An item's type is the index of its row
// class, and of its `<template>` in the layout.
template <class... RowTypes> class MixedList : public ListScrollRect {
public:
    using ListScrollRect::ListScrollRect;

private:
    std::size_t KindsOfRows() const override { return sizeof...(RowTypes); }
    std::unique_ptr<Form> CreateRow(std::size_t kind) const override {
        return std::array{&Create<RowTypes>...}.at(kind)();
    }
    template <class RowType> static std::unique_ptr<Form> Create() { return std::make_unique<RowType>(); }
};

// A long list of rows that are all alike:
//
//     LongList<ShipRow> _ships{*this, "ships"};
//     ...
//     _ships.Show(int(fleet.size()), [this](ShipRow& row, int index) { row.Name.Set(fleet[index].Name()); });
template <class RowType> class LongList : public MixedList<RowType>, private IContentFiller {
public:
    using MixedList<RowType>::MixedList;

    void Show(int count, std::function<void(RowType& row, int index)> fill) {
        bool isNew = !_fill;
        _count = count;
        _fill = std::move(fill);
        isNew ? this->RebuildContent(*this) : this->RefreshContent();
    }

private:
    Control* GetListItem(int index, int, Control* row) override {
        auto& shown = static_cast<RowType&>(row ? *row : this->MakeRow());
        _fill(shown, index);
        return &shown;
    }
    int GetItemCount() override { return _count; }
    int GetItemType(int) override { return 0; }

    int _count = 0;
    std::function<void(RowType&, int)> _fill;
};

} // namespace Engine
