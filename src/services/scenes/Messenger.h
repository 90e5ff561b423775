#pragma once

#include "common/Signal.h"
#include "engine/Service.h"
#include "services/scenes/GameScene.h"
#include "services/scenes/SceneManager.h"

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Services {

// What scenes tell each other.
enum class EventType {
    SessionCreated = 0,
    DatabaseLoaded = 1,
    ConstructorShipChanged = 2,
    GameSettingsChanged = 3,
    WindowOpened = 4,
    WindowClosed = 5,
    EscapeKeyPressed = 6,
    AccountStatusChanged = 7,
    CloudDataLoaded = 8,
    CloudGamesReceived = 9,
    CloudStorageStatusChanged = 10,
    MultiplayerStatusChanged = 11,
    EnemyFleetLoaded = 12,
    ArenaEnemyFound = 13,
    AchievementUnlocked = 14,
    PlayerPositionChanged = 15,
    FocusedPositionChanged = 16, // negative: no star
    PlayerShipMoved = 17,
    ViewModeChanged = 18,
    StarContentChanged = 19,
    StarMapContentChanged = 20,
    ArrivedToObject = 21,
    ArrivedToPlanet = 22,
    QuestListChanged = 23,
    MoneyValueChanged = 24,
    FuelValueChanged = 25,
    StarsValueChanged = 26,
    TokensValueChanged = 27,
    SpecialResourcesChanged = 28,
    TechResearched = 29,
    TechPointsChanged = 30,
    CraftStarted = 31,
    CraftFinished = 32,
    GuardianDefeated = 33,
    CommonResourcesChanged = 34,
    UpgradeLevelChanged = 35,
    ActiveShipsChanged = 36,
    ShowShipControls = 37,
    PlayerGainedExperience = 38,
    PlayerSkillsChanged = 39,
    PlayerShipCountChanged = 41,
    EnemyShipCountChanged = 42,
    CombatShipCreated = 43,
    CombatShipDestroyed = 44,
    GamePaused = 45,
    PlayerShipDocked = 46,
    PlayerShipUndocked = 47,
    ObjectiveDestroyed = 48,
    AdStatusChanged = 49,
    RewardedVideoCompleted = 50,
    SocialShareCompleted = 51,
    GraphicsQualityChanged = 52,
    Surrender = 53,
    KillAllEnemies = 54,
    LocalizationChanged = 55,
};

template <class... Args> struct Carries {
    using Event = Common::Event<Args...>;
    using Handler = typename Event::Handler;
};

template <EventType type, EventType... others>
concept IsOneOf = ((type == others) || ...);

// What a message carries, settled when the program is built. Who owns a richer type settles its messages beside it:
//     template <> struct Services::Payload<EventType::ViewModeChanged> : Carries<ViewMode> {};
template <EventType type> struct Payload;

template <EventType type>
requires IsOneOf<type, EventType::SessionCreated, EventType::DatabaseLoaded, EventType::EscapeKeyPressed,
                 EventType::CloudDataLoaded, EventType::CloudGamesReceived, EventType::StarMapContentChanged,
                 EventType::QuestListChanged, EventType::SpecialResourcesChanged, EventType::TechResearched,
                 EventType::TechPointsChanged, EventType::GuardianDefeated, EventType::PlayerGainedExperience,
                 EventType::PlayerSkillsChanged, EventType::RewardedVideoCompleted, EventType::SocialShareCompleted,
                 EventType::Surrender, EventType::KillAllEnemies>
struct Payload<type> : Carries<> {
};

template <EventType type>
requires IsOneOf<type, EventType::PlayerPositionChanged, EventType::FocusedPositionChanged,
                 EventType::StarContentChanged, EventType::ArrivedToPlanet, EventType::FuelValueChanged,
                 EventType::TokensValueChanged, EventType::PlayerShipCountChanged, EventType::EnemyShipCountChanged,
                 EventType::PlayerShipDocked, EventType::PlayerShipUndocked, EventType::ObjectiveDestroyed,
                 EventType::GraphicsQualityChanged>
struct Payload<type> : Carries<int> {
};

template <> struct Payload<EventType::PlayerShipMoved> : Carries<int, int, float> {};
template <> struct Payload<EventType::LocalizationChanged> : Carries<std::string> {};

// All handlers of all scenes. A message reaches them scene by scene, each scene's in the order in which they came.
class MessengerContext {
public:
    template <EventType type>
    [[nodiscard]] Common::Subscription AddListener(GameScene scene, typename Payload<type>::Handler handler) {
        using Event = typename Payload<type>::Event;
        auto& event = _events[type][scene];
        if (!event) event = std::make_shared<Event>();
        return static_cast<Event*>(event.get())->Subscribe(std::move(handler));
    }

    // What a handler throws ends the broadcast and reaches the sender.
    template <EventType type, class... Args> void Broadcast(const Args&... args) {
        const auto scenes = _events.find(type);
        if (scenes == _events.end()) return;
        for (const auto& [scene, event] : EventsByScene(scenes->second))
            if (scenes->second.contains(scene)) // An earlier handler may have ended this scene.
                static_cast<typename Payload<type>::Event*>(event.get())->Fire(args...);
    }

    void Cleanup(GameScene scene) {
        for (auto& [type, scenes] : _events) scenes.erase(scene);
    }

private:
    using EventsByScene = std::map<GameScene, std::shared_ptr<void>>; // Each is its payload's `Event`.
    std::map<EventType, EventsByScene> _events;
};

// A scene's own way to the messages. A listener ends with its subscription, or when the scene is about to be unloaded:
//
//     _subscriptions += _messenger.AddListener<EventType::FuelValueChanged>([this](int) { Refresh(); });
class Messenger : public Engine::Service {
public:
    explicit Messenger(Engine::Context& scene);

    template <EventType type> [[nodiscard]] Common::Subscription AddListener(typename Payload<type>::Handler handler) {
        RequireEnabled();
        return _context.AddListener<type>(_scene, std::move(handler));
    }

    template <EventType type, class... Args> void Broadcast(const Args&... args) { _context.Broadcast<type>(args...); }

private:
    void RequireEnabled() const;
    void Cleanup(GameScene scene);

    const GameScene _scene;
    MessengerContext& _context;
    bool _isEnabled = true;
    Common::Subscription _beforeUnload;
};

} // namespace Services
