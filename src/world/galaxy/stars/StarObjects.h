#pragma once

#include <cstdint>
#include <initializer_list>
#include <vector>

namespace Galaxy {

enum class StarObjectType : std::uint32_t {
    Undefined = 0,
    StarBase = 1,
    Survival = 2,
    Boss = 4,
    Wormhole = 8,
    Arena = 32,
    Challenge = 64,
    BlackMarket = 128,
    Ruins = 256,
    Military = 512,
    Event = 1024,
    Xmas = 2048,
    Hive = 4096,
};

// What a star holds besides its planets.
class StarObjects {
public:
    StarObjects() = default;
    StarObjects(std::initializer_list<StarObjectType> types) {
        for (const auto type : types) Add(type);
    }

    void Add(StarObjectType type) { _objects |= Bits(type); }
    bool Contain(StarObjectType type) const { return (_objects & Bits(type)) == Bits(type); }

    std::vector<StarObjectType> ToList() const { // in the order of their numbers
        std::vector<StarObjectType> types;
        for (std::uint32_t bit = 1; bit <= Bits(StarObjectType::Hive); bit *= 2)
            if (_objects & bit) types.push_back(StarObjectType{bit});
        return types;
    }

    bool operator==(const StarObjects&) const = default;

private:
    static constexpr std::uint32_t Bits(StarObjectType type) { return static_cast<std::uint32_t>(type); }

    std::uint32_t _objects = 0;
};

} // namespace Galaxy
