#pragma once

#include "database/Enums.h"

#include <memory>

namespace GameDatabase {

class FormulaText;

// A number that a record gives as a text, such as "MIN(3*distance/5 - 5, MaxEnemyShipsLevel)".
//
// The text sees the argument under its name, the record's own numbers and switches, and its other formulas as
// functions. It is compiled when it is first needed; a faulty text is logged once and counts as 0 within the bounds.
template <class Result, class Argument> class Formula {
public:
    Formula() = default; // always 0
    explicit Formula(std::shared_ptr<const FormulaText> text) : _text(std::move(text)) {}

    Result operator()(Argument argument) const;

private:
    std::shared_ptr<const FormulaText> _text;
};

using IntToInt = Formula<int, int>;
using IntToFloat = Formula<float, int>;
using FloatToFloat = Formula<float, float>;
using SizeClassToInt = Formula<int, SizeClass>; // knows the names of the size classes, too

} // namespace GameDatabase
