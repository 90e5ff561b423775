#pragma once

#include "session/SessionData.h"
#include "support/BuiltInContent.h"

// A session with a game that has just begun.
struct TestSession {
    static constexpr std::int64_t Hour = 36'000'000'000;

    Engine::Context Context;
    Session::SessionData& Session =
        (Context.Refer(Content()), ::Session::AddSession(Context), Context.Get<Session::SessionData>());

    TestSession() { Session.CreateNewGame(""); }
    Session::SessionContent* operator->() const { return Session.operator->(); }

    // Moves the game's start into the past.
    void BeganHoursAgo(double hours) {
        Session->Game.SetGameStartTime(Engine::Time::UtcTicks() - static_cast<std::int64_t>(hours * Hour));
    }
};

// Does something of everything that a saved game can hold. Neighbouring values differ, so that their order shows.
inline void Play(TestSession& session) {
    session.BeganHoursAgo(10.5);
    session->Game.Counter();
    session->Game.SetTotalPlayTime(123456789);
    session->Game.StartSupplyShip();
    session->StarMap.SetPlayerPosition(9);
    session->StarMap.SetMapScaleFactor(1.5f);
    session->StarMap.SetStarScaleFactor(3);
    session->StarMap.SetEnemy(9, Session::Occupant::Passive);
    session->StarMap.SetEnemy(0, Session::Occupant::Empty);
    session->StarMap.SetEnemy(10, Session::Occupant::Aggressive);
    session->StarMap.SetPlanetData(9, 2, 0xFFFFFFFF);
    session->StarMap.SetBookmark(9, "Дом");
    session->Inventory.Components.Add({.Id = 7, .Quality = 3, .Modification = 200, .UpgradeLevel = 2}, 5);
    session->Inventory.Satellites.Add(3, 1);
    const Session::Model::ShipComponentInfo component{.Id = 5,
                                                      .Quality = 2,
                                                      .Modification = 30,
                                                      .UpgradeLevel = 4,
                                                      .X = -1,
                                                      .Y = 200,
                                                      .BarrelId = 6,
                                                      .KeyBinding = -2,
                                                      .Behaviour = 3,
                                                      .Locked = true};
    const Session::Model::SatelliteInfo satellite{.Id = 4, .Components = {component}};
    session->Fleet.Ships().Add({.Id = 12,
                                .Name = "Gnat",
                                .ColorScheme = 0xFFFFFF,
                                .Experience = 900,
                                .Components = {component, component},
                                .LayoutModifications = {1, 2, 255},
                                .Modifications = {-1, std::int64_t(3) << 32},
                                .Satellite1 = satellite});
    session->Fleet.Hangar().Add({.Index = 2, .ShipId = 0});
    session->ShipPresets.Presets().Add({.Id = 12, .Name = "Fast", .Components = {component}, .Satellite2 = satellite});
    session->Shop.SetPurchase(9, "fuel", 3);
    session->Events.Complete(9);
    session->Bosses.SetCompleted(30);
    session->Regions.SetRegionFactionId(2, 6);
    session->Regions.SetRegionCaptured(2, true);
    session->Regions.SetStarbaseDefensePower(3, 4000000000);
    session->Pvp.FightsFromTimerStart = 1;
    session->Pvp.LastFightTime = 22;
    session->Pvp.TimerStartTime = 33;
    session->Wormholes.SetTarget(4, 8);
    session->Achievements.UnlockAchievement(8);
    session->CommonObjects.SetIntValue(9, -5);
    session->CommonObjects.SetUseTime(9, INT64_MIN);
    session->Research.AddTechnology(4);
    session->Research.SetResearchPoints(6, 70);
    session->Statistics.UnlockShip(12);
    session->Statistics.DefeatedEnemies = 44;
    session->Resources.SetMoney(5'000'000'000);
    session->Resources.SetStars(6);
    session->Resources.SetFuel(70);
    session->Resources.SetTokens(8);
    session->Resources.Resources().Add(2, 20);
    session->Upgrades.SetPlayerExperience(5000);
    session->Upgrades.AddSkill(11);
    session->Social.FirstDailyRewardDate = 699990;
    session->Social.LastDailyRewardDate = 700000;
    session->Quests.SetQuestProgress(1, 9, 555, 3, 77);
    session->Quests.SetQuestCompleted(1, 8, true, 88);
    session->Quests.SetFactionRelations(6, 15);
    session->Quests.SetCharacterRelations(2, -40);
}
