#include "world/battle/PracticeFight.h"

#include "combat/effects/BattlePreloader.h"
#include "combat/factories/ShipFactory.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "engine/Context.h"

#include <map>
#include <stdexcept>

using Constructor::CommonShip;
using GameDatabase::ShipBuild;

namespace Game {
namespace {

constexpr int PlayerBuild = 226;
constexpr int EnemyBuild = 218;
constexpr int EnemyAiLevel = 10;
constexpr Common::Vector2 EnemyPosition = {5, 5};

// In a mod that lacks the build, its first one stands in.
const ShipBuild& FindBuild(const GameDatabase::Database& database, int id) {
    const auto* build = database.Find<ShipBuild>(id);
    return build ? *build : *database.All<ShipBuild>().front();
}

} // namespace

PracticeFight::PracticeFight(Engine::Context& scene)
    : _database(scene),
      _scene(scene),
      _ships(scene),
      _preloader(scene) {}

void PracticeFight::Initialize() {
    if (_database.All<ShipBuild>().empty()) return;
    const auto specify = [this](const CommonShip& ship) {
        const auto& settings = _database.Settings<GameDatabase::ShipSettings>();
        auto specification = std::make_shared<Constructor::ShipSpecification>(ship.CreateBuilder().Build(settings));
        _preloader.Load(*specification);
        return specification;
    };
    _player = specify(CommonShip(FindBuild(_database, PlayerBuild), _database));
    _enemy = specify(*CommonShip::CreateEnemy(FindBuild(_database, EnemyBuild), _database));
}

// The first system of a key lends its icon to the button, as in the fight.
std::vector<Common::SpriteId> PracticeFight::ActionIcons() const {
    std::map<int, Common::SpriteId> byKey;
    const auto add = [&](int key, const auto& stats) {
        if (key >= 0) byKey.try_emplace(key, stats.ControlButtonIcon);
    };
    if (_player) {
        for (const auto& platform : _player->Platforms) {
            for (const auto& weapon : platform.Weapons) add(weapon.KeyBinding, weapon.Weapon->Stats);
            for (const auto& weapon : platform.WeaponsObsolete) add(weapon.KeyBinding, weapon.Weapon);
        }
        for (const auto& device : _player->Devices) add(device.KeyBinding, device.Device);
        for (const auto& bay : _player->DroneBays) add(bay.KeyBinding, bay.DroneBay);
    }

    std::vector<Common::SpriteId> icons;
    for (const auto& [key, icon] : byKey) icons.push_back(icon);
    return icons;
}

Combat::Ship& PracticeFight::Start() {
    if (!HasShips()) throw std::runtime_error("There are no ships for a practice fight");
    auto& player = *_ships.CreatePlayerShip(_player, {0, 0}, 0);
    _ships.CreateEnemyShip(_enemy, EnemyPosition, 0, EnemyAiLevel);
    return player;
}

void PracticeFight::Stop() {
    for (const auto& ship : _scene.Ships()) ship->Vanish();
}

} // namespace Game
