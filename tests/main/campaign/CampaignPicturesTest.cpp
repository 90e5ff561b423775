#include "database/Database.h"
#include "database/records/All.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "main/looks/Proofreading.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "world/exploration/ExplorationData.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/quests/nodes/AnswerIcon.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/RequirementBuilder.h"
#include "world/quests/UserInteraction.h"
#include "world/starmap/MapSignals.h"

using namespace GameDatabase;
using Galaxy::StarObjectType;
using Player::ViewMode;
using Services::EventType;

namespace {

class CampaignPicturesTest : public InEveryLanguage, protected TestPlayer {
protected:
    explicit CampaignPicturesTest(const Display& display = TallestDisplay) : TestPlayer(display) {
        SetLanguage(GetParam());
        SetDate(2024, 12, 25);
        StartCampaign(*this);
        Get<Player::PlayerResources>().SetMoney(Fortune);
        Get<Player::PlayerResources>().SetStars(12'345);
    }

    void Show(ViewMode mode) {
        Get<Player::MotherShip>().SetViewMode(mode);
        Wait(1);
    }

    void Open(const char* window, const Gui::WindowArgs& args = {}) {
        Get<Gui::GuiManager>().OpenWindow(window, args);
        Wait(0.5f);
    }

    void Visit(StarObjectType type) {
        auto star = Get<Galaxy::StarMap>().GetStarById(1);
        while (!star.Objects().Contain(type)) star = Get<Galaxy::StarMap>().GetStarById(star.Id() + 1);
        Get<Session::SessionData>()->Quests.SetFactionRelations(star.Id(), 90);
        JumpTo(*this, star.Id());
        ExpectWholeTexts(Get<Gui::Interface>().Controls(), "a star system");
        Get<Services::MessengerContext>().Broadcast<EventType::ArrivedToObject>(type);
        Wait(0.5f);
    }
};

TEST_P(CampaignPicturesTest, TheMapAndWhatWaitsAtTheStars) {
    Wait(0.5f);
    Proofread("System");
    Show(ViewMode::GalaxyMap);
    Proofread("Galaxy");
    Show(ViewMode::StarMap);
    Proofread("Map");
    Get<Player::PlayerResources>().SetFuel(0);
    Open("FlightConfirmationDialog", Gui::WindowArgs(60));
    Open("NoFuelBalloon");
    Proofread("NoFuel");
    for (const char* window : {"NoFuelBalloon", "FlightConfirmationDialog"})
        Get<Gui::GuiManager>().FindWindow(window)->Close(Gui::WindowExitCode::Cancel);
    Get<Player::PlayerResources>().SetFuel(100);
    Wait(1);
    Click("ShowIapStore");
    Proofread("IapStore");
    Click("Back");

    using enum StarObjectType;
    const std::pair<StarObjectType, const char*> panels[] = {
        {StarBase, "Faction"},  {Boss, "Boss"},           {Ruins, "Ruins"},       {Xmas, "Xmas"},
        {Survival, "Survival"}, {Challenge, "Challenge"}, {Wormhole, "Wormhole"}, {BlackMarket, "BlackMarket"},
        {Arena, "Arena"}};
    for (const auto& [type, panel] : panels) {
        Visit(type);
        EXPECT_TRUE(Get<Gui::GuiManager>().FindWindow(panel)->IsVisible()) << panel;
        Proofread(panel);
    }
    Click("FindOpponent");
    Proofread("ArenaFight");
    Click("CancelFight");
    Click("Back");

    int star = 1;
    while (Get<Galaxy::Planet::Factory>().CreatePlanets(star).empty()) ++star;
    JumpTo(*this, star);
    Get<Services::MessengerContext>().Broadcast<EventType::ArrivedToPlanet>(0);
    Wait(0.5f);
    Proofread("Planet");
    Click("Explore");
    WaitFor(*this, Game::StateType::Exploration);
    Open("ScanningPanel");
    Open("LootPanel", Gui::WindowArgs(Get<Player::InventoryFactory>().CreateMerchantInventory(7, 40)->Items()));
    Proofread("Exploration");
    Click("Pause");
    Proofread("ExplorationMenu");
}

IN_EVERY_LANGUAGE(CampaignPicturesTest);

class QuestPicturesTest : public CampaignPicturesTest {
protected:
    QuestPicturesTest() : CampaignPicturesTest(LowestDisplay) {}

    // It offers all answers at once, whatever they require.
    Quests::UserInteraction DialogOf(const QuestModel& model, const Node_ShowDialog& node) {
        auto& world = Get<Quests::QuestWorld>();
        const Quests::QuestInfo quest{.Level = 24, .Seed = 3};
        Quests::UserInteraction dialog{.Message = node.Message,
                                       .CharacterName = node.Character ? node.Character->Name : "",
                                       .CharacterAvatar =
                                           node.Character ? node.Character->AvatarIcon : Common::SpriteId(),
                                       .RequiredView = node.RequiredView,
                                       .Loot = world.CreateLoot(node.Loot, quest),
                                       .EnemyData = world.CreateEnemy(node.Enemy, quest)};
        for (const auto& action : node.Actions)
            dialog.Actions.push_back({.Text = action.ButtonText,
                                      .Requirements = Quests::BuildRequirement(action.Requirement, quest, world),
                                      .Severity = Quests::LeadsToBattle(model, action.TargetNode)
                                                      ? Quests::Severity::Danger
                                                      : Quests::Severity::Info,
                                      .Icon = Quests::AnswerIcon(model, action.TargetNode)});
        return dialog;
    }
};

TEST_P(QuestPicturesTest, EveryDialogOfEveryQuest) {
    auto& windows = Get<Gui::GuiManager>();
    std::vector<Quests::UserInteraction> dialogs;
    for (const auto* quest : Get<Database>().All<QuestModel>())
        for (const auto& node : quest->Nodes)
            if (const auto* dialog = node.Form.As<Node_ShowDialog>()) dialogs.push_back(DialogOf(*quest, *dialog));

    ASSERT_FALSE(dialogs.empty());
    for (const std::string name : {"EventDialog", "MiniEventDialog"}) {
        auto& window = *windows.FindWindow(name);
        const Quests::UserInteraction* tallest = nullptr;
        float greatestHeight = 0;
        for (const auto& dialog : dialogs) {
            window.Open(Gui::WindowArgs(dialog));
            if (!tallest) Wait(0.5f);
            ExpectWholeTexts(dynamic_cast<Engine::Control&>(window), dialog.Message);
            const float height = dynamic_cast<Engine::Control&>(window).Wanted(Engine::Axis::Vertical).Preferred;
            if (tallest && height <= greatestHeight) continue;
            greatestHeight = height;
            tallest = &dialog;
        }
        window.Open(Gui::WindowArgs(*tallest));
        Proofread(name);
        window.Close(Gui::WindowExitCode::Ok);
        Wait(0.5f);
    }
}

IN_EVERY_LANGUAGE(QuestPicturesTest);

} // namespace
