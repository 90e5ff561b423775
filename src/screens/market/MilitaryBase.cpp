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
#include "world/player/skills/PlayerSkills.h"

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
      _resources(context),
      _skills(context) {
    _upgrade.OnClick = [this] { LevelUp(); };
}

Common::Price MilitaryBase::GetLevelUpPrice(const CommonShip& ship) {
    const int size = std::max(static_cast<int>(ship.Model().SizeClass()), 0);
    return Common::Price::Premium(ship.Experience().Level() * (size + 1) / FrigateLevelsPerStar + 1);
}

void MilitaryBase::Opened(const Gui::WindowArgs&) {
    const auto& faction = _motherShip.CurrentStar().Region().Faction();
    _title.Set(_localization.GetString("$MilitaryBase", _localization.GetString(faction.Name)));
    _factionIcon.SetTint(faction.Color);
    _level.Set(std::to_string(Level()));
    _selected = 0;
    Refresh();
}

int MilitaryBase::Level() const {
    return std::max(LowestBaseLevel, _motherShip.CurrentStar().Level() / 2);
}

int MilitaryBase::ShipLevelLimit() const {
    return _database.Settings<GameDatabase::SkillSettings>().MaxPlayerShipsLevel;
}

bool MilitaryBase::CanLearn(const CommonShip& ship) const {
    return ship.Experience().Level() < std::min(Level(), ShipLevelLimit());
}

// The ship keeps the points that it has gathered within its level.
Experience MilitaryBase::Trained(const CommonShip& ship) const {
    const auto experience = ship.Experience();
    if (!CanLearn(ship)) return experience;
    return std::min(experience + experience.NextLevelCost(), Experience::LevelToExp(ShipLevelLimit()));
}

void MilitaryBase::LevelUp() {
    const auto ships = _fleet.GetAllHangarShips();
    if (_selected >= ships.size()) return;
    auto& ship = *ships[_selected];
    if (!CanLearn(ship) || !_resources.TryPay(GetLevelUpPrice(ship))) return;
    ship.SetExperience(Trained(ship));
    _sounds.Play(Common::AudioClipId("level_up"));
    Refresh();
}

void MilitaryBase::Refresh() {
    const auto ships = _fleet.GetAllHangarShips();
    std::size_t next = 0;
    _ships.Show(ships, [&](MilitaryBaseShipItem& row, const auto& ship) {
        const auto index = next++;
        const auto price = GetLevelUpPrice(*ship);
        row.Show(*ship, price, _resources.IsEnough(price), CanLearn(*ship));
        row.Select.SetSilently(index == _selected);
        if (row.Select.OnChanged) return; // A choice refills its row, while this handler still runs.
        row.Select.OnChanged = [this, index](bool) {
            _selected = index;
            Refresh();
        };
    });
    _emptyLabel.SetActive(ships.empty());
    _card.SetActive(_selected < ships.size());
    if (_selected < ships.size()) ShowSelected(*ships[_selected]);
}

void MilitaryBase::ShowSelected(const CommonShip& ship) {
    const auto price = GetLevelUpPrice(ship);
    const bool canLearn = CanLearn(ship), isAffordable = _resources.IsEnough(price);
    _training.Show(ship, Trained(ship), _skills, _database.Settings<GameDatabase::ShipSettings>());
    _upgrade.SetText(_localization.GetString(canLearn ? "$TrainingUpgrade" : "$TrainingComplete"));
    _upgrade.SetInteractable(canLearn && isAffordable);
    _price.Show(canLearn ? price : Common::Price(), isAffordable);
}

} // namespace Screens
