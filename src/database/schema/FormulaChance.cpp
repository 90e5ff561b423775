/*
 * Keeps a per-thread pointer to the generator that formulas draw from; nested FormulaChance
 * objects restore the previous one, so they must end in reverse order.
 */
#include "database/schema/FormulaChance.h"

#include "common/math/Random.h"

#include <utility>

namespace GameDatabase {
namespace {

thread_local Common::Random* chosen = nullptr;

} // namespace

FormulaChance::FormulaChance(Common::Random& random) : _previous(std::exchange(chosen, &random)) {}

FormulaChance::~FormulaChance() {
    chosen = _previous;
}

Common::Random& FormulaChance::Current() {
    if (chosen) return *chosen;
    thread_local Common::Random unseeded;
    return unseeded;
}

} // namespace GameDatabase
