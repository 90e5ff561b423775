#pragma once

#include "common/values/Price.h"
#include "common/values/ResourceIds.h"

namespace Gui {

// The sign that stands beside an amount. `None` has no picture. The theme has the colours.
inline Common::SpriteId CurrencyIcon(Common::Currency currency) {
    constexpr auto GuiIcon = Common::SpriteId::Type::GuiIcon;
    switch (currency) {
    case Common::Currency::Credits: return {"credits", GuiIcon};
    case Common::Currency::Stars: return {"star", GuiIcon};
    case Common::Currency::Money: return {"market", GuiIcon};
    case Common::Currency::Tokens: return {"token", GuiIcon};
    case Common::Currency::Snowflakes: return {"snowflake", GuiIcon};
    default: return {};
    }
}

} // namespace Gui
