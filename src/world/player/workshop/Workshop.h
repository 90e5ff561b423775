#pragma once

#include "engine/Context.h"
#include "world/player/items/Product.h"
#include "world/player/research/Technology.h"

#include <optional>

namespace Session {
class SessionData;
}

namespace Player {

class MotherShip;
class PlayerResources;
class PlayerSkills;
class ProductFactory;
class Research;

// The rules of crafting: what an item costs this player, which workshop can make it, and the making itself.
class Workshop : public Engine::Service {
public:
    explicit Workshop(Engine::Context& context);

    // Satellites, and components without modifications, come in the common quality only.
    static bool IsMadeIn(CraftItemQuality quality, const Technology& technology);

    // Both include the player's skills. `commonLevel` is what the common quality needs without them.
    CraftingPrice GetPrice(const Technology& technology, CraftItemQuality quality) const;
    int GetRequiredLevel(int commonLevel, CraftItemQuality quality) const;

    bool CanCraft(const Technology& technology, CraftItemQuality quality, int workshopLevel) const;
    // The player pays and receives the item.
    std::optional<Product> TryCraft(const Technology& technology, CraftItemQuality quality, int workshopLevel);

    // The research points of a price are those of the faction.
    CraftingPrice Funds(const GameDatabase::Faction& faction) const;
    bool CanPay(const CraftingPrice& price, const GameDatabase::Faction& faction) const;
    bool TryPay(const CraftingPrice& price, const GameDatabase::Faction& faction);

private:
    Session::SessionData& _session;
    const MotherShip& _motherShip;
    const PlayerSkills& _skills;
    const ProductFactory& _products;
    PlayerResources& _resources;
    Research& _research;
};

} // namespace Player
