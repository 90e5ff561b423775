/*
 * Translates between old content names and numeric ids, in both directions. Each table is one
 * string of names with spaces between, and a name's id is nothing but its position, counted from
 * 1. Both lookups walk the string from the front through the same helper, so they agree on the
 * numbering, and a lookup costs time in proportion to the table's length. The tables must
 * therefore never be sorted or thinned out: removing or inserting a name renumbers those after it.
 * New names go at the end, and a name that is dropped leaves a dash in its place.
 */
#include "database/LegacyNames.h"

#include <algorithm>

namespace GameDatabase {
namespace {

constexpr std::string_view NoName = "-"; // an id that never had one

// Calls `visit` with each name and its id until it says that it is done.
template <class Visit> void ForEachName(std::string_view names, Visit visit) {
    // The id goes up for each entry, also for a dash that is skipped below. In "a - b", `a` is 1
    // and `b` is 3, and `visit` never sees 2.
    for (int id = 1; !names.empty(); ++id) {
        // At the last name `find` gives npos, and `substr` then takes all that is left. Two spaces
        // in a row would make an empty name that uses up an id, so the pieces of a table must join
        // with exactly one.
        const auto name = names.substr(0, names.find(' '));
        if (name != NoName && visit(name, id)) return;
        // Drops the name and the space after it. The last name has no space, so the count is held
        // to what is left; removing more than that from a string_view is undefined behavior.
        names.remove_prefix(std::min(name.size() + 1, names.size()));
    }
}

} // namespace

int LegacyNames::GetId(std::string_view name) const {
    // Stays -1 when the walk ends without a match. A dash also gives -1, since the helper passes
    // it over.
    int found = -1;
    // The comma stores the id and then makes the whole expression true, which ends the walk. So
    // the first of two equal names would win. The comparison is exact, including upper and lower
    // case.
    ForEachName(_names, [&](std::string_view other, int id) { return name == other && (found = id, true); });
    return found;
}

std::string_view LegacyNames::GetName(int id) const {
    // Stays empty for 0, negative ids, ids past the end and ids held by a dash. A result that is
    // found points into the table's own text and is not a copy; for the tables below that is a
    // string literal, which lasts as long as the program.
    std::string_view found;
    ForEachName(_names, [&](std::string_view name, int other) { return id == other && (found = name, true); });
    return found;
}

// Three names to each digit, so 1l is 1, 2l is 4 and 7s is 21. The constexpr constructor lets the
// tables be ready before any code runs. The `extern` declarations in the header make them visible
// elsewhere, as a const object would otherwise stay private to this file.
const LegacyNames LegacySatelliteNames{"1l 1m 1s 2l 2m 2s 3l 3m 3s 4l 4m 4s 5l 5m 5s 6l 6m 6s 7l 7m 7s"};

// Each piece but the last ends in a space, because the compiler joins the literals with nothing
// between them. Without it the last name of a line and the first of the next would become one, and
// later ids would drop by one.
const LegacyNames LegacyShipNames{
    "Boss0 Boss1 Boss2 Boss3 Boss4 Boss5 Boss6 Boss7 Boss8 Boss9 Bossa f0s1 f0s1_mk2 f0s2 f0s3 f0s4 f1s1 f1s1_mk2 "
    "f1s2 f1s3 f1s4 f1s5 f2s1 f2s1_mk2 f2s2 f2s3 f2s4 f2s5 f3s1 f3s1_mk2 f3s2 f3s3 f3s4 f4s1 f4s1_mk2 f4s2 f4s3 "
    "f4s4 f5s1 f5s1_mk2 f5s2 f5s3 f5s4 f6s1 f6s1_mk2 f6s2 f6s3 f6s4 f6s5 f7s1 f7s1_mk2 f7s2 f7s3 f7s4 f8s1 f8s2 "
    "f8s3 f8s4 f9s1 f9s2 f9s3 f9s4 f9s5 fas1 fas2 fas3 fas3_mk2 fas4 fns1 fns2 fns3 fns3_mk2 fns4 fns5 fns6 fns7 "
    "fns8 fns9 Invader1 Invader2 Invader_pirate Invader_test mothership MyInvader 11 21 22 31 41 51 81 91 a1 "
    "starbase"};

// Not the ids of the ships, even where the names are the same: f0s1 is 12 among the ships but 34
// here, after eleven bosses with three builds each. The three dashes after Invader3 keep three ids
// occupied, so that mothership_1 and those after it have their right numbers.
const LegacyNames LegacyShipBuildNames{
    "Boss0 Boss01 Boss02 Boss1 Boss11 Boss12 Boss2 Boss21 Boss22 Boss3 Boss31 Boss32 Boss4 Boss41 Boss42 Boss5 "
    "Boss51 Boss52 Boss6 Boss61 Boss62 Boss7 Boss71 Boss72 Boss8 Boss81 Boss82 Boss9 Boss91 Boss92 Bossa Bossa1 "
    "Bossa2 f0s1 f0s1_mk2 f0s2 f0s3 f0s4 f1s1 f1s1_mk2 f1s2 f1s3 f1s4 f1s5 f2s1 f2s1_mk2 f2s2 f2s3 f2s4 f2s5 f3s1 "
    "f3s1_mk2 f3s2 f3s3 f3s4 f4s1 f4s1_mk2 f4s2 f4s3 f4s4 f5s1 f5s1_mk2 f5s2 f5s3 f5s4 f6s1 f6s1_mk2 f6s2 f6s3 f6s4 "
    "f6s5 f7s1 f7s1_mk2 f7s2 f7s3 f7s4 f8s1 f8s2 f8s3 f8s4 f9s1 f9s2 f9s3 f9s4 f9s5 fas1 fas2 fas3 fas3_mk2 fas4 "
    "fns1 fns2 fns3 fns3_mk2 fns4 fns5 fns6 fns7 fns8 fns9 f0s1_1 f0s1_mk2_1 f0s2_1 f0s3_1 f0s4_1 f1s1_1 f1s1_2 "
    "f1s1_mk2_1 f1s2_1 f1s3_1 f1s4_1 f1s5_1 f2s1_1 f2s1_mk2_1 f2s2_1 f2s3_1 f2s4_1 f2s5_1 f3s1_1 f3s1_mk2_1 f3s2_1 "
    "f3s3_1 f3s4_1 f4s1_1 f4s1_mk2_1 f4s2_1 f4s3_1 f4s4_1 f5s1_1 f5s1_mk2_1 f5s2_1 f5s3_1 f5s4_1 f6s1_1 f6s1_mk2_1 "
    "f6s2_1 f6s3_1 f6s5_1 f7s1_1 f7s1_mk2_1 f7s2_1 f7s3_1 f7s4_1 f8s1_1 f8s2_1 f8s3_1 f8s4_1 f9s1_1 f9s2_1 f9s3_1 "
    "f9s4_1 f9s5_1 fas1_1 fas2_1 fas3_1 fas3_mk2_1 fas4_1 fns1_1 fns3_1 fns4_1 fns5_1 fns6_1 f1s2_2 f1s4_2 f2s4_2 "
    "f3s1_mk2_2 f3s3_2 f4s3_2 f5s4_2 f6s4_2 f7s1_mk2_2 f8s2_2 f8s3_2 f8s4_2 f9s1_2 f9s2_2 f9s5_2 fas4_2 fns1_2 "
    "fns7_2 fns9_2 11 21 22 31 41 51 54 81 91 a1 starbase00 starbase01 starbase10 starbase11 starbase20 starbase21 "
    "starbase30 starbase31 starbase40 starbase41 starbase50 starbase51 starbase60 starbase61 starbase70 starbase71 "
    "starbase80 starbase81 starbase90 starbase91 starbasea0 starbasea1 Invader1 Invader2 Invader3 - - - "
    "mothership_1 MyInvader1 MyInvader2 MyInvader3 MyInvader4 test"};

// Parts, satellites and ships share this one numbering, so an id has a meaning only together with
// its table: Boss1 is 11 here, 2 among the ships and 4 among the builds.
const LegacyNames LegacyTechnologyNames{
    "CloakingSystem 2l 2m 2s DroneNavigationComputer DroneNavigationComputer_L DroneNavigationComputer_M "
    "DroneBay_L_11 DroneBay_M_11 DroneBay_S_11 Boss1 LaserCannon_M_1 PulseCannon_L_2 PulseCannon_M_1 "
    "PulseCannon_M_2 PulseCannon_S_1 PulseCannon_S_2 RailGun_L_1 f1s1 f1s1_mk2 f1s2 f1s3 f1s4 f1s5 BrakingSystem "
    "ChargedLaser_L_1 ChargedLaser_L_3 ChargedLaser_M_1 ChargedTorpedo_L_1 DroneBay_L_81 DroneBay_M_81 "
    "DroneBay_S_81 Boss8 FortificationSystem f8s1 f8s2 f8s3 f8s4 EmpTorpedo_L_1 Boss9 IonCannon_L_1 IonCannon_M_1 "
    "PlasmaWeb_M_1 PlasmaWeb_S_1 RocketLauncher_M_1 RocketLauncher_M_2 f9s1 f9s2 f9s3 f9s4 f9s5 3l 3m 3s "
    "DroneDefense_L DroneDefense_M DroneDefense_S DroneBay_L_21 DroneBay_L_22 DroneBay_M_21 DroneBay_M_22 "
    "DroneBay_S_21 DroneBay_S_22 EnergyShield Boss2 FrontalShield LaserBeam_M_1 LaserBeam_S_1 LaserBeam_S_2 "
    "MissileLauncher_L_1 MissileLauncher_L_2 MissileLauncher_M_1 MissileLauncher_M_2 MissileLauncher_M_3 "
    "MissileLauncher_S_1 f2s1 f2s1_mk2 f2s2 f2s3 f2s4 f2s5 ArmoredFuelCell_L ArmoredFuelCell_M ArmoredFuelCell_S 4l "
    "4m 4s DroneFactory DroneFactory_L DroneFactory_M DroneBay_L_31 DroneBay_M_31 DroneBay_S_31 EmpTorpedo_M_1 "
    "Boss3 ProtoonTorpedo_L_1 ProtoonTorpedo_M_1 ProtoonTorpedo_M_2 ProtoonTorpedo_S_1 RepairBot_M RepairBot_S f3s1 "
    "f3s1_mk2 f3s2 f3s3 f3s4 AntiMatterBomb_L_1 AntiMatterBomb_L_2 DroneControlUnit DroneControlUnit_L "
    "DroneControlUnit_M DroneBay_L_41 DroneBay_M_41 DroneBay_S_41 Boss4 LightningCannon_M_1 LightningCannon_S_1 "
    "LightningCannon_S_2 LightningCannon_S_3 Pulsar_M_1 f4s1 f4s1_mk2 f4s2 f4s3 f4s4 StasisField_M_1 "
    "StasisField_S_1 Teleporter 5l 5m 5s DroneDamageAmplifier DroneDamageAmplifier_L DroneDamageAmplifier_M "
    "DroneBay_L_51 DroneBay_L_54 DroneBay_M_51 DroneBay_M_54 DroneBay_S_51 DroneBay_S_54 Boss5 f5s1 f5s1_mk2 f5s2 "
    "f5s3 f5s4 AcidCannon_M_1 AcidMissileLauncher_L_1 6l 6m 6s Detonator_M Boss6 ImpactArmor_L ImpactArmor_M "
    "ImpactArmor_S LaserBeam_L_2 MassDriver_M_1 MassDriver_M_2 PlasmaThrower_M_1 PlasmaThrower_M_2 "
    "PlasmaTorpedo_L_1 Pulsar_M_2 QuantumTorpedo_L_1 f6s1 f6s1_mk2 f6s2 f6s3 f6s4 f6s5 1l 1m 1s EcmJammer Boss0 "
    "FragBomb_M_1 NeutronBlaster_L_1 NeutronBlaster_M_1 NeutronBlaster_M_2 f0s1 f0s1_mk2 f0s2 f0s3 f0s4 "
    "StealthField ThermalArmor_L ThermalArmor_M ThermalArmor_S HighEnergyFocus_M HighEnergyFocus_S "
    "AutomatedReloader_M AutomatedReloader_S Afterburner 7l 7m 7s DroneControl_M Boss7 InertialDamper "
    "InertialStabilizer PlasmaCannon_S_1 PlasmaMultiCannon_M_1 PointDefense PulseMashineGun_M_1 "
    "PulseMultiCannon_M_1 f7s1 f7s1_mk2 f7s2 f7s3 f7s4 SingularityCannon_M_1 TargetingUnit TractorBeam_M "
    "RangemasterUnit_M AntiMatterReactor AntiMatterReactor_L BlackHole_M_1 DroneBay_L_A1 DroneBay_M_A1 "
    "DroneBay_S_A1 EnergyAbsorber_L EnergyAbsorber_M EnergyAbsorber_S EnergyBeam_M EnergySiphon_M Bossa fas3 "
    "fas3_mk2 fas1 fas2 fas4 VampiricRay_M_1 FuelCell_L FuelCell_M FuelCell_S FusionDrive_L FusionDrive_M "
    "FusionDrive_S Nanofiber NuclearReactor_L NuclearReactor_M NuclearReactor_S NuclearDrive_L NuclearDrive_M "
    "NuclearDrive_S NuclearDrive_T ShieldCapacitor_L ShieldCapacitor_M ShieldCapacitor_S ShieldGenerator_L "
    "ShieldGenerator_M ShieldGenerator_S fns3 fns1 fns4 fns5 fns6 fns7 fns9 TitaniumArmor_L TitaniumArmor_M "
    "TitaniumArmor_S"};

} // namespace GameDatabase
