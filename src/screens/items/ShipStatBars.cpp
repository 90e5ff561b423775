#include "screens/items/ShipStatBars.h"

#include "common/text/Format.h"
#include "constructor/stats/EngineStats.h"
#include "constructor/stats/ShipStats.h"
#include "screens/items/StatScale.h"

using namespace Common::ValueFormatter;

namespace Screens {

void ShipStatBars::Show(const Constructor::ShipStats& stats) {
    const Constructor::EngineStats engine(stats.EnginePower(), stats.TurnRate(), stats.Weight(), stats.CellCount(),
                                          stats.ShipSettings());
    _armor.Show(AsInteger(stats.ArmorPoints()), stats.ArmorPoints(), TypicalArmor);
    _shield.Show(AsInteger(stats.ShieldPoints()), stats.ShieldPoints(), TypicalShield);
    _energy.Show(AsInteger(stats.EnergyPoints()), stats.EnergyPoints(), TypicalEnergy);
    _speed.Show(AsDecimal(engine.Velocity, 1), engine.Velocity, TypicalSpeed);
}

void ShipStatBars::Bar::Show(const std::string& text, float value, float typical) {
    Value.Set(text);
    Share.Set(ShareOfBar(value, typical));
}

} // namespace Screens
