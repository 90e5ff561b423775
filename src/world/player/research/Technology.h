#pragma once

#include "common/math/Color.h"
#include "common/values/ResourceIds.h"
#include "database/records/Forward.h"
#include "world/player/research/CraftingPrice.h"

#include <string>
#include <vector>

namespace Services {
class Localization;
}

namespace Player {

enum class CraftItemQuality { Common, Improved, Excellent, Superior };

// The level that a workshop needs for a quality, where the common one needs `defaultLevel`.
int GetWorkshopLevel(CraftItemQuality quality, int defaultLevel);

// A blueprint for a component, a ship or a satellite. The player researches it and then has it built in a workshop, see
// `ProductFactory::CreateCraftedProduct`.
class Technology {
public:
    explicit Technology(const GameDatabase::Technology& data);

    int Price; // in research points of its faction
    bool Hidden;
    bool Special; // It can't be researched, only found.
    std::vector<const Technology*> Requirements;

    const GameDatabase::Technology& Data() const { return _data; }
    const GameDatabase::Faction& Faction() const { return *_faction; }

    // Exactly one of these three is there.
    const GameDatabase::Component* Component() const { return _component; }
    const GameDatabase::Ship* Ship() const { return _ship; }
    const GameDatabase::Satellite* Satellite() const { return _satellite; }

    std::string GetName(const Services::Localization& localization) const;
    std::string GetDescription(const Services::Localization& localization) const; // what kind of thing it makes
    Common::SpriteId GetImage() const;
    Common::Color Color() const;

    // Whether the component stays locked on a ship until this is researched.
    bool RequiredToUnlock() const { return _requiredToUnlock; }

    int GetWorkshopLevel() const; // for the common quality
    CraftingPrice GetCraftPrice(CraftItemQuality quality) const;

private:
    const GameDatabase::Technology& _data;
    const GameDatabase::Faction* _faction = nullptr;
    const GameDatabase::Component* _component = nullptr;
    const GameDatabase::Ship* _ship = nullptr;
    const GameDatabase::Satellite* _satellite = nullptr;
    bool _requiredToUnlock = true;
};

} // namespace Player
