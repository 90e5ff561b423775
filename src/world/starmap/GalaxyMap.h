#pragma once

#include "world/player/MotherShip.h"
#include "world/starmap/camera/MapView.h"

#include <optional>
#include <vector>

namespace Engine {
class NativeWindow;
class Time;
} // namespace Engine
namespace Game {
struct StartTravelSignal;
}
namespace Gui {
class GuiManager;
}
namespace Quests {
class QuestManager;
}

namespace Galaxy {

class MapBackground;
class MapNavigator;
class MapScaler;
class PlayerShipObject;
class ShipRange;
class StarField;
class StarSystem;

// Lists the map and its parts for the star map's scene.
void AddGalaxyMap(Engine::Context& scene);

// The world behind the windows of the star map, from the whole galaxy down to one star system. It keeps its parts in
// step with the game, draws them, and turns a tap on a star into a request to travel.
class GalaxyMap : public Engine::Service {
public:
    explicit GalaxyMap(Engine::Context& context);
    void Initialize() override;

    MapView View() const;

    // From the view's centre to stars that are out of sight, in steps between stars: the way home, and the ways to the
    // nearest stars of quests. A star system shows none.
    std::optional<Common::Vector2> WayHome() const;
    std::vector<Common::Vector2> WaysToQuests() const;

    void PointAt(std::optional<Common::Vector2> point); // the mouse, in world units
    bool OnClick(Common::Vector2 point); // The point is in world units. It says whether anything lies there.

    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    void OnPlayerPositionChanged(int starId);
    void OnViewModeChanged(Player::ViewMode mode);
    void OnStarContentChanged(int starId);
    void ShowWholeSystem();
    void OnShipMoved(Common::Vector2 position);
    std::optional<Common::Vector2> WayTo(int starId) const;
    void Focus(int starId); // A negative id is the player's star.
    void UpdateParts(float elapsedTime);

    const Player::MotherShip& _motherShip;
    const StarMap& _starMap;
    const Quests::QuestManager& _quests;
    const Engine::NativeWindow& _window;
    const Engine::Time& _time;
    Services::Messenger& _messenger;
    Gui::GuiManager& _windows;
    Game::StartTravelSignal& _startTravel;

    MapNavigator& _navigator;
    MapScaler& _scaler;
    MapBackground& _background;
    StarField& _stars;
    StarSystem& _system;
    PlayerShipObject& _ship;
    ShipRange& _range;
    Common::Subscriptions _subscriptions;
};

} // namespace Galaxy
