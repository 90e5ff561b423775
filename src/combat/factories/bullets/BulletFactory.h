#pragma once

#include "combat/factories/bullets/BulletFamily.h"
#include "combat/weapons/BulletSource.h"
#include "combat/weapons/BulletStats.h"

#include <map>
#include <memory>

namespace GameDatabase {
struct BulletTrigger_SpawnBullet;
}

namespace Combat {

class MotionController;
struct BodyOptions;
struct ObjectTemplate;

// Turns one record of ammunition into bullets. What they spawn comes from child factories, one nesting level deeper.
class BulletFactory final : public BulletSource {
public:
    BulletFactory(const GameDatabase::Ammunition& ammunition, const Constructor::WeaponStatModifier& modifier,
                  std::shared_ptr<BulletFamily> family, int nestingLevel = 0);

    BulletStats& Stats() override { return _stats; }
    std::shared_ptr<Bullet> Create(const Launcher& launcher, const Shot& shot) override;

    const GameDatabase::Ammunition& Ammunition() const { return _ammunition; }
    const BulletFamily& Family() const { return *_family; }
    const std::shared_ptr<BulletFamily>& SharedFamily() const { return _family; }
    // A child takes over the charge once, when it is first asked for. There is none beyond the record's nesting limit.
    std::shared_ptr<BulletFactory> FindChild(const GameDatabase::BulletTrigger_SpawnBullet& spawn);

private:
    GameDatabase::BulletShape Shape() const;
    BodyOptions ConfigureBody(const Launcher& launcher, const Shot& shot, float speed) const;
    std::shared_ptr<Bullet> CreateUnit(const BodyOptions& body, std::shared_ptr<void> slot) const;
    void Equip(Bullet& bullet, const Launcher& launcher, const Shot& shot, float speed);
    std::unique_ptr<MotionController> CreateController(Bullet& bullet, const Launcher& launcher, const Shot& shot,
                                                       float speed) const;

    const GameDatabase::Ammunition& _ammunition;
    const std::shared_ptr<BulletFamily> _family;
    const int _nestingLevel;
    BulletStats _stats;
    const ObjectTemplate* _template; // none when the bullets can't be made
    std::map<const GameDatabase::BulletTrigger_SpawnBullet*, std::shared_ptr<BulletFactory>> _children;
};

} // namespace Combat
