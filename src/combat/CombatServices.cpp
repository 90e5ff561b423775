#include "combat/CombatServices.h"

#include "combat/ai/AiManager.h"
#include "combat/ai/ControllerFactory.h"
#include "combat/ai/tree/BehaviorTreeBuilder.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/OwnShipSounds.h"
#include "combat/effects/RadioTransmitter.h"
#include "combat/effects/Sounds.h"
#include "combat/factories/AreaFactory.h"
#include "combat/factories/equipment/DeviceFactory.h"
#include "combat/factories/equipment/DroneBayFactory.h"
#include "combat/factories/equipment/PlatformFactory.h"
#include "combat/factories/equipment/SatelliteFactory.h"
#include "combat/factories/equipment/TailFactory.h"
#include "combat/factories/ShipFactory.h"
#include "combat/factories/SpaceObjectFactory.h"
#include "combat/factories/WeaponFactory.h"
#include "combat/units/Scene.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Trails.h"
#include "combat/views/Templates.h"

namespace Combat {

void AddBattleServices(Engine::Context& scene) {
    scene.Add<Trails>(); // They age before the units lay their new points.
    scene.Add<Scene>();
    scene.Add<AiManager>();
    scene.Add<BehaviorTreeBuilder>();
    scene.Add<ControllerFactory>();

    // These come after the scene, so that effects follow the poses of the same frame.
    scene.Add<Sounds>();
    scene.Add<OwnShipSounds>();
    scene.Add<Artwork>();
    scene.Add<Templates>();
    scene.Add<RadioTransmitter>();
    scene.Add<EffectFactory>();

    scene.Add<AreaFactory>();
    scene.Add<WeaponFactory>();
    scene.Add<SpaceObjectFactory>();
    scene.Add<SatelliteFactory>();
    scene.Add<TailFactory>();
    scene.Add<PlatformFactory>();
    scene.Add<DeviceFactory>();
    scene.Add<DroneBayFactory>();
    scene.Add<ShipFactory>();
}

} // namespace Combat
