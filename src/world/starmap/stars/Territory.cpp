#include "world/starmap/stars/Territory.h"

#include "database/records/Factions.h"
#include "engine/graphics/Material.h"
#include "gui/FactionCrest.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "session/StarLayout.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/stars/StarBorder.h"

#include <algorithm>

using Common::Color;
using Common::Vector2;
using Session::StarLayout::GetAdjacentStars;

namespace Galaxy {
namespace {

// In world units.
constexpr float RimWidth = 1.8f;
constexpr float EdgeWidths[] = {0.5f, 0.35f, 0.35f}; // The line is bright, because these lie on each other.
constexpr float StarSize = 1.1f;

constexpr Color OwnColor{0.5f, 1, 1};
constexpr Color Pale{0.72f, 0.75f, 0.8f};

std::vector<int> StarsOf(const Region& region, const RegionMap& regions) {
    std::vector stars{region.HomeStar()};
    for (int steps = 1; steps <= region.Size(); ++steps)
        for (const int id : GetAdjacentStars(region.HomeStar(), steps))
            if (regions.FindStarRegion(id) == region.Id()) stars.push_back(id);
    return stars;
}

// Centred texts and pictures, one below the other.
class Lines {
public:
    using Piece = GalaxyMarks::Piece;

    void Add(std::vector<Piece> pieces) {
        constexpr float gap = 7;
        float width = -gap, height = 0;
        for (const auto& piece : pieces) {
            width += SizeOf(piece).X + gap;
            height = std::max(height, SizeOf(piece).Y);
        }
        float x = -width / 2;
        for (auto& piece : pieces) {
            const auto size = SizeOf(piece);
            piece.Place = piece.Text ? Vector2{x, -_height - (height - size.Y) / 2}
                                     : Vector2{x + size.X / 2, -_height - height / 2};
            x += size.X + gap;
            _pieces.push_back(std::move(piece));
        }
        _width = std::max(_width, width);
        _height += height;
    }

    void MoveInto(GalaxyMarks::Mark& mark) {
        for (auto& piece : _pieces) piece.Place.Y += _height / 2;
        mark.Size = {_width, _height};
        mark.Pieces = std::move(_pieces);
    }

private:
    static Vector2 SizeOf(const Piece& piece) {
        return piece.Text ? piece.Text->Size() : Vector2{piece.Size, piece.Size};
    }

    std::vector<Piece> _pieces;
    float _width = 0;
    float _height = 0;
};

GalaxyMarks::Piece TextPiece(const std::string& text, float size, Color tint) {
    return {.Text = Engine::LayOut(text, {.Size = size, .LineHeight = 1.2f}), .Tint = tint};
}

GalaxyMarks::Mark NameOf(const Region& region, const StarView::Surroundings& shared) {
    const auto icon = [&](const char* name, float size, Color tint) {
        return GalaxyMarks::Piece{
            .Icon = shared.Resources.GetSprite({name, Common::SpriteId::Type::GuiIcon}), .Size = size, .Tint = tint};
    };
    const Star home(region.HomeStar(), shared.Stars);
    GalaxyMarks::Mark mark{.StarId = home.Id(), .Star = PositionOnMap(home), .Reach = 180};
    Lines lines;
    if (region.Id() == Region::PlayerHomeRegionId) {
        lines.Add({icon("home", 30, OwnColor)});
        lines.Add({TextPiece(shared.Texts.GetString("$MapHome"), 20, OwnColor)});
        lines.MoveInto(mark);
        return mark;
    }

    // A captured territory no longer bears its old faction's name.
    const bool isOwn = region.IsCaptured();
    const auto& faction = region.Faction();
    const auto color = isOwn ? OwnColor : GetLabelColor(faction.Color);
    if (region.Size() > 0 && !isOwn)
        lines.Add({{.Icon = shared.Resources.GetSprite(Gui::FactionCrest(faction)), .Size = 34, .Tint = color}});
    else
        lines.Add({icon("starbase", 26, color)});
    if (!faction.Name.empty() && !isOwn) lines.Add({TextPiece(shared.Texts.GetString(faction.Name), 20, color)});
    if (region.IsVisited()) {
        const auto base = TextPiece(home.HasBookmark() ? home.Bookmark() : home.Name(), 17, {});
        if (isOwn)
            lines.Add({base, TextPiece(shared.Texts.GetString("$MapStarLevel", home.Level()), 17, Pale)});
        else
            lines.Add({base, icon("guardian", 17, Pale),
                       TextPiece(std::to_string(region.BaseDefensePower()) + "%", 17, Pale)});
    }
    lines.MoveInto(mark);
    return mark;
}

} // namespace

Territory::Territory(const Region& region, const StarView::Surroundings& surroundings)
    : _home(PositionOnMap({region.HomeStar(), surroundings.Stars})),
      _color(region.IsCaptured() ? OwnColor : region.Faction().Color),
      _name(NameOf(region, surroundings)) {
    const auto isInside = [&](int id) { return surroundings.Regions.FindStarRegion(id) == region.Id(); };
    _surface.Texture = surroundings.Border.Texture;
    _stars.Texture = surroundings.Glow.Texture;
    for (const int id : StarsOf(region, surroundings.Regions)) {
        const Star star(id, surroundings.Stars);
        const auto place = PositionOnMap(star) - _home;
        const StarSurface surface(star, surroundings.Stars, isInside);
        surface.AddFill(_surface, place);
        surface.AddBorder(_surface, place, RimWidth);
        for (const float width : EdgeWidths) surface.AddBorder(_surface, place, width);
        _stars.Add({place.X - StarSize / 2, place.Y - StarSize / 2, StarSize, StarSize}, {}, surroundings.Glow.Region);
    }
}

} // namespace Galaxy
