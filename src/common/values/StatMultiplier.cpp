#include "common/values/StatMultiplier.h"

#include "common/text/Format.h"

namespace Common {

std::string StatMultiplier::ToString() const {
    return (_bonus >= 0 ? "+" : "") + ValueFormatter::AsPercentage(_bonus);
}

} // namespace Common
