#include "world/starmap/system/PointedBody.h"

#include "gui/touch/Circles.h"
#include "services/text/Localization.h"
#include "world/starmap/camera/MapView.h"

using Common::Vector2;

namespace Galaxy {
namespace {

constexpr float BodyRadius = 1.2f; // of a body of size 1
constexpr float RingGap = 9;       // The rest is in screen units.
constexpr float RingWidth = 2.5f;
constexpr Engine::TextStyle NameStyle{.Size = 22};
constexpr Engine::TextStyle KindStyle{.Size = 18};
constexpr float Gap = 12;
constexpr auto RingColor = Common::Color::FromRgb(0x80FFFF);
constexpr Common::Color KindColor{0.75f, 0.78f, 0.82f};

} // namespace

PointedBody PointedBody::Of(const OrbitalObjects::PlanetBody& planet, const Services::Localization& texts) {
    return {.Position = planet.Position,
            .Radius = planet.Size * BodyRadius,
            .Name = Engine::LayOut(planet.Name, NameStyle),
            .Kind = Engine::LayOut(texts.GetString(GetNameKey(planet.Type)), KindStyle),
            .Planet = planet.Index};
}

PointedBody PointedBody::Of(const OrbitalObjects::PointOfInterest& object, Star star,
                            const Services::Localization& texts) {
    return {.Position = object.Position,
            .Radius = object.Size * BodyRadius,
            .Name = Engine::LayOut(texts.GetString(GetObjectNameKey(object.Type)), NameStyle),
            .Kind = Engine::LayOut(texts.GetString(GetObjectHintKey(object.Type, star)), KindStyle),
            .Object = object.Type};
}

void PointedBody::Paint(Engine::Canvas& canvas, const MapView& view, const SystemFrame& frame) const {
    const auto center = view.ToScreen(frame.ToWorld(Position));
    const float radius = Radius * SystemFrame::Scale / view.UnitsPerScreenUnit() + RingGap;
    Engine::Shape ring;
    Gui::AddRing(ring, {}, radius, RingWidth, frame.Faded(RingColor));
    canvas.Draw(ring, {center});

    const float width = Name->Size().X + (Kind->Size().X > 0 ? Gap + Kind->Size().X : 0);
    const auto corner = center + Vector2{-width / 2, radius + 12};
    const auto write = [&](const Engine::TextBlock& text, Vector2 place, Common::Color color) {
        canvas.Draw(text, {corner + place + Vector2{1.5f, -1.5f}}, {frame.Faded({0, 0, 0})});
        canvas.Draw(text, {corner + place}, {frame.Faded(color)});
    };
    write(*Name, {0, Name->Size().Y}, {});
    write(*Kind, {Name->Size().X + Gap, Name->Size().Y - 3}, KindColor);
}

} // namespace Galaxy
