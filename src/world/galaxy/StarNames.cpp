#include "world/galaxy/StarNames.h"

#include "common/math/Random.h"

#include <stdexcept>

namespace Galaxy {
namespace {

std::string CreateAlphaNumSequence(int length, Common::Random& random) {
    std::string text;
    for (int i = 0; i < length; ++i)
        text += static_cast<char>(random.Next() % 3 == 0 ? random.Next('0', '9' + 1) : random.Next('A', 'Z' + 1));
    return text;
}

} // namespace

std::string NameGenerator::GetStarName(int id) {
    Common::Random random(id);
    const int length = random.Next(1, 5);
    auto name = CreateAlphaNumSequence(length, random) + "-";
    name += CreateAlphaNumSequence(random.Next(3) - length + 5, random);
    if (random.Next(10) == 0) name += "-" + CreateAlphaNumSequence(random.Next(1, 4), random);
    return name;
}

std::string NameGenerator::GetPlanetName(int starId, int index) {
    return GetStarName(starId) + " " + ToRoman(index + 1);
}

std::string NameGenerator::ToRoman(int number) {
    if (number < 0 || number > 3999) throw std::out_of_range("Roman numerals end at 3999");
    constexpr std::pair<int, const char*> steps[] = {{1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"},
                                                     {90, "XC"},  {50, "L"},   {40, "XL"}, {10, "X"},   {9, "IX"},
                                                     {5, "V"},    {4, "IV"},   {1, "I"}};
    std::string text;
    for (const auto& [value, letters] : steps)
        for (; number >= value; number -= value) text += letters;
    return text;
}

} // namespace Galaxy
