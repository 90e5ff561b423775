#pragma once

#include "combat/Forward.h"
#include "common/values/ResourceIds.h"
#include "engine/Context.h"

#include <map>
#include <memory>
#include <optional>

namespace Services {
class SoundPlayer;
struct SoundPlace;
} // namespace Services

namespace Combat {

inline const Common::AudioClipId HullHitSound("hit_hull");
inline const Common::AudioClipId ShieldHitSound("hit_shield");
inline const Common::AudioClipId ShieldLostSound("shield_lost");
inline const Common::AudioClipId LowArmorSound("low_armor");

// The sounds of a battle. They are heard from where they happen. An empty clip is silent.
class Sounds : public Engine::Service {
public:
    explicit Sounds(Engine::Context& scene);

    // It plays once, even if the clip is a loop, because nobody could stop it.
    void Play(const Common::AudioClipId& clip, Vector2 position);
    // This has no place, and is heard above the din of the battle. The same news comes at most once in two seconds.
    void Announce(const Common::AudioClipId& clip);

    void Tick(float elapsedTime) override;

private:
    friend class Voice;
    using Loops = std::map<int, const Body*>; // The sound's id, and where it comes from.

    Services::SoundPlace PlaceOf(Vector2 position) const;

    Services::SoundPlayer& _player;
    const Scene& _scene;
    const std::shared_ptr<Loops> _loops = std::make_shared<Loops>();
};

// One sound at a time from one owner: a new one replaces the last. It follows a body, or it is a warning without a
// place. A loop ends with its voice, and other sounds play out. A voice may outlive the battle's services.
class Voice {
public:
    explicit Voice(const Sounds& sounds, const Body* source = nullptr);
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;
    ~Voice();

    void Play(const Common::AudioClipId& clip);
    void Stop();
    bool IsLooping() const { return _isLooping; }

private:
    const Sounds& _sounds; // to be used by `Play` alone
    Services::SoundPlayer& _player;
    const std::shared_ptr<Sounds::Loops> _loops;
    const Body* _source;
    const int _id;
    bool _isLooping = false;
};

} // namespace Combat
