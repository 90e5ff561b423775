#include "world/encounters/StarBase.h"

#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/loot/LootGenerator.h"

#include <stdexcept>

namespace Galaxy {
namespace {

constexpr int RelationsAtWar = -100;

} // namespace

bool StarBase::IsExists() const {
    return Star().HasStarBase();
}

Fleet StarBase::CreateFleet() const {
    return Fleets::Capital(Star().Region(), _world->Database);
}

std::shared_ptr<Game::CombatModel> StarBase::CreateCombatModel() const {
    const auto& region = Star().Region();
    if (region.IsCaptured()) return nullptr;

    return _world->Builder.Build({.PlayerFleet = _world->PlayerFleet(),
                                  .EnemyFleet = CreateFleet(),
                                  .Rules = _world->Settings().StarbaseCombatRules,
                                  .StarLevel = region.HomeStarLevel(),
                                  .SpecialRewards = _world->Loot.GetStarBaseSpecialReward(region)});
}

void StarBase::Attack() const {
    if (!IsExists()) throw std::logic_error("The star has no base");

    if (_world->Settings().CaptureStarbaseQuest)
        return _world->QuestEvents.Fire({Quests::QuestEventType::StarbaseAttacked, _starId});

    auto model = CreateCombatModel();
    if (!model) return Common::Trace::Log("The star base is captured already");

    _world->Session->Quests.SetFactionRelations(_starId, RelationsAtWar);
    _world->StartBattle(std::move(model), [*this] {
        Star().Region().SetCaptured(true);
        NotifyChanged();
    });
}

} // namespace Galaxy
