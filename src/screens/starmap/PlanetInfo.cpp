#include "screens/starmap/PlanetInfo.h"

#include "common/math/Wrap.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/galaxy/Planet.h"
#include "world/game/RandomGenerator.h"
#include "world/starmap/stars/StarView.h"
#include "world/starmap/system/OrbitalObjects.h"

using Galaxy::PlanetType;

namespace Screens {

void PlanetInfo::UpdatePlanet(const Galaxy::Planet& planet, const Game::RandomGenerator& random) {
    _name.Set(planet.Name());
    _type.Set(Texts().GetString(Galaxy::GetNameKey(planet.Type)));
    _exploredMark.SetActive(planet.IsFullyExplored());

    _icon.Set(Resources().GetSprite(Galaxy::GetPlanetImage(planet.Type, planet.Seed)));
    _globe.SetScale((planet.Size + 1) / 2);
    const int light = random.RandomInt(Common::Wrap(std::int64_t{planet.Index} + planet.StarId), 360);
    for (auto* layer : {&_shade, &_mask}) {
        layer->SetActive(planet.Type != PlanetType::Infected && planet.Type != PlanetType::Asteroids);
        layer->SetRotation(float(light));
    }
    _mask.SetTint(Galaxy::GetPlanetLight(Galaxy::GetStarColor(planet.StarId)));
}

} // namespace Screens
