#include "screens/items/ShipStatBars.h"

#include "common/text/Format.h"
#include "constructor/stats/EngineStats.h"
#include "constructor/stats/ShipStats.h"

using namespace Common::ValueFormatter;

namespace Screens {
namespace {

// These values fill half of their bars.
constexpr float TypicalArmor = 2500;
constexpr float TypicalShield = 400;
constexpr float TypicalEnergy = 600;
constexpr float TypicalSpeed = 8;

} // namespace

void ShipStatBars::Show(const Constructor::ShipStats& stats) {
    const Constructor::EngineStats engine(stats.EnginePower(), stats.TurnRate(), stats.Weight(), stats.CellCount(),
                                          stats.ShipSettings());
    _armor.Show(AsInteger(stats.ArmorPoints()), stats.ArmorPoints(), TypicalArmor);
    _shield.Show(AsInteger(stats.ShieldPoints()), stats.ShieldPoints(), TypicalShield);
    _energy.Show(AsInteger(stats.EnergyPoints()), stats.EnergyPoints(), TypicalEnergy);
    _speed.Show(AsDecimal(engine.Velocity, 1), engine.Velocity, TypicalSpeed);
}

// A bar grows ever more slowly and is never full, so that one scale serves frigates, titans and the ships of any mod.
void ShipStatBars::Bar::Show(const std::string& text, float value, float typical) {
    Value.Set(text);
    Share.Set(value > 0 ? 1 - typical / (value + typical) : 0);
}

} // namespace Screens
