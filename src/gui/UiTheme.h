#pragma once

#include "common/math/Color.h"
#include "common/values/Price.h"
#include "constructor/components/ItemQuality.h"
#include "engine/controls/layout/Vocabulary.h"

#include <map>
#include <string>
#include <string_view>

namespace GameDatabase {
class Database;
}

namespace Gui {

enum class TechColor { Available = 1, NotAvailable, Obtained, Hidden };

// The colours, sizes and fonts of the interface, by role. The loaded database may recolour all of it.
class UiTheme {
public:
    UiTheme();

    // Roles as layouts name them: "Window", "WarningButtonText". Throws for any other.
    Common::Color GetColor(std::string_view role) const;
    Common::Color GetQualityColor(Constructor::ItemQuality quality) const;
    Common::Color GetCurrencyColor(Common::Currency currency) const;
    Common::Color GetTechColor(TechColor state) const;

    // How a kind of text is written: "title", "pale" ...; without a name, normal text.
    Engine::Lettering GetStyle(std::string_view style) const;

    // Takes the colours of the database's settings and says whether any is new. Texts and sizes stay.
    bool Import(const GameDatabase::Database& database);

private:
    std::map<std::string, Common::Color, std::less<>> _colors;
};

} // namespace Gui
