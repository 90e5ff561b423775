#pragma once

#include "combat/effects/Effect.h"
#include "database/records/Forward.h"
#include "engine/Context.h"
#include "engine/graphics/Sprite.h"

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace GameDatabase {
struct PrefabId;
}

namespace Combat {

class Artwork;

// How an effect is set off and left to itself.
struct EffectOptions {
    Vector2 Position;
    float Rotation = 0;
    float Size = 1;
    Common::Color Color;
    float Lifetime = 1;
    Vector2 Velocity;
    float AngularVelocity = 0;
};

// Makes the effects of a battle, and updates and draws them for as long as they live.
//
//     effects.Show("FlashAdditive", {.Position = place, .Size = 4, .Color = color, .Lifetime = 0.5f});
//
// An unknown name is logged once and gives an effect that is not alive, so callers need no checks.
class EffectFactory : public Engine::Service {
public:
    explicit EffectFactory(Engine::Context& scene);

    SharedEffect CreateEffect(std::string_view name, const Body* parent = nullptr);
    // For what takes its shape from a hull's picture: "Wreck", "Shadow" and "MainShield".
    SharedEffect CreateEffect(std::string_view name, const Engine::Sprite& sprite, const Body* parent = nullptr);
    SharedEffect CreateEffect(const GameDatabase::PrefabId& id, const Body* parent = nullptr);
    SharedEffect CreateEffect(const GameDatabase::VisualEffect& record, const Body* parent = nullptr);
    // From the record if there is one, else from the id. This one alone gives null, when neither is set.
    SharedEffect CreateEffect(const GameDatabase::VisualEffect* record, const GameDatabase::PrefabId& id,
                              const Body* parent = nullptr);

    // These make an effect without a parent and run it.
    void Show(std::string_view name, const EffectOptions& options);
    void Show(const GameDatabase::VisualEffect& record, const EffectOptions& options);

    SharedEffect CreateTextEffect(std::string message, const Body* parent = nullptr);
    // A negative number has a minus before it.
    SharedEffect CreateDamageTextEffect(float damage, Common::Color color, Vector2 position, Vector2 velocity,
                                        const Body* parent = nullptr); // It runs already.
    void CreateDisturbance(Vector2 position, float power);             // shakes the camera, the less the farther away

    std::size_t Count() const { return _effects.size(); }

    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    SharedEffect Add(SharedEffect effect, const Body* parent);
    SharedEffect ReportMissing(const std::string& path);

    Scene& _scene;
    Artwork& _artwork;
    std::vector<SharedEffect> _effects;
    std::set<std::string> _missing; // These have been logged.
};

// Gives the effect the pose, size and colour of the options, and runs it.
void Run(Effect& effect, const EffectOptions& options);

} // namespace Combat
