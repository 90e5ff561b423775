#include "world/starmap/stars/StarView.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "database/records/Factions.h"
#include "engine/graphics/Material.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/camera/MapView.h"
#include "world/starmap/GalaxyFilter.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/PlayerShipObject.h"
#include "world/starmap/stars/GalaxyMarks.h"
#include "world/starmap/stars/StarBorder.h"
#include "world/starmap/stars/StarLook.h"

#include <algorithm>
#include <cmath>

using Common::Color;
using Common::Vector2;

namespace Galaxy {
namespace {

using enum StarLook::State;

constexpr Color UnknownStarColor{0.62f, 0.66f, 0.72f};
constexpr Color QuestColor = Color::FromRgb(0xFFFFC0);
constexpr float OutOfReach = 0.35f; // the share of their light that distant stars keep

// In world units.
constexpr float HaloSize = 5.2f;
constexpr float CoronaSize = 1.9f;
constexpr float CoreSize = 1.15f;
constexpr float VisitedDotSize = 1.7f;
constexpr float UnknownDotSize = 0.85f;

// In screen units.
constexpr float IconSize = 30;
constexpr float GalaxyIconSize = 26;
constexpr float ObjectiveSize = 36;
constexpr float BookmarkSize = 24;
constexpr float IconDistance = 44;
constexpr float UsualNameDistance = 26;
constexpr float InfoDistance = 15;
constexpr float SignalSize = 150;
constexpr float NameLetters = 18;
constexpr float InfoLetters = 17;
constexpr float FirstIconAngle = 42;
constexpr float IconAngleStep = 96;
constexpr float UsualStarDistance = 170; // At this distance between stars the marks have the sizes above.

Color Faded(Color color, float opacity) {
    return color.WithAlpha(color.A * opacity);
}

// It is centred below the point at which it is drawn.
std::shared_ptr<const Engine::TextBlock> LayOutLabel(const std::string& text, float size) {
    if (text.empty()) return nullptr;
    return Engine::LayOut(text, {.Size = size, .LineHeight = 1.1f, .Horizontal = Engine::Horizontal::Center});
}

} // namespace

Color GetStarColor(int starId) {
    constexpr Color white, red{1, 0, 0}, cyan{0, 1, 1}, yellow{1, 235 / 255.0f, 4 / 255.0f};
    constexpr Color ranges[][2] = {{yellow, white}, {cyan, white}, {red, yellow}};

    // The first draws for neighbouring seeds follow a pattern, which would show as stripes on the map.
    Common::Random random(static_cast<std::int32_t>(static_cast<std::uint32_t>(starId) * 2654435761u >> 1));
    const float share = random.NextFloat();
    const auto& range = ranges[random.Next(3)];
    const auto base = Mix(range[0], range[1], share);
    return {base.R / 2 + 0.2f, base.G / 2 + 0.2f, base.B / 2 + 0.2f, 1.5f};
}

StarView::Surroundings::Surroundings(Engine::Context& context)
    : Filter(context),
      Stars(context),
      Regions(context),
      Encounters(context),
      QuestManager(context),
      Texts(context),
      Resources(context) {}

void StarView::Surroundings::LoadPictures() {
    Glow = Resources.GetSprite("Textures/Effects/glow");
    Rays = Resources.GetSprite("Textures/Effects/flash");
    Wave = Resources.GetSprite("Textures/GUI/Map/signal");
    Border = Resources.GetSprite("Textures/GUI/Map/border");
    Objective = Resources.GetSprite({"objective", Common::SpriteId::Type::GuiIcon});
    Bookmark = Resources.GetSprite({"bookmark", Common::SpriteId::Type::GuiIcon});
}

StarView::StarView(Star star, const Surroundings& surroundings)
    : _shared(&surroundings),
      _id(star.Id()),
      _marks(star, surroundings.QuestManager.IsQuestObjective(star.Id()), surroundings.Encounters, surroundings.Filter,
             surroundings.Texts),
      _position(PositionOnMap(star)),
      _color(GetStarColor(star.Id())),
      _dotColor(star.IsVisited() ? star.Region().Faction().Color : UnknownStarColor),
      _dotSize(star.IsVisited() ? VisitedDotSize : UnknownDotSize),
      _name(LayOutLabel(_marks.Name.Text, NameLetters)),
      _info(LayOutLabel(_marks.Info.Text, InfoLetters)) {
    Common::Random random(star.Id());
    _scale = random.NextFloat() * 0.75f + 0.5f;
    const float restlessness = random.NextFloat();
    _blinkSpeed = 2 * restlessness * random.NextFloat() + 1;
    _rotation = float(random.Next(360));

    if (star.IsVisited()) _border = CreateStarBorder(star, surroundings.Stars);
    _border.Texture = surroundings.Border.Texture;

    const auto load = [&](const StarMarks::Icon& icon) {
        return surroundings.Resources.GetSprite({std::string(icon.Name), Common::SpriteId::Type::GuiIcon});
    };
    for (const auto& icon : _marks.Icons) _icons.push_back(load(icon));
    if (_marks.GalaxyIcon) _galaxyIcon = load(*_marks.GalaxyIcon);
}

void StarView::DrawLight(Engine::Canvas& canvas, const StarLook& look, double time) const {
    const float close = look.Share(Normal) * Opacity;
    const float distant = look.Share(Map) * Opacity;
    const float brightness = IsInReach.value_or(true) ? 1 : OutOfReach;

    if (close > 0) DrawShine(canvas, close * brightness, time);
    if (close + distant > 0 && !_border.Corners.empty())
        canvas.Draw(_border, {_position}, {.Tint = Faded(_dotColor, 0.8f * (close + distant)), .Z = MapDepth::Borders});
    if (distant > 0)
        canvas.Draw(_shared->Glow, {_position, 0, _dotSize},
                    {Faded(_dotColor, 1.6f * distant * brightness), MapDepth::Stars, &Engine::Material::Light()});
}

void StarView::DrawShine(Engine::Canvas& canvas, float opacity, double time) const {
    const auto* light = &Engine::Material::Light();
    const float pulse = 1 + 0.2f * float(std::sin(_blinkSpeed * time));
    const float size = (_scale + 1) / 2;
    canvas.Draw(_shared->Glow, {_position, 0, HaloSize * _scale * pulse},
                {Faded(_color, 0.26f * opacity), MapDepth::Halos, light});
    canvas.Draw(_shared->Glow, {_position, 0, CoronaSize * size},
                {Faded(_color, 0.7f * opacity), MapDepth::Halos, light});
    canvas.Draw(_shared->Rays, {_position, _rotation, CoreSize * size}, {{1, 1, 1, opacity}, MapDepth::Stars, light});
}

void StarView::DrawMarks(Engine::Canvas& canvas, const MapView& view, const StarLook& look, double time,
                         Vector2 ship) const {
    const auto center = view.ToScreen(_position);
    const float close = look.Share(Normal) * Opacity;
    const float distant = look.Share(Map) * Opacity;
    if (close + distant <= 0) return;

    // Marks grow and shrink with the map, but less than it does.
    const float scale = std::sqrt(DistanceBetweenStars / view.UnitsPerScreenUnit() / UsualStarDistance);
    DrawIcons(canvas, center, scale, close + distant);
    if (_name && close > 0)
        canvas.Draw(*_name, {center - Vector2{0, NameDistance(view, scale, ship)}}, {Faded(_marks.Name.Color, close)});
    if (_info && distant > 0)
        canvas.Draw(*_info, {center - Vector2{0, InfoDistance}}, {Faded(_marks.Info.Color, distant)});
    if (_marks.IsQuestObjective) DrawQuestSignal(canvas, center, close + distant, time);
}

// The mother ship, which circles the star, pushes the name down as it passes below.
float StarView::NameDistance(const MapView& view, float scale, Vector2 ship) const {
    const float usual = UsualNameDistance * scale;
    const float orbits = Common::Distance(ship, _position) / PlayerShipObject::OrbitRadius;
    const auto place = view.ToScreen(ship) - view.ToScreen(_position);
    const float radius = PlayerShipObject::SizeAt(view.Zoom) / view.UnitsPerScreenUnit() / 2;
    const float overlap = _name->Size().X / 2 + radius - std::abs(place.X);
    const float push = std::clamp(overlap / radius, 0.0f, 1.0f) * std::clamp(3 - 2 * orbits, 0.0f, 1.0f);
    return usual + push * std::max(radius - place.Y - usual, 0.0f);
}

// A star base has its mark in the middle of its territory.
void StarView::AddGalaxyMarks(GalaxyMarks& marks) const {
    const auto addIcon = [&](const Engine::Sprite& icon, float size, Color tint) {
        marks.Add(IconMark(_id, _position, icon, size, tint));
    };
    if (_marks.IsQuestObjective) addIcon(_shared->Objective, ObjectiveSize, QuestColor);
    if (_marks.IsTerritorysHome) return;
    if (_info) {
        const float width = _info->Size().X;
        const float shift = (BookmarkSize + 6) / 2;
        marks.Add({.StarId = _id,
                   .Star = _position,
                   .Size = {width + 2 * shift, BookmarkSize},
                   .Pieces = {{.Icon = _shared->Bookmark,
                               .Place = {shift - (width + 2 * shift) / 2 - 3, 0},
                               .Size = BookmarkSize,
                               .Tint = _marks.Info.Color},
                              {.Text = _info, .Place = {shift, _info->Size().Y / 2}, .Tint = _marks.Info.Color}}});
    }
    if (_galaxyIcon) addIcon(_galaxyIcon, GalaxyIconSize, _marks.GalaxyIcon->Color);
}

// The home star's only icon stands below it like a name, which it has not. Beside it, it would seem to be part of a
// neighbour's name.
void StarView::DrawIcons(Engine::Canvas& canvas, Vector2 center, float scale, float opacity) const {
    const float firstAngle = _name ? FirstIconAngle : 270;
    for (std::size_t i = 0; i < _icons.size(); ++i) {
        const auto side = Common::RotationHelpers::Direction(firstAngle + IconAngleStep * float(i));
        canvas.Draw(_icons[i], {center + side * (IconDistance * scale), 0, IconSize * std::min(scale, 1.2f)},
                    {Faded(_marks.Icons[i].Color, opacity)});
    }
}

// Two rings take turns to spread from the star and fade.
void StarView::DrawQuestSignal(Engine::Canvas& canvas, Vector2 center, float opacity, double time) const {
    constexpr double impulseInterval = 2;
    for (const double phase : {0.0, 0.5}) {
        const float spread = 0.2f + 0.8f * float(std::fmod(time / impulseInterval + phase, 1));
        canvas.Draw(_shared->Wave, {center, 0, SignalSize * spread},
                    {Faded(QuestColor, 1.5f * (1 - spread) * opacity)});
    }
}

} // namespace Galaxy
