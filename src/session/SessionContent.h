#pragma once

#include "session/content/BossData.h"
#include "session/content/EventData.h"
#include "session/content/FleetData.h"
#include "session/content/GameData.h"
#include "session/content/QuestData.h"
#include "session/content/RegionData.h"
#include "session/content/ResearchData.h"
#include "session/content/ResourcesData.h"
#include "session/content/ShipPresetsData.h"
#include "session/content/ShopData.h"
#include "session/content/StarMapData.h"
#include "session/content/UpgradesData.h"
#include "session/content/WormholeData.h"
#include "session/PastTimes.h"

namespace Session {

// All that the game remembers of one player's progress. Where there is nothing to decide, it is the stored data itself.
class SessionContent {
public:
    SessionContent(std::unique_ptr<Model::SaveGameData> model, const ContentSignals& signals)
        : _model(std::move(model)),
          StarMap(*_model, signals),
          Resources(*_model, signals),
          Upgrades(*_model, signals) {}

    const Model::SaveGameData& Data() const { return *_model; }
    void EndFutureTimes(std::int64_t now) { Session::EndFutureTimes(*_model, now); }

private:
    std::unique_ptr<Model::SaveGameData> _model;

public:
    GameData Game{*_model};
    StarMapData StarMap;
    Model::Inventory& Inventory = _model->Inventory;
    FleetData Fleet{*_model};
    ShopData Shop{*_model};
    EventData Events{*_model};
    BossData Bosses{*_model};
    RegionData Regions{*_model};
    Model::PvpData& Pvp = _model->Pvp;
    WormholeData Wormholes{*_model};
    Model::Achievements& Achievements = _model->Achievements;
    Model::CommonObjectData& CommonObjects = _model->CommonObjects;
    ResearchData Research{*_model};
    Model::Statistics& Statistics = _model->Statistics;
    ResourcesData Resources;
    UpgradesData Upgrades;
    Model::SocialData& Social = _model->Social;
    QuestData Quests{*_model};
    ShipPresetsData ShipPresets{*_model};
};

} // namespace Session
