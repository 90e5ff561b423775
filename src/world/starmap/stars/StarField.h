#pragma once

#include "world/player/MotherShip.h"
#include "world/starmap/camera/MapView.h"
#include "world/starmap/stars/GalaxyOverview.h"
#include "world/starmap/stars/StarLook.h"
#include "world/starmap/stars/StarView.h"

#include <map>
#include <optional>
#include <vector>

namespace Galaxy {

// The stars that are in view. A star gets its view when the camera comes near and loses it when the camera has left, so
// the cost of a frame depends neither on the distance from home nor on how much the player has explored.
class StarField : public Engine::Service {
public:
    explicit StarField(Engine::Context& context);
    void Initialize() override { _shared.LoadPictures(); }

    const StarView* Find(int starId) const;
    // The nearest star within the radius, other than the one where the player is.
    std::optional<int> Pick(Common::Vector2 point, float radius) const;
    const GalaxyOverview& Overview() const { return _overview; }

    // These rebuild views whose stars have changed.
    void UpdateStar(int starId);
    void UpdateAllStars();

    // `mode` decides which stars are worth showing.
    void Update(const MapView& view, Player::ViewMode mode, float finalZoom, float elapsedTime);
    void PaintLight(Engine::Canvas& canvas, const MapView& view) const;
    void PaintMarks(Engine::Canvas& canvas, const MapView& view, Common::Vector2 ship) const;

private:
    void UpdateVisibleStars(const Common::Rect& area, Player::ViewMode mode);
    std::vector<Star> StarsIn(const Common::Rect& area, Player::ViewMode mode) const;
    void FadeStars(float elapsedTime);
    void UpdateReach();
    bool IsInReach(int starId) const;
    void ForEachInView(const MapView& view, const auto& visit) const;

    const Player::MotherShip& _motherShip;
    const StarMap& _map;
    StarView::Surroundings _shared;

    std::map<int, StarView> _stars;
    std::vector<StarView> _leaving;    // They fade out after a change of mode.
    std::optional<Common::Rect> _area; // what `_stars` covers, in steps between stars; none if it is out of date
    std::optional<Player::ViewMode> _mode;
    StarLook _look;
    GalaxyOverview _overview{_motherShip, _map, _shared};
    bool _isFading = false;
    float _flightRange = 0; // for which the stars know whether they are in reach
    double _time = 0;
};

} // namespace Galaxy
