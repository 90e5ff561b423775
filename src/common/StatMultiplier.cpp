/*
 * Writes the bonus as a percentage, with a plus from zero upwards.
 */
#include "common/StatMultiplier.h"

#include "common/Format.h"

namespace Common {

std::string StatMultiplier::ToString() const {
    return (_bonus >= 0 ? "+" : "") + ValueFormatter::AsPercentage(_bonus);
}

} // namespace Common
