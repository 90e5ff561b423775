#include "world/starmap/GalaxyMap.h"

#include "engine/platform/NativeWindow.h"
#include "engine/Time.h"
#include "gui/windows/GuiManager.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/camera/MapNavigator.h"
#include "world/starmap/camera/MapScaler.h"
#include "world/starmap/MapBackground.h"
#include "world/starmap/MapSignals.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/PlayerShipObject.h"
#include "world/starmap/ShipRange.h"
#include "world/starmap/stars/StarField.h"
#include "world/starmap/system/StarSystem.h"

#include <algorithm>

using Common::Vector2;
using Player::ViewMode;
using Services::EventType;

namespace Galaxy {
namespace {

constexpr float MapPickRadius = 0.4f * DistanceBetweenStars;
constexpr float GalaxyPickRadius = 1.6f * DistanceBetweenStars;

// The map darkens toward its upper and lower edge, where the buttons and counters lie over it.
void DrawShadows(Engine::Canvas& canvas, Vector2 screen, float opacity) {
    constexpr float solid = 70, soft = 90;
    constexpr Common::Color dark{0.01f, 0.015f, 0.03f, 0.8f};
    Engine::Shape shadows;
    const auto addBand = [&](float from, float to, Common::Color toColor) {
        shadows.Add({{0, from}, {}, dark}, {{screen.X, from}, {}, dark}, {{screen.X, to}, {}, toColor},
                    {{0, to}, {}, toColor});
    };
    addBand(0, solid, dark);
    addBand(solid, solid + soft, dark.WithAlpha(0));
    addBand(screen.Y, screen.Y - solid, dark);
    addBand(screen.Y - solid, screen.Y - solid - soft, dark.WithAlpha(0));
    canvas.Draw(shadows, {}, {.Tint = {1, 1, 1, opacity}, .Z = 1});
}

} // namespace

void AddGalaxyMap(Engine::Context& scene) {
    scene.Add<MapNavigator>();
    scene.Add<MapScaler>();
    scene.Add<MapBackground>();
    scene.Add<StarField>();
    scene.Add<StarSystem>();
    scene.Add<PlayerShipObject>();
    scene.Add<ShipRange>();
    scene.Add<GalaxyMap>(); // Its parts are ready, and hear each message, before it.
}

GalaxyMap::GalaxyMap(Engine::Context& context)
    : _motherShip(context),
      _starMap(context),
      _quests(context),
      _window(context),
      _time(context),
      _messenger(context),
      _windows(context),
      _startTravel(context),
      _navigator(context),
      _scaler(context),
      _background(context),
      _stars(context),
      _system(context),
      _ship(context),
      _range(context) {}

void GalaxyMap::Initialize() {
    _ship.OnMoved = _system.OnMoved = [this](Vector2 position) { OnShipMoved(position); };
    _subscriptions +=
        _messenger.AddListener<EventType::PlayerPositionChanged>([this](int id) { OnPlayerPositionChanged(id); });
    _subscriptions += _messenger.AddListener<EventType::FocusedPositionChanged>([this](int id) { Focus(id); });
    _subscriptions +=
        _messenger.AddListener<EventType::ViewModeChanged>([this](ViewMode mode) { OnViewModeChanged(mode); });
    _subscriptions +=
        _messenger.AddListener<EventType::StarContentChanged>([this](int id) { OnStarContentChanged(id); });
    _subscriptions += _messenger.AddListener<EventType::StarMapContentChanged>([this] {
        _stars.UpdateAllStars();
        OnStarContentChanged(_motherShip.Position()); // The base of the open system may have been captured.
    });
    _subscriptions +=
        _messenger.AddListener<EventType::LocalizationChanged>([this](const std::string&) { _stars.UpdateAllStars(); });

    // After a battle, a star system has the zoom that it had before.
    const bool keepsZoom = _scaler.HasKeptSystemZoom();
    const float zoom = _scaler.Zoom();
    Focus(_motherShip.Position());
    OnViewModeChanged(_motherShip.ViewMode());
    if (keepsZoom) _scaler.SetZoom(zoom);
    _scaler.MoveImmediately();
    _navigator.MoveImmediately();
    UpdateParts(1); // A second's head start ends all fading before the first picture.
}

MapView GalaxyMap::View() const {
    constexpr float width = Engine::Canvas::ScreenWidth;
    const float aspect = float(std::max(_window.Height(), 1)) / float(std::max(_window.Width(), 1));
    return {_navigator.Center(),
            _scaler.CameraZoom(),
            {width, width * aspect},
            float(std::max(_window.Width(), 1)) / width};
}

// A star behind the information panel or the buttons is out of sight, too.
std::optional<Vector2> GalaxyMap::WayTo(int starId) const {
    if (_motherShip.ViewMode() == ViewMode::StarSystem) return std::nullopt;
    const auto view = View();
    constexpr float edge = MapView::Buttons + 24; // Half a mark would look out from under a button.
    const Common::Rect inSight{0, edge, MapView::LeftOfPanel, view.ScreenSize.Y - 2 * edge};
    const auto star = PositionOnMap(_starMap.GetStarById(starId));
    if (inSight.Contains(view.ToScreen(star))) return std::nullopt;
    return (star - view.Center) / DistanceBetweenStars;
}

std::optional<Vector2> GalaxyMap::WayHome() const {
    return WayTo(StarData::HomeStarId);
}

std::vector<Vector2> GalaxyMap::WaysToQuests() const {
    constexpr std::size_t mostMarkers = 5;
    std::vector<Vector2> ways;
    for (const int id : _quests.Objectives())
        if (const auto way = WayTo(id)) ways.push_back(*way);
    std::ranges::sort(ways, {}, &Vector2::Length);
    if (ways.size() > mostMarkers) ways.resize(mostMarkers);
    return ways;
}

void GalaxyMap::PointAt(std::optional<Vector2> point) {
    _system.PointAt(point);
}

bool GalaxyMap::OnClick(Vector2 point) {
    const auto mode = _motherShip.ViewMode();
    if (mode == ViewMode::StarSystem) return _system.OnClick(point);

    std::optional<int> starId;
    if (mode == ViewMode::GalaxyMap) starId = _stars.Overview().Pick(point, View());
    if (!starId) starId = _stars.Pick(point, mode == ViewMode::GalaxyMap ? GalaxyPickRadius : MapPickRadius);
    if (!starId) return false;
    if (_motherShip.IsOutOfFuel()) _windows.OpenWindow("NoFuelBalloon");
    if (_motherShip.IsStarReachable(*starId))
        _startTravel.Fire(*starId);
    else
        _range.Refuse(*starId);
    return true;
}

void GalaxyMap::OnPlayerPositionChanged(int starId) {
    Focus(starId);
    OnStarContentChanged(starId); // A wormhole or a quest may move the player while the system is open.
    if (_system.IsActive()) ShowWholeSystem();
}

void GalaxyMap::OnViewModeChanged(ViewMode mode) {
    _range.Hide();
    if (mode == ViewMode::StarSystem) {
        _system.Open(_motherShip.CurrentStar());
        Focus(_motherShip.Position());
        ShowWholeSystem();
    } else if (_system.IsActive()) {
        _system.Close();
        Focus(_motherShip.Position());
    }
    _navigator.Go();
}

void GalaxyMap::OnStarContentChanged(int starId) {
    _stars.UpdateStar(starId);
    if (starId == _motherShip.Position() && _system.IsActive()) _system.Open(_motherShip.CurrentStar());
}

void GalaxyMap::ShowWholeSystem() {
    _scaler.SetZoom(View().ZoomToShow(_system.HalfSize()));
}

void GalaxyMap::OnShipMoved(Vector2 position) {
    _range.Hide();
    _navigator.SetFocus(position);
}

void GalaxyMap::Focus(int starId) {
    _navigator.SetFocus(PositionOnMap(starId < 0 ? _motherShip.CurrentStar() : _starMap.GetStarById(starId)));
}

// The map goes on moving while a dialog has paused the game.
void GalaxyMap::Tick(float) {
    const float elapsedTime = _time.UnscaledElapsed();
    _scaler.Update(elapsedTime);
    _navigator.Update(elapsedTime);
    UpdateParts(elapsedTime);
}

void GalaxyMap::UpdateParts(float elapsedTime) {
    _stars.Update(View(), _scaler.SuitableViewMode(), _scaler.Zoom(), elapsedTime);
    _system.Update(elapsedTime);
    _ship.Update(elapsedTime);
    _range.Update(elapsedTime, _motherShip.ViewMode() == ViewMode::GalaxyMap);
}

void GalaxyMap::Draw(Engine::Canvas& canvas) {
    const auto view = View();
    _background.Follow(view); // Only now is the view final, because drags arrive after the map's tick.

    canvas.Use(view.WorldCamera());
    _background.Paint(canvas, view);
    _stars.PaintLight(canvas, view);
    _system.Paint(canvas);
    _range.Paint(canvas);
    _ship.Paint(canvas, view.Zoom);

    canvas.Use(view.OverlayCamera());
    _stars.PaintMarks(canvas, view, _ship.Position());
    _range.PaintReason(canvas, view);
    _system.PaintMarks(canvas, view);
    DrawShadows(canvas, view.ScreenSize, 1 - _system.Frame().Opacity);
}

} // namespace Galaxy
