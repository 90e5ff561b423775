#include "screens/battle/selection/ShipComparison.h"

#include "common/text/Format.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/stats/EngineStats.h"
#include "constructor/stats/ShipSpecification.h"
#include "gui/ClassStars.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/battle/model/ShipInfo.h"

#include <algorithm>
#include <optional>

using Common::ValueFormatter::AsDecimal;
using Common::ValueFormatter::AsInteger;

namespace Screens {

void ShipComparison::Show(const Game::ShipInfo* own, const Game::ShipInfo* enemy) {
    std::optional<Values> ownValues, enemyValues;
    if (own) ownValues = ValuesOf(*own);
    if (enemy) enemyValues = ValuesOf(*enemy);
    _own.SetActive(own != nullptr);
    _enemy.SetActive(enemy != nullptr);
    if (own) _own.Show(*own);
    if (enemy) _enemy.Show(*enemy);

    const auto show = [&](Line& line, float Values::*value, int decimals) {
        line.Show(ownValues ? &*ownValues : nullptr, enemyValues ? &*enemyValues : nullptr, value, decimals);
    };
    show(_armor, &Values::Armor, 0);
    show(_shield, &Values::Shield, 0);
    show(_energy, &Values::Energy, 0);
    show(_speed, &Values::Speed, 1);
    show(_turnRate, &Values::TurnRate, 1);
}

// Of the armour it counts what is left.
ShipComparison::Values ShipComparison::ValuesOf(const Game::ShipInfo& ship) {
    const auto& stats = ship.ShipSpecification().Stats;
    const Constructor::EngineStats engine(stats.EnginePower(), stats.TurnRate(), stats.Weight(), stats.CellCount(),
                                          stats.ShipSettings());
    return {.Armor = stats.ArmorPoints() * ship.Condition(),
            .Shield = stats.ShieldPoints(),
            .Energy = stats.EnergyPoints(),
            .Speed = engine.Velocity,
            .TurnRate = engine.AngularVelocityInUnits};
}

void ShipComparison::Portrait::Show(const Game::ShipInfo& ship) {
    const auto& data = *ship.ShipData();
    const auto& hull = data.Model().OriginalShip();
    Ship.Set(Resources().GetSprite(hull.ModelImage));
    Ship.SetTint(data.ColorScheme.HsvColor());
    const bool isMirrored = ship.Side() == Combat::UnitSide::Enemy; // so that it faces the player's ship
    Ship.SetDisplayRect(isMirrored ? 1 : 0, 0, isMirrored ? 0 : 1, 1);
    Flames.Show(hull, Resources().GetSprite("Textures/Effects/glow"), isMirrored);
    Name.Set(Texts().GetString(data.Name()));

    std::string text = Constructor::GetName(hull.SizeClass, Texts());
    if (const int level = data.Experience().Level(); level > 0)
        text += " · " + Texts().GetString("$Level") + " " + std::to_string(level);
    Class.Set(text);
    Stars.Set(Gui::ClassStars(data.ExtraThreatLevel()));
    Stars.SetActive(!Stars.Get().empty());
}

void ShipComparison::Line::Show(const Values* own, const Values* enemy, float Values::*value, int decimals) {
    const float ownValue = own ? own->*value : 0, enemyValue = enemy ? enemy->*value : 0;
    const float best = std::max(ownValue, enemyValue);
    const auto show = [&](Engine::Text& text, const Values* values, float number) {
        text.Set(!values ? "" : decimals > 0 ? AsDecimal(number, decimals) : AsInteger(number));
        text.SetTint(Theme().GetColor(number == best ? "BrightText" : "PaleText"));
    };
    show(Own, own, ownValue);
    show(Enemy, enemy, enemyValue);
    const auto share = [best](float number) { return best > 0 ? std::max(number / best, 0.0f) : 0; };
    OwnShare.SetFilled(1 - share(ownValue), 1, 0, 1);
    EnemyShare.Set(share(enemyValue));
}

} // namespace Screens
