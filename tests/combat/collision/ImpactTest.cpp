#include "combat/collision/Impact.h"

#include <gtest/gtest.h>

using namespace Combat;
using GameDatabase::DamageType;

namespace {

TEST(Impact, CorrosionMeetsHalfOfTheWeakestResistance) {
    const Resistance resistance{0.2f, 0.6f, 0.4f};
    EXPECT_FLOAT_EQ(Impact{.CorrosiveDamage = 10}.GetTotalDamage(resistance), 9);
    EXPECT_FLOAT_EQ((Impact{.KineticDamage = 10, .EnergyDamage = 10, .HeatDamage = 10}.GetTotalDamage(resistance)), 18);
    EXPECT_THROW(Impact().AddDamage(DamageType::Heat, -1), std::logic_error);
}

TEST(Impact, AShieldAbsorbsAsFarAsItHolds) {
    const struct {
        Impact Hit;
        float Shield;
        float ToShield;
        float ToArmor;
    } cases[] = {
        {{.KineticDamage = 20, .EnergyDamage = 20, .ShieldDamage = 10}, 30, 30, 20},
        {{.KineticDamage = 5, .ShieldDamage = 10}, 10, 10, 5},
        {{.HeatDamage = 5}, 10, 5, 0},
        {{.CorrosiveDamage = 40}, 50, 4, 0},
        {{.CorrosiveDamage = 40}, 2, 2, 20},
        {{.KineticDamage = 5, .IgnoresShield = true}, 10, 0, 5},
        {{.KineticDamage = 5, .ShieldDamage = -8}, 10, -3, 0},
    };
    for (auto test : cases) {
        test.Hit.ApplyShield(test.Shield, 0.9f);
        EXPECT_NEAR(test.Hit.ShieldDamage, test.ToShield, 1e-3f);
        EXPECT_NEAR(test.Hit.GetTotalDamage(), test.ToArmor, 1e-3f);
    }
}

} // namespace
