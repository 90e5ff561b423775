#include "constructor/components/ComponentInfo.h"

#include "constructor/components/ComponentModification.h"
#include "database/Database.h"
#include "database/Prices.h"
#include "database/RecordLists.h"
#include "database/records/Factions.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <stdexcept>

namespace Constructor {
namespace {

using GameDatabase::CellType;
using GameDatabase::Component;
using GameDatabase::ComponentMod;
using enum GameDatabase::ModificationQuality;

std::optional<GameDatabase::ModificationQuality> PriceQuality(const ComponentInfo& info) {
    return info.HasModification() ? std::optional(info.ModificationQuality()) : std::nullopt;
}

GameDatabase::ComponentList Candidates(const GameDatabase::Database& database, int level,
                                       const GameDatabase::Faction* faction, bool allowRare) {
    const GameDatabase::ComponentList all(database.All<Component>());
    const auto available = (allowRare ? all.CommonAndRare() : all.Common()).LevelLessOrEqual(level * 3 / 2);
    return faction ? available.FilterByFactionOrEmpty(*faction) : available;
}

} // namespace

int LevelFromQuality(ComponentQuality quality, int baseLevel) {
    switch (quality) {
    case ComponentQuality::N3: return 7 * baseLevel / 10;
    case ComponentQuality::N2: return 8 * baseLevel / 10;
    case ComponentQuality::N1: return 9 * baseLevel / 10;
    case ComponentQuality::P0: return baseLevel;
    case ComponentQuality::P1: return 4 * baseLevel / 3 + 40;
    case ComponentQuality::P2: return 5 * baseLevel / 3 + 100;
    case ComponentQuality::P3: return 6 * baseLevel / 3 + 150;
    }
    throw std::invalid_argument("quality");
}

ComponentQuality QualityFromLevel(int level, int baseLevel) {
    for (const auto quality : {ComponentQuality::P3, ComponentQuality::P2, ComponentQuality::P1})
        if (level >= LevelFromQuality(quality, baseLevel)) return quality;
    for (const auto quality : {ComponentQuality::N3, ComponentQuality::N2, ComponentQuality::N1})
        if (level <= LevelFromQuality(quality, baseLevel)) return quality;
    return ComponentQuality::P0;
}

ComponentQuality RandomizeQuality(ComponentQuality quality, Common::Random& random) {
    const int grade = static_cast<int>(quality);
    return static_cast<ComponentQuality>(random.SquareRange(std::max(grade - 1, 0), std::min(grade + 1, 6)));
}

GameDatabase::ModificationQuality ToModificationQuality(ComponentQuality quality) {
    switch (quality) {
    case ComponentQuality::N3: return N3;
    case ComponentQuality::N2: return N2;
    case ComponentQuality::N1: return N1;
    case ComponentQuality::P1: return P1;
    case ComponentQuality::P2: return P2;
    case ComponentQuality::P3: return P3;
    case ComponentQuality::P0: break;
    }
    throw std::invalid_argument("quality");
}

GameDatabase::ModificationQuality FromItemQuality(ItemQuality quality, Common::Random& random) {
    switch (quality) {
    case ItemQuality::Low: return static_cast<GameDatabase::ModificationQuality>(random.Range(0, 2));
    case ItemQuality::Medium: return P1;
    case ItemQuality::High: return P2;
    case ItemQuality::Perfect: return P3;
    case ItemQuality::Common: break;
    }
    throw std::invalid_argument("itemQuality");
}

ItemQuality ToItemQuality(GameDatabase::ModificationQuality quality) {
    switch (quality) {
    case N3:
    case N2:
    case N1: return ItemQuality::Low;
    case P1: return ItemQuality::Medium;
    case P2: return ItemQuality::High;
    case P3: return ItemQuality::Perfect;
    }
    throw std::invalid_argument("quality");
}

bool CompatibleWith(CellType component, CellType layout) {
    if (layout == CellType{GameDatabase::Layout::CustomizableCell} || layout == CellType::Empty) return false;
    if (component == CellType::Empty || component == layout) return true;
    const auto isInnerOrOuter = [](CellType type) { return type == CellType::Outer || type == CellType::Inner; };
    return (layout == CellType::InnerOuter && isInnerOrOuter(component)) ||
           (component == CellType::InnerOuter && isInnerOrOuter(layout));
}

ComponentInfo::ComponentInfo(const Component* component, const ComponentMod* modification,
                             GameDatabase::ModificationQuality quality, int level)
    : _data(component),
      _modification(modification),
      _quality(HasModification() ? std::clamp(quality, N3, P3) : N3),
      _level(std::clamp(level, 0, MaxUpgradeLevel)) {}

const Component& ComponentInfo::Data() const {
    return _data ? *_data : Component::Empty();
}

const ComponentMod& ComponentInfo::ModificationType() const {
    return _modification ? *_modification : ComponentMod::Empty();
}

bool ComponentInfo::IsValidModification() const {
    return !HasModification() ||
           std::ranges::find(Data().PossibleModifications, _modification) != Data().PossibleModifications.end();
}

ComponentModification ComponentInfo::CreateModification() const {
    return {ModificationType(), _quality};
}

ItemQuality ComponentInfo::ItemQuality() const {
    return HasModification() ? ToItemQuality(_quality) : ItemQuality::Common;
}

Common::Price ComponentInfo::Price() const {
    return Common::Price::Common(GameDatabase::Price(Data(), PriceQuality(*this)));
}

Common::Price ComponentInfo::PremiumPrice() const {
    return Common::Price::Premium(GameDatabase::PremiumPriceInStars(Data(), PriceQuality(*this)));
}

std::string ComponentInfo::GetName(const Services::Localization& localization) const {
    const auto name = localization.GetString(Data().Name);
    return _level > 0 ? name + " +" + std::to_string(_level) : name;
}

bool ComponentInfo::operator==(const ComponentInfo& other) const {
    return &ModificationType() == &other.ModificationType() && _quality == other._quality &&
           Data().Id == other.Data().Id && _level == other._level;
}

std::int64_t ComponentInfo::SerializeToInt64() const {
    const auto low = [](auto value, int bits) { return std::uint64_t(static_cast<std::uint8_t>(value)) << bits; };
    const auto id = static_cast<std::uint32_t>(Data().Id.Value);
    return static_cast<std::int64_t>(std::uint64_t(id) << 32 | low(_quality, 24) |
                                     low(ModificationType().Id.Value, 16) | low(_level, 8));
}

ComponentInfo ComponentInfo::FromInt64(const GameDatabase::Database& database, std::int64_t value) {
    return {database.Find<Component>(static_cast<std::int32_t>(value >> 32)),
            database.Find<ComponentMod>(static_cast<std::uint8_t>(value >> 16)),
            GameDatabase::ModificationQuality{static_cast<std::uint8_t>(value >> 24)},
            static_cast<std::uint8_t>(value >> 8)};
}

std::int32_t ComponentInfo::SerializeToInt32Obsolete() const {
    return (Data().Id.Value & 0x3fff) << 16 | static_cast<std::uint8_t>(_quality) << 8 |
           static_cast<std::uint8_t>(ModificationType().Id.Value);
}

ComponentInfo ComponentInfo::FromInt32Obsolete(const GameDatabase::Database& database, std::int32_t value) {
    return {database.Find<Component>(value >> 16), database.Find<ComponentMod>(static_cast<std::uint8_t>(value)),
            GameDatabase::ModificationQuality{static_cast<std::uint8_t>(value >> 8)}};
}

ComponentInfo ComponentInfo::TryCreateRandomComponent(const GameDatabase::Database& database, int level,
                                                      const GameDatabase::Faction* faction, Common::Random& random,
                                                      bool allowRare, ComponentQuality maxQuality) {
    const auto* component = Common::RandomElement(Candidates(database, level, faction, allowRare), random);
    return component ? OfRandomQuality(*component, level, random, maxQuality) : ComponentInfo();
}

void ComponentInfo::CreateRandom(std::span<const Component* const> components, int count, int level,
                                 Common::Random& random, ComponentQuality maxQuality,
                                 const std::function<void(const ComponentInfo&)>& visit) {
    Common::RandomElements(components, count, random, [&](const Component* component) {
        visit(OfRandomQuality(*component, level, random, maxQuality));
    });
}

ComponentInfo ComponentInfo::OfRandomQuality(const Component& component, int level, Common::Random& random,
                                             ComponentQuality maxQuality) {
    const auto usual = QualityFromLevel(std::max(level, 10), std::max(component.Level, 10));
    const auto quality = std::min(RandomizeQuality(usual, random), maxQuality);
    if (quality == ComponentQuality::P0) return ComponentInfo(component);
    return {&component, Common::RandomElement(component.PossibleModifications, random), ToModificationQuality(quality)};
}

ComponentInfo ComponentInfo::CreateRandomModification(const Component& component, Common::Random& random,
                                                      GameDatabase::ModificationQuality minQuality,
                                                      GameDatabase::ModificationQuality maxQuality) {
    const auto quality = random.SquareRange(static_cast<int>(minQuality), static_cast<int>(maxQuality));
    return {&component, Common::RandomElement(component.PossibleModifications, random),
            GameDatabase::ModificationQuality{quality}};
}

} // namespace Constructor
