#pragma once

#include "common/math/Color.h"
#include "common/values/Price.h"
#include "common/values/ResourceIds.h"
#include "constructor/components/ComponentInfo.h"

#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace Constructor {
class CommonShip;
}

namespace Player {

struct LootItem;
class Technology;
using SharedShip = std::shared_ptr<Constructor::CommonShip>;

enum class ItemKind {
    Unknown,
    Currency,
    Fuel,
    Research,
    Artifact, // a commodity or a quest item
    Blueprint,
    StarMap,
    FactionMap,
    RewardedAd,
    XmasBox,
    Component,
    Satellite,
    DamagedShip,
    EmptyShip,
    MarketShip,
    PlayerShip,
    QuestShip,
};

// Something that the player can be given or lose: a ship, a component, fuel, money. `ItemTypeFactory` makes them all.
// It is a small value that never changes.
//
//     if (const auto* component = item.As<ComponentInfo>()) ...
class ItemType {
public:
    // What an item is of, where its kind alone doesn't say. Market, player and quest ships have a `SharedShip`.
    using Subject = std::variant<std::monostate, Common::Currency, const GameDatabase::Faction*,
                                 const GameDatabase::QuestItem*, const Technology*, Constructor::ComponentInfo,
                                 const GameDatabase::Satellite*, const GameDatabase::ShipBuild*, SharedShip>;

    struct Definition {
        ItemKind Kind = ItemKind::Unknown;
        std::string Id;
        ItemType::Subject Subject;
        std::function<std::string()> Name;        // The texts follow the language.
        std::function<std::string()> Description; // none: empty
        Common::SpriteId Icon;
        Common::Color Color;
        Constructor::ItemQuality Quality = Constructor::ItemQuality::Common;
        Common::Price Price;
        std::function<void(int)> Give;                   // none: it can't be given
        std::function<int()> MaxItemsToGive;             // none: as many as can be given
        std::function<void(int)> Take;                   // none: it can't be taken back
        std::function<int()> MaxItemsToTake;             // the same
        std::function<std::vector<LootItem>()> Contents; // of a box, which the player gets in its place
    };

    ItemType(); // "???", a harmless stand-in for what the database lacks
    explicit ItemType(Definition definition);

    ItemKind Kind() const { return _item->Kind; }
    template <class T> const T* As() const { return std::get_if<T>(&_item->Subject); }

    // Items with the same id count as the same thing. Saved games hold these ids in the markets' records.
    const std::string& Id() const { return _item->Id; }
    bool IsEqual(const ItemType& other) const { return Id() == other.Id() && Kind() != ItemKind::XmasBox; }

    std::string Name() const { return _item->Name(); }
    std::string Description() const { return _item->Description ? _item->Description() : ""; }
    const Common::SpriteId& Icon() const { return _item->Icon; }
    Common::Color Color() const { return _item->Color; }
    Constructor::ItemQuality Quality() const { return _item->Quality; }
    Common::Price Price() const { return _item->Price; } // of one unit
    int Rank() const;                                    // the level of a ship; 0 for anything else

    // The player gets the units, or gives them away. Both throw where the kind doesn't allow it.
    void Give(int amount) const;
    void Take(int amount) const;
    int MaxItemsToGive() const;
    int MaxItemsToTake() const;
    std::vector<LootItem> Contents() const; // What was in a box that the player has got. Any other item holds nothing.

private:
    std::shared_ptr<const Definition> _item;
};

// Some units of an item, without a price.
struct LootItem {
    ItemType Type;
    int Quantity = 1;
};

} // namespace Player
