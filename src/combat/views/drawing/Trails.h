#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"
#include "engine/graphics/Sprite.h"

#include <memory>
#include <vector>

namespace Services {
class GameSettings;
class ResourceLocator;
} // namespace Services

namespace Combat {

// A fading band along the way that something has flown.
struct Trail {
    struct Point {
        Vector2 Position;
        float Age = 0;
        Common::Color Color;
    };

    float StartWidth = 1;
    float EndWidth = 1;
    float Duration = 1;
    std::vector<Point> Points; // the oldest first
};

// Ages and draws all trails of a battle. A trail that its emitter has let go of stays until it has faded.
class Trails : public Engine::Service {
public:
    explicit Trails(Engine::Context& scene);
    void Initialize() override;

    std::shared_ptr<Trail> Create(); // At the lowest quality there are no trails, and it gives null.
    std::size_t Count() const { return _trails.size(); }

    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    const Scene& _scene;
    Services::ResourceLocator& _resources;
    const Services::GameSettings& _settings;
    Engine::Sprite _picture;
    bool _savesPower = false;
    std::vector<std::shared_ptr<Trail>> _trails;
};

// Lays a trail behind something for as long as that has life.
class TrailEmitter {
public:
    struct Options {
        float Duration = 1;
        float EndWidthFactor = 1;
        float LongestJump = 1; // A longer way within one frame is a teleport, which clears the trail.
        bool IsBroken = false; // a row of dashes
    };

    TrailEmitter(Trails& trails, const Options& options) : _trails(trails), _options(options) {}

    void Update(Vector2 position, float width, Common::Color color, float life, float elapsedTime);

private:
    void Extend(Vector2 position, Common::Color color);

    Trails& _trails;
    Options _options;
    std::shared_ptr<Trail> _trail;
    float _idleTime = 0;
    bool _isInGap = false;
};

} // namespace Combat
