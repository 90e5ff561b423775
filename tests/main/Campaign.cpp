#include "main/Campaign.h"

#include "database/Database.h"
#include "database/records/Quests.h"
#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/CombatManager.h"
#include "world/battle/model/CombatModel.h"
#include "world/player/MotherShip.h"

#include <gtest/gtest.h>

using Game::StateType;

namespace {

// The quests that come unasked become stories, which are told only once, and count as done. Some are under way
// already, so the game is loaded again.
void SkipStory(TestPlayer& player) {
    using enum GameDatabase::StartCondition;
    auto& session = player.Get<Session::SessionData>();
    const auto& database = player.Get<GameDatabase::Database>();
    const auto* christmas = database.Settings<GameDatabase::SpecialEventSettings>().XmasQuest;
    for (const auto* quest : database.All<GameDatabase::QuestModel>()) {
        const auto start = quest->StartCondition;
        const bool comesUnasked =
            start == NewStarExplored || start == ArrivedAtStar || start == Daily || quest == christmas;
        if (!comesUnasked && !session->Quests.IsQuestActive(quest->Id.Value)) continue;
        const_cast<GameDatabase::QuestModel*>(quest)->QuestType = GameDatabase::QuestType::Storyline;
        session->Quests.SetQuestCompleted(quest->Id.Value, 0, true, 0);
    }
    ASSERT_TRUE(session.TryDeserialize(session.Identity(), session.Serialize()));
}

} // namespace

void StartCampaign(TestPlayer& player) {
    player.Start();
    SkipStory(player);
    player.Click("StartGame");
    WaitFor(player, StateType::StarMap);
}

void JumpTo(TestPlayer& player, int starId) {
    player.Get<Session::SessionData>()->StarMap.SetEnemy(starId, Session::Occupant::Empty);
    player.Get<Player::MotherShip>().SetPosition(starId);
    player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarSystem);
    player.Wait(1);
}

StateType StateOf(TestPlayer& player) {
    return player.Get<Game::StateMachine>().ActiveState();
}

void WaitFor(TestPlayer& player, StateType state) {
    for (int frame = 0; frame < 1800 && StateOf(player) != state; ++frame) player.Frames(1);
    EXPECT_EQ(ToString(StateOf(player)), ToString(state));
    player.Frames(2); // The state's scene is built between frames.
}

void WinBattle(TestPlayer& player) {
    WaitFor(player, StateType::Combat);
    auto& battle = *player.Get<Services::SceneManager>().Find(Services::GameScene::Combat);
    battle.Get<Game::CombatModel>().EnemyFleet.DestroyAllShips();
    battle.Get<Game::CombatManager>().Exit();
    player.Wait(1);
    if (StateOf(player) == StateType::CombatReward) player.Click("CloseReward");
}
