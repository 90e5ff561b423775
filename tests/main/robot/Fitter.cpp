#include "main/robot/Fitter.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipBuilder.h"
#include "constructor/stats/WeaponDamage.h"
#include "database/Database.h"
#include "database/records/Equipment.h"
#include "database/records/Settings.h"
#include "editor/EditorScene.h"
#include "editor/model/ShipEditorModel.h"
#include "engine/Context.h"
#include "main/robot/Report.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/states/editor/ShipEditorContext.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <optional>

namespace Robot {
namespace {

using Constructor::CommonShip;
using Constructor::ComponentInfo;
using Player::SharedShip;
using ShipEditor::ShipEditorModel;
using ShipEditor::ShipElementType;
using Rate = std::function<float()>; // of the ship in the editor

constexpr float FightTime = 20;     // seconds for which the energy has to last
constexpr float DamageOfDrone = 20; // a second
constexpr float ClearGain = 1.25f;

// A rough guess of what a ship is worth in a fight. Its level counts only in part, because a new ship catches up.
float Rating(const CommonShip& ship, const GameDatabase::Database& database) {
    const auto specification = Constructor::ShipBuilder(ship).Build(database.Settings<GameDatabase::ShipSettings>());
    const auto& stats = specification.Stats;

    float damage = 0, energy = 0;
    for (const auto& part : ship.Components) {
        if (!part->Info.Data().Weapon) continue;
        const auto weapon = Constructor::CalculateWeaponDamage(part->Info.Data());
        const float rate = weapon.Continuous ? 1 : weapon.FireRate;
        damage += weapon.TotalDamage() * rate;
        energy += weapon.EnergyCost * rate;
    }
    if (stats.EnergyRechargeRate() <= 0) return 0;
    const float supply = stats.EnergyRechargeRate() + stats.EnergyPoints() / FightTime;
    if (energy > supply) damage *= supply / energy;
    for (const auto& bay : specification.DroneBays) damage += DamageOfDrone * static_cast<float>(bay.DroneBay.Capacity);

    const float agility = std::pow(stats.EnginePower() * stats.TurnRate(), 0.1f);
    return std::sqrt(damage * (stats.ArmorPoints() + stats.ShieldPoints()) * agility *
                     ship.Experience().PowerMultiplier());
}

// The best ships that the hangar has room for, the best first.
std::vector<SharedShip> ChooseSquad(std::vector<SharedShip> ships, Engine::Context& game) {
    const auto& database = game.Get<GameDatabase::Database>();
    std::ranges::stable_sort(ships, {}, [&](const SharedShip& ship) { return -Rating(*ship, database); });

    Player::ShipSquad squad;
    for (const auto& ship : ships) {
        squad.Add(ship);
        if (!squad.FitsIntoHangar(game.Get<Player::PlayerSkills>())) squad.Remove(ship);
    }
    return squad.Ships();
}

std::optional<ShipEditor::Cell> FindPlace(const ShipEditor::ShipLayoutModel& hull,
                                          const GameDatabase::Component& part) {
    for (int y = 0; y < hull.OriginalSize(); ++y)
        for (int x = 0; x < hull.OriginalSize(); ++x)
            if (hull.CanInstall({x, y}, part)) return ShipEditor::Cell{x, y};
    return std::nullopt;
}

// It leaves the part in its place only if the ship then rates higher than the mark.
bool TryInstall(ShipEditorModel& editor, const ComponentInfo& part, ShipEditor::Cell place, float mark,
                const Rate& rate) {
    const int key = editor.CompatibilityChecker().GetDefaultKey(part.Data());
    if (!editor.TryInstallComponent(ShipElementType::Ship, place, part, {.KeyBinding = key})) return false;
    if (rate() > mark) return true;
    editor.RemoveComponent(editor.Layout(ShipElementType::Ship)->FindComponent(place, part));
    return false;
}

bool TryAdd(ShipEditorModel& editor, const ComponentInfo& part, const Rate& rate) {
    const auto place = FindPlace(*editor.Layout(ShipElementType::Ship), part.Data());
    return place && TryInstall(editor, part, *place, rate(), rate);
}

// It takes the place of a cheaper part of the same category and shape.
bool TrySwap(ShipEditorModel& editor, const ComponentInfo& part, const Rate& rate) {
    for (const auto& old : editor.Layout(ShipElementType::Ship)->Components()) {
        if (old->Settings.Locked || old->Data().DisplayCategory != part.Data().DisplayCategory) continue;
        if (old->Info.Price().Amount >= part.Price().Amount) continue;
        if (ShipEditor::FilledCells(old->Data()) != ShipEditor::FilledCells(part.Data())) continue;
        const float mark = rate();
        editor.RemoveComponent(old);
        if (TryInstall(editor, part, old->Position, mark, rate)) return true;
        editor.TryInstallComponent(ShipElementType::Ship, old->Position, old->Info, old->Settings);
    }
    return false;
}

} // namespace

void Fitter::Refit() {
    FillHangar();
    for (const auto& ship : _game.Get<Player::PlayerFleet>().GetAllHangarShips()) FitSpareParts(ship);
}

void Fitter::FillHangar() {
    auto& fleet = _game.Get<Player::PlayerFleet>();
    const auto squad = ChooseSquad({fleet.Ships.begin(), fleet.Ships.end()}, _game);
    fleet.ActiveShipGroup.Clear();
    for (const auto& ship : squad) fleet.ActiveShipGroup.Add(ship);
}

bool Fitter::WouldGetBerth(const SharedShip& ship) const {
    const auto& database = _game.Get<GameDatabase::Database>();
    auto ships = _game.Get<Player::PlayerFleet>().GetAllHangarShips();
    ships.push_back(ship);
    const auto squad = ChooseSquad(ships, _game);
    return std::ranges::all_of(ships, [&](const SharedShip& other) {
        return std::ranges::count(squad, other) > 0 || Rating(*ship, database) > ClearGain * Rating(*other, database);
    });
}

void Fitter::FitSpareParts(const SharedShip& ship) {
    ShipEditor::EditedShip edited{ship};
    Engine::Context scene(&_game);
    scene.Refer(edited);
    scene.Add<Game::ShipEditorContext, ShipEditor::IShipEditorContext>();
    scene.Initialize();
    ShipEditorModel editor(scene.Get<ShipEditor::IShipEditorContext>());

    const auto rate = [&] { return Rating(*ship, _game.Get<GameDatabase::Database>()); };
    for (const auto& part : editor.Inventory().Components())
        while (editor.Inventory().GetQuantity(part) > 0 && (TryAdd(editor, part, rate) || TrySwap(editor, part, rate)))
            ++_report.PartsFitted;
}

} // namespace Robot
