#include "combat/factories/ShipFactory.h"

#include "combat/ai/AiManager.h"
#include "combat/ai/ControllerFactory.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/RadioTransmitter.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/Explosions.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "combat/factories/equipment/DamageNumbers.h"
#include "combat/factories/equipment/DeviceFactory.h"
#include "combat/factories/equipment/DroneBayFactory.h"
#include "combat/factories/equipment/PlatformFactory.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"
#include "combat/views/View.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/records/Settings.h"
#include "engine/graphics/Outline.h"

namespace Combat {

namespace {

constexpr float SmallShipScale = 0.9f; // A smaller ship explodes like a drone, and by default leaves no wreck.
constexpr float EngineLightScale = 5;
constexpr float StarbaseSpin = 10;
constexpr float MessageTime = 2;
constexpr float LeastOutlineTolerance = 0.005f; // A finer outline would follow the steps between pixels.

std::unique_ptr<UnitEngine> CreateEngine(const Constructor::ShipStats& stats) {
    const auto engine = [&](float power, float turnRate) {
        return Constructor::EngineStats(power, turnRate, stats.Weight(), stats.CellCount(), stats.ShipSettings());
    };
    return std::make_unique<ShipEngine>(engine(stats.EnginePower(), stats.TurnRate()),
                                        engine(stats.EnginePowerWithoutEnergy(), stats.TurnRateWithoutEnergy()));
}

UnitType DroneOf(Ship& motherShip) {
    return {UnitClass::Drone, UnitSide::Undefined, &motherShip};
}

} // namespace

ShipFactory::ShipFactory(Engine::Context& scene)
    : _scene(scene),
      _aiManager(scene),
      _controllers(scene),
      _platforms(scene),
      _devices(scene),
      _droneBays(scene),
      _templates(scene),
      _effects(scene),
      _sounds(scene),
      _radio(scene),
      _settings(scene.Find<Settings>() ? scene.Get<Settings>() : Settings()) {}

std::shared_ptr<Ship> ShipFactory::CreateShip(Specification spec, const ControllerMaker& pilot, UnitSide side,
                                              Vector2 position, float rotation) {
    return Assemble(std::move(spec), pilot, {UnitClass::Ship, side}, position, rotation, _settings.Shadows);
}

std::shared_ptr<Ship> ShipFactory::CreatePlayerShip(Specification spec, Vector2 position, float rotation) {
    auto ship = CreateShip(spec, _controllers.CreateKeyboardController(), UnitSide::Player, position, rotation);
    if (spec->Stats.Autopilot()) _aiManager.Add(_controllers.CreateAutopilotController()(*ship));
    return ship;
}

std::shared_ptr<Ship> ShipFactory::CreateEnemyShip(Specification spec, Vector2 position, float rotation, int aiLevel) {
    return CreateShip(spec, _controllers.CreateDefaultAiController(aiLevel, spec->CustomAi), UnitSide::Enemy, position,
                      rotation);
}

std::shared_ptr<Ship> ShipFactory::CreateStarbase(Specification spec, Vector2 position, float rotation, UnitSide side) {
    auto ship = CreateShip(spec, _controllers.CreateStarbaseController(spec->CustomAi, true), side, position, rotation);
    ship->SetEngine(std::make_unique<StarbaseEngine>(StarbaseSpin));
    return ship;
}

std::shared_ptr<Ship> ShipFactory::CreateTurret(Specification spec, Vector2 position, float rotation, UnitSide side) {
    auto ship = Assemble(spec, _controllers.CreateStarbaseController(spec->CustomAi, true), {UnitClass::Ship, side},
                         position, rotation, false);
    ship->SetEngine(std::make_unique<NullEngine>());
    return ship;
}

std::shared_ptr<Ship> ShipFactory::CreateClone(Specification spec, Vector2 position, float rotation, Ship& motherShip) {
    return Assemble(spec, _controllers.CreateCloneController(spec->CustomAi), DroneOf(motherShip), position, rotation,
                    _settings.Shadows);
}

std::shared_ptr<Ship> ShipFactory::CreateDrone(Specification spec, Ship& motherShip, float range, Vector2 position,
                                               float rotation, Constructor::DroneBehaviour behaviour, bool improvedAi,
                                               const GameDatabase::BehaviorTreeModel* behaviorTree) {
    return Assemble(std::move(spec), _controllers.CreateDroneController(behaviour, range, improvedAi, behaviorTree),
                    DroneOf(motherShip), position, rotation, _settings.Shadows);
}

const Engine::Figure& ShipFactory::Outline(const GameDatabase::Ship& model) {
    auto& figure = _outlines[&model];
    if (figure.IsEmpty() && model.SizeClass != GameDatabase::SizeClass::Undefined) {
        const float tolerance = std::max(model.ColliderTolerance, LeastOutlineTolerance);
        figure = Engine::Figure::Polygon(Engine::TraceOutline(_templates.Picture(model.ModelImage), tolerance));
    }

    // A ship whose picture is missing or clear can still be hit.
    if (figure.IsEmpty()) figure = Engine::Figure::Circle(0.5f);
    return figure;
}

std::shared_ptr<Ship> ShipFactory::Assemble(Specification spec, const ControllerMaker& pilot, UnitType type,
                                            Vector2 position, float rotation, bool hasShadow) {
    auto ship = CreateHull(std::move(spec), std::move(type), position, rotation);
    try {
        AddLooks(*ship, hasShadow);
        AddSystems(*ship);
        // It comes after the shields', because a shot that reaches two hitboxes in one step hits the older one.
        const auto& outline = Outline(ship->Specification().Stats.ShipModel());
        ship->AddCollider<CommonCollider>(ColliderOptions{.Figure = outline, .IsSolid = true});
        _aiManager.Add(pilot(*ship));
    } catch (...) {
        // Its satellites, shields and tail are in the scene already, and leave with it.
        ship->Vanish();
        ship->Dispose();
        throw;
    }

    _scene.AddUnit(ship);
    return ship;
}

std::shared_ptr<Ship> ShipFactory::CreateHull(Specification spec, UnitType type, Vector2 position, float rotation) {
    const auto& stats = spec->Stats;
    const auto& model = stats.ShipModel();
    const auto& look = _templates.Get("Combat/Ships/Default");

    auto view = look.CreateView(_templates.Picture(model.ModelImage));
    if (stats.ShipColor.IsHsv()) view->ApplyHsv(stats.ShipColor.Hue, stats.ShipColor.Saturation);
    auto body = look.CreateBody(
        _scene, {.Position = position, .Rotation = rotation, .Scale = model.ModelScale, .Weight = stats.Weight()});

    auto ship = std::make_shared<Ship>(_scene, std::move(type), spec, std::move(body), std::move(view));
    ship->SetEngine(CreateEngine(stats));
    return ship;
}

void ShipFactory::AddLooks(Ship& ship, bool hasShadow) {
    const auto& stats = ship.Specification().Stats;
    const auto picture = _templates.Picture(stats.ShipModel().ModelImage);

    if (!ship.Owner() && !_settings.NoDamageIndicator) ship.Stats().DamageIndicator = DamageNumbers(ship, _effects);
    if (!_settings.NoEnemyMessages)
        ship.Transmitter = [this](Ship& sender, const std::string& message, Common::Color color) {
            _radio.Broadcast(sender, message, color, MessageTime);
        };

    AddEngineEffects(ship);
    if (hasShadow) {
        const auto* shadow = _settings.HighFlight ? "HighShadow" : "Shadow";
        ship.Triggers().AddEffect(ConstantEffect(_effects.CreateEffect(shadow, picture, &ship.Body())));
    }
    AddDestructionEffects(ship);

    const auto side = SideColor(ship);
    if (side || stats.ShieldPoints() > 0) {
        const auto* name = !side ? "MainShield" : ship.Side() == UnitSide::Enemy ? "EnemyOutline" : "OwnOutline";
        const auto outline = _effects.CreateEffect(name, picture, &ship.Body());
        outline->Color = side.value_or(stats.ShipModel().EngineColor);
        ship.Triggers().AddEffect(ShieldEffect(outline, ship));
    }
}

void ShipFactory::AddEngineEffects(Ship& ship) {
    const auto& model = ship.Specification().Stats.ShipModel();
    const auto side = SideColor(ship);
    const bool isBroken = side && ship.Side() == UnitSide::Enemy;
    const auto* trail = ship.Owner() ? isBroken ? "BrokenDroneTrail" : "DroneTrail"
                        : isBroken   ? "BrokenShipTrail"
                                     : "ShipTrail";
    for (const auto& engine : model.Engines) {
        const auto add = [&](std::string_view name, float size, std::optional<Common::Color> color) {
            const auto effect = _effects.CreateEffect(name, &ship.Body());
            effect->Position = engine.Position * 0.5f;
            effect->Size = size;
            effect->Color = color.value_or(model.EngineColor);
            ship.Triggers().AddEffect(EngineLightEffect(ship, effect, !color));
        };
        add("EngineLight", engine.Size * EngineLightScale / model.ModelScale, {});
        add(trail, engine.Size, side);
    }
}

void ShipFactory::AddDestructionEffects(Ship& ship) {
    const auto& stats = ship.Specification().Stats;
    const auto& model = stats.ShipModel();
    const auto& settings = stats.ShipSettings();
    const auto& own = model.VisualEffects;
    const bool isSmall = model.ModelScale < SmallShipScale;

    const auto* effect = own.CustomExplosionEffect;
    if (!effect) effect = isSmall ? settings.DroneExplosionEffect : settings.ShipExplosionEffect;
    auto sound = own.CustomExplosionSound;
    if (!sound) sound = isSmall ? settings.DroneExplosionSound : settings.ShipExplosionSound;

    auto& triggers = ship.Triggers();
    if (effect)
        triggers.AddAction(ShipExplosionAction(ship, _effects, _sounds, *effect, sound));
    else if (isSmall)
        triggers.AddAction(DroneExplosionActionObsolete(ship, _effects, _sounds));
    else
        triggers.AddAction(ShipExplosionActionObsolete(ship, _effects, _sounds));

    if (IsEnabled(own.LeaveWreck, !isSmall))
        triggers.AddAction(ShipWreckAction(ship, _effects, _templates.Picture(model.ModelImage), stats.ShipColor.Color,
                                           _settings.StaticWrecks));
}

// This order is the order of the systems' indices in the controls.
void ShipFactory::AddSystems(Ship& ship) {
    const auto& spec = ship.Specification();
    const auto addDevices = [&](const auto& devices) {
        for (const auto& data : devices)
            if (auto device = _devices.Create(data, ship, *this)) ship.AddSystem(std::move(device));
    };

    for (const auto& platform : spec.Platforms) _platforms.AddPlatform(ship, platform);
    addDevices(spec.Devices);
    if (ship.Owner()) return;

    addDevices(spec.CloningCenters);
    _droneBays.AddDroneBays(ship, *this);
}

} // namespace Combat
