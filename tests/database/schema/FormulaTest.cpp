#include "database/records/All.h"
#include "database/schema/FormulaText.h"
#include "support/ExpectedErrors.h"
#include "support/Mutation.h"
#include "support/RecordingLog.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace GameDatabase;

namespace {

// What a text gives where an int `x`, a `Half` of 0.5 and a switch `On` are known. Keeps its type: "3", "3f", "true".
std::string Evaluate(std::string text, int x = 0) {
    FormulaScope scope;
    scope.Variables = {{"Half", FormulaValue::Of(0.5f)}, {"On", FormulaValue::Of(true)}};
    // The argument of a formula and what it is compared with stay visible: the outer one asks for the type.
    const auto evaluate = [&](const std::string& expression) {
        const FormulaText::Signature signature = {"Test", "x", -1e30, 1e30, true, false, false};
        return FormulaText(scope, signature, expression).Evaluate(FormulaValue::Of(x)).Float;
    };
    const float value = evaluate(text);
    const bool isBool = evaluate("IF((" + text + ") == TRUE, 1, (" + text + ") == FALSE, 1, 0)") == 1 &&
                        evaluate("(" + text + ") == " + (value != 0 ? "1" : "0")) == 0;
    if (isBool) return value != 0 ? "true" : "false";
    // A fraction survives the division by 2 of a float only.
    const bool isFloat = std::isinf(value) || evaluate("((" + text + ")*0 + 1)/2") == 0.5f;
    char number[40];
    std::snprintf(number, sizeof number, "%.6g", value);
    return number + std::string(isFloat ? "f" : "");
}

TEST(Formula, FollowsTheRulesOfItsLanguage) {
    const std::pair<const char*, const char*> cases[] = {
        {"7/2.0", "3"},
        {"7/2.5", "2.8f"},
        {"-2^2", "4"},
        {"2^3^2", "512"},
        {"2^10", "1024"},
        {"2^31", "2.14748e+09f"},
        {"2^-2", "0"},
        {"3*7/5 - 5", "-1"},
        {"10 - 3 - 2", "5"},
        {"1 == TRUE", "false"},
        {"1.0 == 1", "true"},
        {"Half*2 == 1", "true"},
        {"(1 < 2) == TRUE", "true"},
        {"TRUE AND 0", "0"},
        {"2 AND 3", "3"},
        {"0 OR 5", "5"},
        {"3 OR 5 AND 0", "3"},
        {"On + 1", "2f"},
        {"IF(0, 1, 2)", "2"},
        {"IF(x, 1/0, x == 0, 7, 8)", "7"},
        {"IF(1, 2, -TRUE)", "2"}, // what is not chosen is not worked out
        {"MIN(5)", "5"},
        {"MAX(1, 7, 3)", "7"},
        {"MIN(1, Half*2)", "1"},
        {"SIGN(0)", "0"},
        {"SIGN(Half - Half)", "1f"},
        {"ROUND(2.5) + 10*ROUND(3.5)", "42"},
        {"FLOOR(-1.5)", "-2"},
        {"LOG(100)", "2f"},
        {"LOG(8, 2)", "3f"},
        {"5/0", "0"},
        {"5%0", "5"},
        {"-7%3", "-1"},
        {"2147483647 + 1", "-2.14748e+09"},
        {"(0 - 2147483647 - 1)/(0 - 1)", "-2.14748e+09"},
        {"(0 - 2147483647 - 1)%(0 - 1)", "0"},
        {"ABS(0 - 2147483647 - 1)", "-2.14748e+09"},
        {"ROUND(3000000000*2)", "2.14748e+09"},
        {"ATAN2(1, 0)", "1.5708f"},
        {"RANDOM_INT(4, 5)", "4"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(Evaluate(text), expected) << text;
}

TEST(Formula, AFaultIsLoggedOnceAndCountsAsTheNearestToZero) {
    const char* faults[] = {"a < b < c", "1 < 2 < 3", "1 == 1 == 1", "IF(1, 2)",   "unknown + 1", "true",
                            "Fuel(1)",   "MIN()",     "SIN(1, 2)",   "+1",         "2x",          "(1",
                            "1 2",       "-(1 == 1)", "Self(x)",     "Self(x, x)", "1.",          "--1"};
    for (const auto* text : faults) {
        FormulaScope scope;
        const FormulaText::Signature signature = {"Self", "x", 10, 500, false, false, false};
        scope.Formulas.push_back(std::make_unique<FormulaText>(scope, signature, text));
        RecordingLog recording;
        EXPECT_EQ(scope.Formulas[0]->Evaluate(FormulaValue::Of(1)).Int, 10) << text;
        EXPECT_EQ(scope.Formulas[0]->Evaluate(FormulaValue::Of(1)).Int, 10) << text;
        const auto log = recording.Lines();
        EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1) << log;
        EXPECT_NE(log.find(text), std::string::npos) << log;
    }
}

TEST(Formula, SeesTheRecordsNumbersAndItsOtherFormulas) {
    const TextDatabase database({
        R"json({"ItemType": 101, "MaxEnemyShipsLevel": 900, "EnemyLevel": "distance*ShipMinSpawnDistance(Titan)",
            "ShipMinSpawnDistance": "IF(size == Titan, 4000, size)"})json",
        R"({"ItemType": 107, "BaseFuelCapacity": 3})",
        R"json({"ItemType": 30, "Id": 1, "MaxEnemyShips": "ShipSelection",
                "TimeLimit": "BattleMapSize + IF(NextEnemyButton, 1, 0)"})json",
    });
    const auto& galaxy = database.Settings<GalaxySettings>();
    EXPECT_EQ(galaxy.ShipMinSpawnDistance(SizeClass::Titan), 1000);
    EXPECT_EQ(galaxy.ShipMinSpawnDistance(SizeClass::Cruiser), 2);

    const ExpectedErrors errors{"Variable 'Titan' not defined", "Variable 'ShipSelection' not defined"};
    EXPECT_EQ(galaxy.EnemyLevel(1), 0); // only formulas of a size know the names of sizes

    const auto& rules = *database.Find<CombatRules>(1);
    EXPECT_EQ(rules.TimeLimit(1), 201);
    EXPECT_EQ(rules.MaxEnemyShips(1), 1); // choices are no numbers

    const TextDatabase calls({R"json({"ItemType": 101, "EnemyLevel": "ShipMinSpawnDistance(distance/2.5)/4",
                                      "ShipMinSpawnDistance": "size*600"})json"});
    EXPECT_EQ(calls.Settings<GalaxySettings>().EnemyLevel(4), 150);  // the argument 1.6 becomes 1
    EXPECT_EQ(calls.Settings<GalaxySettings>().EnemyLevel(10), 250); // the result 2400 becomes 1000

    // The number stands behind the formula in the record, and is moved to its bounds first.
    EXPECT_EQ(database.Settings<SkillSettings>().FuelTankCapacity(2), 110);
}

#ifdef __SANITIZE_ADDRESS__
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));
int allocations = 0;

TEST(Formula, TakesNoMemoryOnceItIsCompiled) {
    const TextDatabase database({});
    const auto& level = database.Settings<GalaxySettings>().EnemyLevel;
    level(1);
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; },
                                              [](const volatile void*) {});
    const int before = allocations;
    EXPECT_EQ(level(100) + level(1000) + level(0), 55 + 300 + 0);
    EXPECT_EQ(allocations, before);
}
#endif

TEST(Formula, DamagedTextsNeitherCrashNorHang) {
    const std::string text =
        "IF(x == 1, MIN(3*x/5 - 5, 2^x), NOT(Self(x - 1)) AND (1 <= 2.5) == TRUE, RANDOM(0, 360), -x%7)";
    const auto evaluate = [](const Common::Bytes& bytes) {
        FormulaScope scope;
        const FormulaText::Signature signature = {"Self", "x", 0, 500, false, false, false};
        scope.Formulas.push_back(
            std::make_unique<FormulaText>(scope, signature, std::string(bytes.begin(), bytes.end())));
        scope.Formulas[0]->Evaluate(FormulaValue::Of(7));
    };
    evaluate({text.begin(), text.end()}); // It logs nothing. Variants of a faulty text would hardly ever run.

    ReadDamaged({text.begin(), text.end()}, evaluate);
    const ExpectedErrors errors{"Failed to parse expression"};
    for (const auto* part : {"(", "1+(", "-(", "2^", "IF(1,", "Self(", "MIN(1,"}) {
        std::string deep;
        for (int i = 0; i < 100000; ++i) deep += part;
        FormulaScope scope;
        FormulaText(scope, {"Self", "x", 0, 500, false, false, false}, deep).Evaluate(FormulaValue::Of(7));
    }
}

} // namespace
