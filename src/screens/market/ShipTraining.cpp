#include "screens/market/ShipTraining.h"

#include "common/text/Format.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/stats/ShipBuilder.h"
#include "constructor/stats/ShipSpecification.h"
#include "constructor/stats/WeaponDamage.h"
#include "screens/items/StatScale.h"
#include "world/battle/model/FleetModel.h"

#include <algorithm>

using namespace Common::ValueFormatter;

namespace Screens {
namespace {

constexpr float SmallestGain = 0.02f; // of a bar; less could not be seen

// Of one shot from every weapon; those that fire without a pause count by the second.
float WeaponDamageOf(const Constructor::ShipSpecification& ship) {
    float damage = 0;
    for (const auto& platform : ship.Platforms) {
        for (const auto& weapon : platform.Weapons)
            damage += CalculateWeaponDamage(weapon.Weapon->Stats, *weapon.Ammunition, weapon.Stats).TotalDamage();
        for (const auto& weapon : platform.WeaponsObsolete)
            damage += Constructor::CalculateWeaponDamage(weapon.Weapon, weapon.Ammunition).TotalDamage();
    }
    return damage;
}

} // namespace

void ShipTraining::Show(const Constructor::CommonShip& ship, Constructor::Experience trained,
                        const Player::PlayerSkills& skills, const GameDatabase::ShipSettings& settings) {
    const auto pupil = CreateCopy(ship);
    pupil->SetExperience(trained);
    const auto numbersOf = [&](const Constructor::CommonShip& one) {
        return NumbersOf(Game::ApplyPlayerSkills(one.CreateBuilder(), skills).Build(settings));
    };
    const auto before = numbersOf(ship), after = numbersOf(*pupil);

    ShowPicture(_picture, ship);
    ShowName(_name, ship);
    _oldLevel.SetActive(trained.Level() > ship.Experience().Level());
    _levelBefore.Set(std::to_string(ship.Experience().Level()));
    _levelAfter.Set(std::to_string(trained.Level()));
    _armor.Show(before.Armor, after.Armor, TypicalArmor, AsInteger);
    _shield.Show(before.Shield, after.Shield, TypicalShield, AsInteger);
    _damage.Show(before.Damage, after.Damage, TypicalDamage, AsInteger);
    _ramming.Show(before.Ramming, after.Ramming, TypicalRamming, AsPercentage);
}

ShipTraining::Numbers ShipTraining::NumbersOf(const Constructor::ShipSpecification& ship) {
    const auto& stats = ship.Stats;
    return {stats.ArmorPoints(), stats.ShieldPoints(), WeaponDamageOf(ship), stats.RammingDamageMultiplier()};
}

void ShipTraining::Line::Show(float before, float after, float typical, std::string (*write)(float)) {
    Before.Set(write(before));
    After.Set(write(after));
    Old.SetActive(Before.Get() != After.Get());
    const float share = ShareOfBar(before, typical);
    Share.Set(share);
    Gain.SetActive(after > before);
    Gain.SetFilled(share, std::clamp(ShareOfBar(after, typical), share + SmallestGain, 1.0f), 0, 1);
}

} // namespace Screens
