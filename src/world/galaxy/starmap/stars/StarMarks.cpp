#include "world/galaxy/starmap/stars/StarMarks.h"

#include "database/records/Factions.h"
#include "services/text/Localization.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"

#include <algorithm>

using Common::Color;

namespace Galaxy {
namespace {

using Type = StarObjectType;

constexpr Color Plain{1, 1, 1, 0.92f};
constexpr Color Calm{1, 1, 1, 0.5f};
constexpr Color Danger = Color::FromRgb(0xFF8050);
constexpr Color Friendly{0.5f, 1, 1};
constexpr Color Hostile{1, 0.75f, 0.5f};
constexpr int LowestBaseLevel = 5;

// The first of these that a star holds gives it its mark.
constexpr struct {
    StarObjectType Object;
    std::string_view Icon;
    Color Tint;
    bool StarMap::*Filter = nullptr; // It brings the mark into the galaxy view.
    bool HasFactionColor = false;    // there
} ObjectMarks[] = {
    {Type::Survival, "survival", Danger},
    {Type::Boss, "boss", Danger, &StarMap::ShowBosses, true},
    {Type::Ruins, "ruins", Plain},
    {Type::Xmas, "christmas", Plain, &StarMap::ShowXmas},
    {Type::Wormhole, "wormhole", Plain},
    {Type::Arena, "arena", Plain, &StarMap::ShowArenas, true},
    {Type::Challenge, "challenge", Plain},
    {Type::Military, "military_base", Plain},
    {Type::Hive, "hive", Color::FromRgb(0xB0F060)},
    {Type::BlackMarket, "black_market", Plain, &StarMap::ShowStores},
};

} // namespace

Color GetLabelColor(Color factionColor) {
    return Mix(factionColor, {}, 0.3f);
}

StarMarks::StarMarks(Star star, bool isQuestObjective, const StarMap& map, const Services::Localization& texts)
    : IsQuestObjective(isQuestObjective),
      HasGalaxyDot(!IsQuestObjective && map.ShouldBeVisibleOnGalaxyMap(star.Id())) {
    if (star.Id() == StarData::HomeStarId) {
        Icons.push_back({"home", Plain});
        GalaxyIcon = Icons.back();
        HasGalaxyDot = false;
        return;
    }
    if (!star.IsVisited()) return;

    Name = {star.HasBookmark() ? star.Bookmark() : star.Name(), GetLabelColor(star.Region().Faction().Color)};
    if (star.HasStarBase())
        MarkStarBase(star, texts);
    else if (HasGalaxyDot && star.HasBookmark())
        Info = {Name.Text, Friendly};

    if (const auto occupant = star.Occupant(); occupant.IsExists())
        Icons.push_back(occupant.CanBeAggressive() ? Icon{"guardian", Danger} : Icon{"passive_guardian", Calm});
    if (star.Objects().Contain(Type::Event) && star.IsActive(Type::Event)) Icons.push_back({"beacon", Plain});
    MarkObject(star, map);
    if (GalaxyIcon) HasGalaxyDot = false;
}

void StarMarks::MarkStarBase(Star star, const Services::Localization& texts) {
    const auto& region = star.Region();
    Icons.push_back({"starbase", Name.Color});
    GalaxyIcon = Icons.back();
    if (region.IsCaptured())
        Info = {texts.GetString("$CapturedStarInfo", Name.Text, std::max(star.Level(), LowestBaseLevel)), Friendly};
    else
        Info = {texts.GetString("$StarInfo", Name.Text, std::to_string(region.BaseDefensePower()) + "%"), Hostile};
}

void StarMarks::MarkObject(Star star, const StarMap& map) {
    const auto objects = star.Objects();
    for (const auto& mark : ObjectMarks) {
        if (!objects.Contain(mark.Object) || !star.IsActive(mark.Object)) continue;
        Icons.push_back({mark.Icon, mark.Tint});
        if (mark.Filter && map.*mark.Filter) GalaxyIcon = {mark.Icon, mark.HasFactionColor ? Name.Color : Plain};
        return;
    }
}

} // namespace Galaxy
