#include "world/player/items/ItemTypeFactory.h"

#include "common/math/Geometry.h"
#include "common/math/Wrap.h"
#include "constructor/Distance.h"
#include "database/records/Factions.h"
#include "database/records/Technologies.h"
#include "services/online/Advertisements.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/game/RandomGenerator.h"
#include "world/player/research/Research.h"

using Common::Price;
using Common::Wrap;
using Constructor::ItemQuality;

namespace Player {
namespace {

constexpr Common::Color StarMapColor{0, 1, 1, 1};

// How far around its star a map shows the galaxy. Neighbouring stars are about 1 apart.
constexpr float StarMapRadius = 3.2f;
constexpr float FactionMapRadius = 1.1f;

// A star has a faction map when a cell that is drawn within this many columns and rows of it belongs to a faction.
constexpr int FactionMapSpread = 25;

int OnlyOne() {
    return 1;
}

} // namespace

ItemType ItemTypeFactory::CreateBlueprintItem(const Technology* technology) const {
    if (!technology) return {};
    return ItemType({
        .Kind = ItemKind::Blueprint,
        .Id = "blueprint_" + std::to_string(technology->Data().Id.Value),
        .Subject = technology,
        .Name = [=, this] { return _localization.GetString("$Blueprint", technology->GetName(_localization)); },
        .Icon = Common::SpriteId{"Textures/Icons/icon_blueprint"},
        .Quality = ItemQuality::Medium,
        .Price = Price::Common(technology->GetCraftPrice(CraftItemQuality::Common).Credits * 3),
        .Give = [=, this](int) { _research.ResearchTechForFree(*technology); },
        .MaxItemsToGive = OnlyOne,
        .Take = [=, this](int) { _research.ForgetTech(*technology); },
        .MaxItemsToTake = [=, this] { return _research.IsTechResearched(*technology) ? 1 : 0; },
    });
}

ItemType ItemTypeFactory::CreateStarMapItem(int starId) const {
    return ItemType({
        .Kind = ItemKind::StarMap,
        .Id = "sm",
        .Name = Text("$StarMapItem"),
        .Icon = Common::SpriteId{"Textures/GUI/starmap"},
        .Color = StarMapColor,
        .Quality = ItemQuality::Medium,
        .Price = Price::Common(Constructor::Distance::Credits(_starMap.GetStarById(starId).Level())),
        .Give = [=, this](int) { Reveal(starId, StarMapRadius); },
        .MaxItemsToGive = OnlyOne,
    });
}

std::optional<ItemType> ItemTypeFactory::TryCreateFactionMapItem(int starId) const {
    auto cell = Session::StarLayout::IdToPosition(starId);
    cell.X += _random.RandomInt(Wrap(std::int64_t(starId) + 10), -FactionMapSpread, FactionMapSpread);
    cell.Y += _random.RandomInt(Wrap(std::int64_t(starId) + 20), -FactionMapSpread, FactionMapSpread);
    const auto& region = _regions.GetStarRegion(Session::StarLayout::PositionToId(cell.X, cell.Y));
    const auto star = _starMap.GetStarById(starId);
    if (region.IsUnoccupied() || region.Id() == Galaxy::Region::PlayerHomeRegionId || star.IsVisited())
        return std::nullopt;

    return ItemType({
        .Kind = ItemKind::FactionMap,
        .Id = "fm",
        .Name = Text("$StarMapItem"),
        .Icon = Common::SpriteId{"Textures/GUI/starmap2"},
        .Color = star.Region().Faction().Color,
        .Quality = ItemQuality::High,
        .Price = Price::Common(5 * Constructor::Distance::Credits(star.Level())),
        .Give = [=, this](int) { Reveal(starId, FactionMapRadius); },
        .MaxItemsToGive = OnlyOne,
    });
}

void ItemTypeFactory::Reveal(int starId, float radius) const {
    const auto center = _starMap.GetStarById(starId).Position();
    const Common::Vector2 corner{radius, radius};
    for (const auto star : _starMap.GetVisibleStars(center - corner, center + corner))
        if (Common::Distance(star.Position(), center) <= radius) star.SetVisited();
    _messenger.Broadcast<Services::EventType::StarMapContentChanged>();
}

ItemType ItemTypeFactory::CreateRewardedAdItem() const {
    return ItemType({
        .Kind = ItemKind::RewardedAd,
        .Id = "ad",
        .Name = Text("$AdItemDescription"),
        .Icon = Common::SpriteId{"Textures/GUI/InAppPurchases/video"},
        .Give = [this](int) { _advertisements.ShowRewardedVideo(); },
        .MaxItemsToGive = OnlyOne,
    });
}

} // namespace Player
