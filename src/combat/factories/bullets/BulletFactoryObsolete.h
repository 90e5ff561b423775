#pragma once

#include "combat/bullets/BulletAction.h"
#include "combat/collision/Collision.h"
#include "combat/factories/bullets/BulletFamily.h"
#include "combat/units/UnitType.h"
#include "combat/weapons/BulletSource.h"
#include "combat/weapons/BulletStatsObsolete.h"

#include <memory>

namespace Combat {

class MotionController;
struct BodyOptions;
struct ObjectTemplate;

// Turns ammunition of the older form into bullets. How they fly and what they do follows from its class.
class BulletFactoryObsolete final : public BulletSource {
public:
    BulletFactoryObsolete(GameDatabase::AmmunitionObsoleteStats ammunition, std::shared_ptr<BulletFamily> family,
                          int nestingLevel = 0);

    BulletStatsObsolete& Stats() override { return _stats; }
    std::shared_ptr<Bullet> Create(const Launcher& launcher, const Shot& shot) override;

private:
    Common::Color ChooseColor() const;
    BodyOptions ConfigureBody(const Launcher& launcher, const Shot& shot, float speed) const;
    std::shared_ptr<Bullet> CreateUnit(const Launcher& launcher, const Shot& shot, float speed, Common::Color color,
                                       std::shared_ptr<void> slot) const;
    void AddCollider(Bullet& bullet) const;
    CollisionBehaviour CreateCollisionBehaviour(Bullet& bullet, UnitSide side) const;
    CollisionAction CreateDamageAction(const Bullet& bullet, UnitSide side) const;
    std::unique_ptr<MotionController> CreateController(Bullet& bullet, const Shot& shot, float speed) const;
    void AddSounds(Bullet& bullet, BulletCondition detonation) const;
    void AddAreas(Bullet& bullet, BulletCondition detonation) const;
    void AddPayload(Bullet& bullet, BulletCondition detonation) const;
    void ApplyRecoil(const Bullet& bullet, const Launcher& launcher) const;

    const std::shared_ptr<BulletFamily> _family;
    const int _nestingLevel;
    BulletStatsObsolete _stats;
    const GameDatabase::AmmunitionObsoleteStats& _record = _stats.Record;
    const GameDatabase::AmmunitionClassObsolete _class = _record.AmmunitionClass;
    const ObjectTemplate& _template;
    std::shared_ptr<const GameDatabase::PrefabId> _hitEffect; // It is shared, because bullets outlive their factory.
};

} // namespace Combat
