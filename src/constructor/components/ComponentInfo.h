#pragma once

#include "common/math/Random.h"
#include "common/values/Price.h"
#include "constructor/components/ItemQuality.h"
#include "database/records/Components.h"

#include <functional>
#include <span>

namespace GameDatabase {
class Database;
}

namespace Services {
class Localization;
}

namespace Constructor {

class ComponentModification;

// How good a component turns out that is made at random. `P0` is a plain one.
enum class ComponentQuality { N3, N2, N1, P0, P1, P2, P3 };

// Where the qualities lie on the scale of levels, for components of a base level.
int LevelFromQuality(ComponentQuality quality, int baseLevel);
ComponentQuality QualityFromLevel(int level, int baseLevel);
// One grade to either side, mostly the lower one.
ComponentQuality RandomizeQuality(ComponentQuality quality, Common::Random& random);
GameDatabase::ModificationQuality ToModificationQuality(ComponentQuality quality); // fails for `P0`
GameDatabase::ModificationQuality FromItemQuality(ItemQuality quality, Common::Random& random);
ItemQuality ToItemQuality(GameDatabase::ModificationQuality quality);

// May a component of one cell type lie on a layout's cell of another?
bool CompatibleWith(GameDatabase::CellType component, GameDatabase::CellType layout);

// A component as somebody owns it: what it is, how it is modified and how far it is upgraded.
class ComponentInfo {
public:
    static constexpr int MaxUpgradeLevel = 20;

    ComponentInfo() = default; // no component
    explicit ComponentInfo(const GameDatabase::Component& component) : _data(&component) {}
    // Without a modification there is no quality either. A quality or level that does not exist, as a damaged game may
    // hold it, becomes the nearest one.
    ComponentInfo(const GameDatabase::Component* component, const GameDatabase::ComponentMod* modification,
                  GameDatabase::ModificationQuality quality, int level = 0);

    explicit operator bool() const { return _data != nullptr; }
    // Never none: the empty component or modification stands in.
    const GameDatabase::Component& Data() const;
    const GameDatabase::ComponentMod& ModificationType() const;
    GameDatabase::ModificationQuality ModificationQuality() const { return _quality; }
    int Level() const { return _level; }

    bool HasModification() const { return &ModificationType() != &GameDatabase::ComponentMod::Empty(); }
    bool IsValidModification() const; // is it one of the component's own?
    ComponentModification CreateModification() const;
    Constructor::ItemQuality ItemQuality() const;
    Common::Price Price() const;
    Common::Price PremiumPrice() const;
    std::string GetName(const Services::Localization& localization) const;

    bool operator==(const ComponentInfo& other) const;

    // Saved games and item ids carry this number.
    std::int64_t SerializeToInt64() const;
    static ComponentInfo FromInt64(const GameDatabase::Database& database, std::int64_t value);
    // Earlier versions: no level, component ids below 16384.
    std::int32_t SerializeToInt32Obsolete() const;
    static ComponentInfo FromInt32Obsolete(const GameDatabase::Database& database, std::int32_t value);

    // One of the components whose level is at most half above `level`; an empty info when there is none. With a
    // faction, only its own and neutral ones.
    static ComponentInfo TryCreateRandomComponent(const GameDatabase::Database& database, int level,
                                                  const GameDatabase::Faction* faction, Common::Random& random,
                                                  bool allowRare, ComponentQuality maxQuality = ComponentQuality::P3);
    // Hands over `count` components, one at a time, so `visit` may draw from the same generator in between.
    static void CreateRandom(std::span<const GameDatabase::Component* const> components, int count, int level,
                             Common::Random& random, ComponentQuality maxQuality,
                             const std::function<void(const ComponentInfo&)>& visit);
    static ComponentInfo CreateRandomModification(const GameDatabase::Component& component, Common::Random& random,
                                                  GameDatabase::ModificationQuality minQuality,
                                                  GameDatabase::ModificationQuality maxQuality);

private:
    static ComponentInfo OfRandomQuality(const GameDatabase::Component& component, int level, Common::Random& random,
                                         ComponentQuality maxQuality);

    const GameDatabase::Component* _data = nullptr;
    const GameDatabase::ComponentMod* _modification = nullptr;
    GameDatabase::ModificationQuality _quality{};
    int _level = 0;
};

} // namespace Constructor

template <> struct std::hash<Constructor::ComponentInfo> {
    std::size_t operator()(const Constructor::ComponentInfo& info) const {
        return static_cast<std::size_t>(info.Data().Id.Value) +
               static_cast<std::size_t>(info.ModificationQuality()) * 65536 +
               static_cast<std::size_t>(info.ModificationType().Id.Value);
    }
};
