#pragma once

namespace Common {
class Random;
}

namespace GameDatabase {

// While it lives, RANDOM and RANDOM_INT in this thread's formulas draw from the given generator, so that a seeded
// battle repeats exactly.
class FormulaChance {
public:
    explicit FormulaChance(Common::Random& random);
    FormulaChance(const FormulaChance&) = delete;
    FormulaChance& operator=(const FormulaChance&) = delete;
    ~FormulaChance();

    static Common::Random& Current(); // Otherwise it is one that no saved game depends on.

private:
    Common::Random* _previous;
};

} // namespace GameDatabase
