#pragma once

#include "world/player/MotherShip.h"

#include <array>

namespace Galaxy {

// The zoom of the map's camera, as half the height of the view in world units. Each view mode has a zoom of its own.
// The camera glides to the chosen mode, and the mother ship learns of that mode when the camera has nearly arrived.
class MapScaler : public Engine::Service {
public:
    explicit MapScaler(Engine::Context& context);
    void Initialize() override;

    float CameraZoom() const { return _cameraZoom; }
    float Zoom() const; // where the camera is heading
    void SetZoom(float zoom);
    void MoveImmediately() { _cameraZoom = Zoom(); }
    bool HasKeptSystemZoom() const; // The player has been in a star system before.
    static float ZoomMin();
    static float ZoomMax();

    // The mode whose stars are worth showing at the camera's present zoom.
    Player::ViewMode SuitableViewMode() const;

    void ShowStarMap() { _viewMode = Player::ViewMode::StarMap; }
    void ShowStarSystem() { _viewMode = Player::ViewMode::StarSystem; }
    void ShowGalaxyMap() { _viewMode = Player::ViewMode::GalaxyMap; }

    // A scale above 1 zooms out. A strong push against the limit switches between the star map and the galaxy.
    void OnZoom(float scale);
    void Update(float elapsedTime);

private:
    void OnViewModeChanged(Player::ViewMode mode);
    bool IsCameraInBand() const;

    Player::MotherShip& _motherShip;
    Session::SessionData& _session;
    Services::Messenger& _messenger;

    Player::ViewMode _viewMode = Player::ViewMode::StarMap;
    std::array<float, 3> _zooms{}; // by view mode
    float _cameraZoom = 1;
    Common::Subscription _viewModeChanged;
};

} // namespace Galaxy
