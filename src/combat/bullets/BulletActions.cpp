/*
 * Builds the actions that a bullet runs on its conditions. Some only wrap a function and a fixed
 * answer; carried effects and sounds have classes of their own, because they keep an effect or a
 * voice between runs and let go of it when the bullet's actions are destroyed.
 */
#include "combat/bullets/BulletActions.h"

#include "combat/bullets/Bullet.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"

namespace Combat {
namespace {

template <class Act> class SimpleAction final : public BulletAction {
public:
    SimpleAction(Act act, CollisionEffect answer) : _act(std::move(act)), _answer(answer) {}

    CollisionEffect Invoke(Bullet& bullet) override {
        _act(bullet);
        return _answer;
    }

private:
    Act _act;
    const CollisionEffect _answer;
};

template <class Act> std::unique_ptr<BulletAction> MakeAction(Act act, CollisionEffect answer = CollisionEffect::None) {
    return std::make_unique<SimpleAction<Act>>(std::move(act), answer);
}

class CarriedEffect final : public BulletAction {
public:
    CarriedEffect(const EffectRecipe& recipe, bool endsWithBullet) : _recipe(recipe), _endsWithBullet(endsWithBullet) {}

    // Runs when the bullet drops its actions on disposal. An action that never ran has no effect
    // to end.
    ~CarriedEffect() override {
        if (!_effect) return;
        if (_endsWithBullet)
            _effect->Dispose();
        else
            _effect->Detach();
    }

    CollisionEffect Invoke(Bullet& bullet) override {
        // A living effect is run again rather than doubled; a finished one is replaced.
        if (!_effect || !_effect->IsAlive()) _effect = _recipe.Create(&bullet.Body());
        // An attached effect gets only what is left: on a bullet of 10 seconds that has lived 3,
        // it runs for 7.
        _effect->Run(_endsWithBullet ? bullet.Lifetime().Left() : _recipe.Lifetime);
        return CollisionEffect::None;
    }

private:
    const EffectRecipe _recipe;
    const bool _endsWithBullet;
    SharedEffect _effect;
};

class Sound final : public BulletAction {
public:
    Sound(const Sounds& sounds, const Bullet& bullet, Common::AudioClipId clip)
        : _voice(sounds, &bullet.Body()),
          _clip(std::move(clip)) {}

    CollisionEffect Invoke(Bullet&) override {
        _voice.Play(_clip);
        return CollisionEffect::None;
    }

private:
    Voice _voice;
    const Common::AudioClipId _clip;
};

} // namespace

std::unique_ptr<BulletAction> AttachEffectAction(const EffectRecipe& recipe) {
    return std::make_unique<CarriedEffect>(recipe, true);
}

std::unique_ptr<BulletAction> PlayEffectAction(const EffectRecipe& recipe) {
    return std::make_unique<CarriedEffect>(recipe, false);
}

std::unique_ptr<BulletAction> SpawnEffectAction(const EffectRecipe& recipe) {
    // The recipe is copied into the action, so the caller's may go. The effect takes the bullet's
    // position and rotation once and doesn't follow it.
    return MakeAction([recipe](Bullet& bullet) {
        const auto effect = recipe.Create();
        effect->Position = bullet.Body().WorldPosition();
        effect->Rotation = bullet.Body().WorldRotation();
        effect->Run(recipe.Lifetime);
    });
}

std::unique_ptr<BulletAction> PlaySoundAction(const Sounds& sounds, const Bullet& bullet, Common::AudioClipId clip) {
    return std::make_unique<Sound>(sounds, bullet, std::move(clip));
}

std::unique_ptr<BulletAction> DetonateAction() {
    // The answer alone makes an expiring bullet detonate. On a collision it destroys the bullet,
    // which detonates if its options say so.
    return MakeAction([](Bullet&) {}, CollisionEffect::Destroy);
}

std::unique_ptr<BulletAction> CreateAreaAction(std::function<void(Bullet&)> create) {
    return MakeAction(std::move(create));
}

} // namespace Combat
