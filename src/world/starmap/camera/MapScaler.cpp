#include "world/starmap/camera/MapScaler.h"

#include "common/Trace.h"
#include "session/SessionData.h"

#include <algorithm>
#include <cmath>

using Player::ViewMode;

namespace Galaxy {
namespace {

struct Limits {
    const char* Name;
    float Min;
    float Max;
    float Initial;

    // A game that has never shown the map has stored 0.
    float Restore(float saved) const { return saved > 0 ? std::clamp(saved, Min, Max) : Initial; }
};

constexpr Limits Map{"StarMap", 5, 25, 13};
constexpr Limits System{"StarSystem", 1, 4.4f, 2.7f};
constexpr Limits WholeGalaxy{"GalaxyMap", 58, 120, 58};
static_assert(System.Max < Map.Min && Map.Max < WholeGalaxy.Min);

constexpr float ZoomSpeed = 5;         // the share of the remaining way, each second
constexpr float ZoomMinDelta = 0.005f; // Nearer than this the camera rests.
constexpr float ModeThreshold = 0.05f; // how far a scale must be from 1 to push through a limit

constexpr std::size_t Index(ViewMode mode) {
    return static_cast<std::size_t>(mode);
}

Limits LimitsOf(ViewMode mode) {
    return std::array{Map, System, WholeGalaxy}.at(Index(mode));
}

} // namespace

MapScaler::MapScaler(Engine::Context& context) : _motherShip(context), _session(context), _messenger(context) {}

void MapScaler::Initialize() {
    _zooms[Index(ViewMode::StarMap)] = Map.Restore(_session->StarMap.MapScaleFactor());
    _zooms[Index(ViewMode::StarSystem)] = System.Restore(_session->StarMap.StarScaleFactor());
    _zooms[Index(ViewMode::GalaxyMap)] = WholeGalaxy.Initial;

    _viewModeChanged = _messenger.AddListener<Services::EventType::ViewModeChanged>(
        [this](ViewMode mode) { OnViewModeChanged(mode); });
    OnViewModeChanged(_motherShip.ViewMode());
    _cameraZoom = Zoom();
}

bool MapScaler::HasKeptSystemZoom() const {
    return _session->StarMap.StarScaleFactor() > 0;
}

float MapScaler::ZoomMin() {
    return System.Min;
}

float MapScaler::ZoomMax() {
    return WholeGalaxy.Max;
}

float MapScaler::Zoom() const {
    return _zooms.at(Index(_viewMode));
}

void MapScaler::SetZoom(float zoom) {
    const auto limits = LimitsOf(_viewMode);
    _zooms[Index(_viewMode)] = std::clamp(zoom, limits.Min, limits.Max);

    // The session gets them at once, because the game may be saved while the map is open.
    _session->StarMap.SetMapScaleFactor(_zooms[Index(ViewMode::StarMap)]);
    _session->StarMap.SetStarScaleFactor(_zooms[Index(ViewMode::StarSystem)]);
}

ViewMode MapScaler::SuitableViewMode() const {
    if (_viewMode == ViewMode::StarSystem) return ViewMode::StarSystem;
    return _cameraZoom <= 1.5f * Map.Max ? ViewMode::StarMap : ViewMode::GalaxyMap;
}

void MapScaler::OnZoom(float scale) {
    SetZoom(Zoom() * scale);
    if (_viewMode == ViewMode::StarMap && Zoom() >= Map.Max && scale - 1 > ModeThreshold)
        ShowGalaxyMap();
    else if (_viewMode == ViewMode::GalaxyMap && Zoom() <= WholeGalaxy.Min && scale - 1 < -ModeThreshold)
        ShowStarMap();
    else
        return;
    Common::EngineLog().LogWarning(LimitsOf(_viewMode).Name);
}

void MapScaler::Update(float elapsedTime) {
    if (std::abs(_cameraZoom - Zoom()) < ZoomMinDelta) return;
    _cameraZoom += (Zoom() - _cameraZoom) * std::clamp(elapsedTime * ZoomSpeed, 0.0f, 1.0f);
    if (IsCameraInBand()) _motherShip.SetViewMode(_viewMode);
}

bool MapScaler::IsCameraInBand() const {
    if (_viewMode == ViewMode::StarSystem) return _cameraZoom <= 1.5f * Map.Min;
    if (_viewMode == ViewMode::GalaxyMap) return _cameraZoom >= 0.5f * Map.Max;
    return _cameraZoom >= 0.5f * Map.Min && _cameraZoom <= 1.5f * Map.Max;
}

void MapScaler::OnViewModeChanged(ViewMode mode) {
    _viewMode = mode;
    Common::EngineLog().LogWarning(std::string("OnViewModeChanged - ") + LimitsOf(mode).Name);
}

} // namespace Galaxy
