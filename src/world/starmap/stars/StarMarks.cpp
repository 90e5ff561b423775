#include "world/starmap/stars/StarMarks.h"

#include "database/records/Factions.h"
#include "services/text/Localization.h"
#include "world/encounters/ActiveObjects.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/galaxy/regions/Region.h"
#include "world/starmap/GalaxyFilter.h"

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
    bool GalaxyFilter::*Filter = nullptr; // It brings the mark into the galaxy view.
    bool HasFactionColor = false;         // there
} ObjectMarks[] = {
    {Type::Survival, "survival", Danger},
    {Type::Boss, "boss", Danger, &GalaxyFilter::ShowBosses, true},
    {Type::Ruins, "ruins", Plain},
    {Type::Xmas, "christmas", Plain, &GalaxyFilter::ShowXmas},
    {Type::Wormhole, "wormhole", Plain},
    {Type::Arena, "arena", Plain, &GalaxyFilter::ShowArenas, true},
    {Type::Challenge, "challenge", Plain},
    {Type::Military, "military_base", Plain},
    {Type::Hive, "hive", Color::FromRgb(0xB0F060)},
    {Type::BlackMarket, "black_market", Plain, &GalaxyFilter::ShowStores},
};

} // namespace

Color GetLabelColor(Color factionColor) {
    return Mix(factionColor, {}, 0.3f);
}

StarMarks::StarMarks(Star star, bool isQuestObjective, const Encounters& encounters, const GalaxyFilter& filter,
                     const Services::Localization& texts)
    : IsQuestObjective(isQuestObjective),
      IsTerritorysHome(star.Id() == StarData::HomeStarId || star.HasStarBase()) {
    if (star.Id() == StarData::HomeStarId) {
        Icons.push_back({"home", Plain});
        GalaxyIcon = Icons.back();
        return;
    }
    if (!star.IsVisited()) return;

    Name = {star.HasBookmark() ? star.Bookmark() : star.Name(), GetLabelColor(star.Region().Faction().Color)};
    if (star.HasStarBase())
        MarkStarBase(star, texts);
    else if (!IsQuestObjective && filter.ShowBookmarks && star.HasBookmark())
        Info = {Name.Text, Friendly};

    if (const Occupants occupant(star.Id(), encounters); occupant.IsExists())
        Icons.push_back(occupant.CanBeAggressive() ? Icon{"guardian", Danger} : Icon{"passive_guardian", Calm});
    if (star.Objects().Contain(Type::Event) && IsActive(Type::Event, star.Id(), encounters))
        Icons.push_back({"beacon", Plain});
    MarkObject(star, encounters, filter);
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

void StarMarks::MarkObject(Star star, const Encounters& encounters, const GalaxyFilter& filter) {
    const auto objects = star.Objects();
    for (const auto& mark : ObjectMarks) {
        if (!objects.Contain(mark.Object) || !IsActive(mark.Object, star.Id(), encounters)) continue;
        Icons.push_back({mark.Icon, mark.Tint});
        if (mark.Filter && filter.*mark.Filter) GalaxyIcon = {mark.Icon, mark.HasFactionColor ? Name.Color : Plain};
        return;
    }
}

} // namespace Galaxy
