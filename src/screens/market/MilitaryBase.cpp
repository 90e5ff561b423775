#include "screens/market/MilitaryBase.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/Factions.h"
#include "engine/Context.h"
#include "services/audio/SoundPlayer.h"
#include "services/text/Localization.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

#include <algorithm>
#include <string>

using Constructor::CommonShip;
using Constructor::Experience;

namespace Screens {
namespace {

constexpr int LowestBaseLevel = 5;
constexpr int FrigateLevelsPerStar = 25; // Larger ships count each of their levels several times.

} // namespace

MilitaryBase::MilitaryBase(Engine::Context& context)
    : LargeWindow(context),
      _database(context),
      _localization(context),
      _sounds(context),
      _motherShip(context),
      _fleet(context),
      _resources(context) {}

Common::Price MilitaryBase::GetLevelUpPrice(const CommonShip& ship) {
    const int size = std::max(static_cast<int>(ship.Model().SizeClass()), 0);
    return Common::Price::Premium(ship.Experience().Level() * (size + 1) / FrigateLevelsPerStar + 1);
}

void MilitaryBase::Opened(const Gui::WindowArgs&) {
    const auto& faction = _motherShip.CurrentStar().Region().Faction();
    _title.Set(_localization.GetString("$MilitaryBase", _localization.GetString(faction.Name)));
    _factionIcon.SetTint(faction.Color);
    _level.Set(std::to_string(Level()));
    Refresh();
}

int MilitaryBase::Level() const {
    return std::max(LowestBaseLevel, _motherShip.CurrentStar().Level() / 2);
}

int MilitaryBase::ShipLevelLimit() const {
    return _database.Settings<GameDatabase::SkillSettings>().MaxPlayerShipsLevel;
}

int MilitaryBase::MaxShipLevel() const {
    return std::min(Level(), ShipLevelLimit());
}

// The ship keeps the points that it has gathered within its level.
void MilitaryBase::LevelUp(CommonShip& ship) {
    const auto experience = ship.Experience();
    if (experience.Level() >= MaxShipLevel() || !_resources.TryPay(GetLevelUpPrice(ship))) return;
    ship.SetExperience(std::min(experience + experience.NextLevelCost(), Experience::LevelToExp(ShipLevelLimit())));
    _sounds.Play(Common::AudioClipId("level_up"));
    Refresh();
}

void MilitaryBase::Refresh() {
    std::size_t next = 0;
    const int count = _ships.Show(_fleet.GetAllHangarShips(), [&](MilitaryBaseShipItem& row, const auto& ship) {
        const auto index = next++;
        const auto price = GetLevelUpPrice(*ship);
        row.Show(*ship, price, _resources.IsEnough(price), MaxShipLevel());
        if (!row.Upgrade.OnClick)
            row.Upgrade.OnClick = [this, index] { LevelUp(*_fleet.GetAllHangarShips().at(index)); };
    });
    _emptyLabel.SetActive(count == 0);
}

} // namespace Screens
