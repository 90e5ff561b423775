#include "screens/encyclopedia/HullTile.h"

#include "constructor/ship/ShipTools.h"
#include "database/records/Factions.h"
#include "engine/controls/display/Glass.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

namespace Screens {
namespace {

constexpr float LineHeight = 2;
constexpr float LightOpacity = 0.14f;

// The differences are smaller than in truth, so that a drone beside a star base can still be recognised.
float PictureScale(GameDatabase::SizeClass size) {
    return 0.5f + 0.1f * float(size);
}

} // namespace

void HullTile::Show(const GameDatabase::Ship& hull) {
    _shelf.SetTint(hull.Faction->Color);
    _picture.Set(Resources().GetSprite(hull.ModelImage));
    _picture.SetScale(PictureScale(hull.SizeClass));
    _name.Set(Texts().GetString(hull.Name));
    _class.Set(hull.ShipType == GameDatabase::ShipType::Drone ? Texts().GetString("$ClassDrone")
                                                              : Constructor::GetName(hull.SizeClass, Texts()));
}

void HullTile::Shelf::Paint(std::vector<Engine::Shape>& picture) {
    const auto area = Area();
    const Common::Color white;
    auto& shape = picture.emplace_back();
    AddFilled(shape, Engine::Cut(area, 0), Engine::Upright(area, white.WithAlpha(LightOpacity), white.WithAlpha(0)));
    shape.Add({area.X, area.Y, area.Width, LineHeight}, white);
}

} // namespace Screens
