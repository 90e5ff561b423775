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
constexpr float NameLetters = 22;
constexpr float KindLetters = 18;
constexpr float Gap = 12;
constexpr auto RingColor = Common::Color::FromRgb(0x80FFFF);
constexpr Common::Color KindColor{0.75f, 0.78f, 0.82f};

} // namespace

PointedBody PointedBody::Of(const OrbitalObjects::PlanetBody& planet, const Services::Localization& texts) {
    return {.Position = planet.Position,
            .Radius = planet.Size * BodyRadius,
            .Name = planet.Name,
            .Kind = texts.GetString(GetNameKey(planet.Type)),
            .Planet = planet.Index};
}

PointedBody PointedBody::Of(const OrbitalObjects::PointOfInterest& object, const Services::Localization& texts) {
    return {.Position = object.Position,
            .Radius = object.Size * BodyRadius,
            .Name = texts.GetString(GetObjectNameKey(object.Type)),
            .Kind = texts.GetString(GetObjectNameKey(object.Type) + std::string("Hint")),
            .Object = object.Type};
}

void PointedBody::Paint(Engine::Canvas& canvas, const MapView& view, const SystemFrame& frame) const {
    const auto center = view.ToScreen(frame.ToWorld(Position));
    const float radius = Radius * SystemFrame::Scale / view.UnitsPerScreenUnit() + RingGap;
    Engine::Shape ring;
    Gui::AddRing(ring, {}, radius, RingWidth, frame.Faded(RingColor));
    canvas.Draw(ring, {center});

    const auto name = Engine::LayOut(Name, {.Size = NameLetters});
    const auto kind = Engine::LayOut(Kind, {.Size = KindLetters});
    const float width = name->Size().X + (Kind.empty() ? 0 : Gap + kind->Size().X);
    const auto corner = center + Vector2{-width / 2, radius + 12};
    const auto write = [&](const Engine::TextBlock& text, Vector2 place, Common::Color color) {
        canvas.Draw(text, {corner + place + Vector2{1.5f, -1.5f}}, {frame.Faded({0, 0, 0})});
        canvas.Draw(text, {corner + place}, {frame.Faded(color)});
    };
    write(*name, {0, name->Size().Y}, {});
    write(*kind, {name->Size().X + Gap, name->Size().Y - 3}, KindColor);
}

} // namespace Galaxy
