#include "main/random/Shortcuts.h"

#include "combat/motion/Body.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/All.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "world/battle/CombatManager.h"
#include "world/battle/model/CombatModel.h"
#include "world/exploration/ExplorationSceneManager.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/MapSignals.h"
#include "world/starmap/system/StarSystem.h"

using namespace GameDatabase;
using Game::StateType;

namespace {

void GiveShips(TestPlayer& player, Common::Random& random) {
    const auto& database = player.Get<Database>();
    auto& fleet = player.Get<Player::PlayerFleet>();
    Common::RandomUniqueElements(database.All<ShipBuild>(), 25, random, [&](const ShipBuild* build) {
        if (!build->AvailableForPlayer || build->Ship->ShipType != ShipType::Common) return;
        const auto ship = std::make_shared<Constructor::CommonShip>(*build, database);
        ship->SetExperience(Constructor::Experience::FromLevel(random.Next(60)));
        fleet.Ships.Add(ship);
    });
}

void FillHold(TestPlayer& player, Common::Random& random) {
    const auto& database = player.Get<Database>();
    auto& hold = player.Get<Player::PlayerInventory>();
    Constructor::ComponentInfo::CreateRandom(database.All<Component>(), 150, 100, random,
                                             Constructor::ComponentQuality::P3,
                                             [&](const auto& part) { hold.Components.Add(part, random.Range(1, 9)); });
    for (const auto* satellite : database.All<Satellite>()) hold.Satellites.Add(satellite, 2);
}

// It takes neighbours of what is learnt, as the skill screen would allow.
void LearnSkills(TestPlayer& player, Common::Random& random) {
    auto& skills = player.Get<Player::PlayerSkills>();
    const auto& graph = player.Get<Player::Skills>();
    skills.SetExperience(Player::Experience::FromLevel(100));
    constexpr int Tries = 5000, PointsToLeave = 20;
    std::vector known = {Player::Skills::RootId};
    for (int i = 0; i < Tries && skills.AvailablePoints() > PointsToLeave; ++i) {
        const int from = Common::RandomElement(known, random);
        const int next = Common::RandomElement(graph[from].Neighbours, random);
        if (skills.TryAdd(next)) known.push_back(next);
    }
}

bool IsFreeToTravel(TestPlayer& player) {
    if (StateOf(player) != StateType::StarMap || player.Get<Quests::QuestManager>().IsBusy()) return false;
    const auto* menu = player.Get<Gui::GuiManager>().FindWindow("GameMenu");
    return menu && menu->IsVisible() && menu->IsEnabled();
}

} // namespace

void GrowRich(TestPlayer& player, Common::Random& random) {
    GiveShips(player, random);
    FillHold(player, random);
    LearnSkills(player, random);
    for (const auto* faction : player.Get<Database>().FactionsWithEmpty())
        player.Get<Player::Research>().AddResearchPoints(*faction, 200);

    auto& resources = player.Get<Player::PlayerResources>();
    resources.SetMoney(50'000'000);
    resources.SetStars(5000);
    resources.SetTokens(500);
    resources.SetSnowflakes(500);
    resources.SetFuel(1000);
}

void VisitDistantStar(TestPlayer& player, Common::Random& random) {
    constexpr int Stars = 20'000, Tries = 2000;
    if (!IsFreeToTravel(player)) return;

    using enum Galaxy::StarObjectType;
    constexpr Galaxy::StarObjectType Types[] = {StarBase,  StarBase,    StarBase, Survival, Boss,  Wormhole, Arena,
                                                Challenge, BlackMarket, Ruins,    Military, Event, Xmas,     Hive};
    const auto type = Common::RandomElement(Types, random);
    for (int i = 0; i < Tries; ++i) {
        const auto star = player.Get<Galaxy::StarMap>().GetStarById(random.Next(Stars));
        if (!star.Objects().Contain(type)) continue;
        auto& session = player.Get<Session::SessionData>();
        if (type == StarBase) session->Quests.SetFactionRelations(star.Id(), random.Range(-20, 150));
        session->StarMap.SetEnemy(star.Id(), Session::Occupant::Empty);
        player.Get<Player::MotherShip>().SetPosition(star.Id());
        player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarSystem);
        if (IsFreeToTravel(player))
            player.Get<Services::MessengerContext>().Broadcast<Services::EventType::ArrivedToObject>(type);
        return;
    }
}

void FollowQuest(TestPlayer& player, Common::Random& random) {
    const auto quest = Common::RandomElement(player.Get<Quests::QuestManager>().Quests(), random);
    if (!quest || quest->Beacons().empty() || !IsFreeToTravel(player)) return;
    player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
    player.Get<Player::MotherShip>().SetPosition(Common::RandomElement(quest->Beacons(), random));
}

void VisitPlanet(TestPlayer& player, Common::Random& random) {
    if (!IsFreeToTravel(player)) return;
    player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarSystem);
    auto& map = *player.Get<Services::SceneManager>().Find(Services::GameScene::StarMap);
    const auto& planets = map.Get<Galaxy::StarSystem>().Objects().Planets();
    if (planets.empty()) return;
    const int index = planets[std::size_t(random.Next(int(planets.size())))].Index;
    player.Get<Services::MessengerContext>().Broadcast<Services::EventType::ArrivedToPlanet>(index);
}

void ChangeFuel(TestPlayer& player, Common::Random& random) {
    player.Get<Player::PlayerResources>().SetFuel(random.Percentage(25) ? 0 : 1000);
}

void SinkEnemyFleet(TestPlayer& player, Common::Random&) {
    auto* battle = player.Get<Services::SceneManager>().Find(Services::GameScene::Combat);
    if (!battle || battle->Get<Game::CombatManager>().IsOver()) return;
    battle->Get<Game::CombatModel>().EnemyFleet.DestroyAllShips();
}

void ApproachObjective(TestPlayer& player, Common::Random& random) {
    auto* planet = player.Get<Services::SceneManager>().Find(Services::GameScene::Exploration);
    if (!planet) return;
    const auto& objectives = planet->Get<Galaxy::ExplorationSceneManager>().PendingObjectives();
    const auto* ship = planet->Get<Combat::Scene>().PlayerShip();
    if (objectives.empty() || !Combat::IsActive(ship)) return;
    const auto& objective = *std::next(objectives.begin(), random.Next(int(objectives.size())))->second;
    ship->Body().Move(objective.Body().WorldPosition());
}

std::vector<Galaxy::Star> StarsAround(TestPlayer& player, float reach) {
    const auto center = player.Get<Player::MotherShip>().CurrentStar().Position();
    const Common::Vector2 corner = {reach, reach};
    return player.Get<Galaxy::StarMap>().GetVisibleStars(center - corner, center + corner);
}
