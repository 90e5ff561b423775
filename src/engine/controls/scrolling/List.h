#pragma once

#include "engine/controls/layout/Groups.h"
#include "engine/controls/layout/Layout.h"

#include <ranges>

namespace Engine {

// Shows a row for each item of a sequence. The rows are made of the layout's `<template>`:
//
//     struct ShipRow : Form {
//         Text Name{*this, "name"};
//     };
//     List<ShipRow> _ships{*this, "ships"};
//     ...
//     _ships.Show(fleet, [](ShipRow& row, const Ship& ship) { row.Name.Set(ship.Name()); });
template <class RowType, class Group = Column> class List : public Group, public TemplateHolder {
public:
    using Group::Group;

    // Rows that are not needed hide and come back later. Gives the number of items.
    template <std::ranges::input_range Items, class Fill> int Show(Items&& items, Fill&& fill) {
        std::size_t count = 0;
        for (auto&& item : items) {
            auto& row = Prepare(count++);
            row.SetActive(true);
            fill(row, item);
        }
        for (auto i = count; i < _rows.size(); ++i) _rows[i]->SetActive(false);
        return int(count);
    }

    const std::vector<RowType*>& Rows() const { return _rows; } // hidden ones, too

private:
    std::size_t KindsOfRows() const override { return 1; }
    std::unique_ptr<Form> CreateRow(std::size_t) const override { return std::make_unique<RowType>(); }

    RowType& Prepare(std::size_t index) {
        if (index < _rows.size()) return *_rows[index];
        auto& row = static_cast<RowType&>(this->Adopt(BuildRow(0)));
        row.MoveTo(FirstRowPosition() + index); // before whatever the layout puts behind the template
        _rows.push_back(&row);
        return row;
    }

    std::vector<RowType*> _rows;
};

} // namespace Engine
