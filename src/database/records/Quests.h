/*
 * Describes quests as graphs of numbered nodes. A QuestModel says where and when the quest may be
 * offered and holds its nodes; a Node holds the one form that its type selects, and the form
 * carries the numbers of the nodes that may follow. Requirements are trees that guard the quest
 * itself, the buttons of dialogs and the branches between nodes. Many forms reuse the same few
 * keys for different purposes, so the member's name, not the key, tells what a value is. Other
 * records are referred to by pointer, while loot and requirements may also be held by value.
 */
#pragma once

#include "database/records/Loot.h"
#include "database/schema/Field.h"

namespace GameDatabase {

struct QuestItem : Item<QuestItem, ItemType::QuestItem> {
    std::string Name = Field("Name");
    std::string Description = Field("Description");
    SpriteId Icon = Image("Icon", SpriteId::Type::ArtifactIcon);
    Common::Color Color = Field("Color");
    int Price = Field("Price", 0, 0, 999999999);
};

// Lists of requirements come before the full definition, since Requirement holds the forms that
// contain those lists.
struct Requirement;

// Shared by the Any, All and None forms, which differ only in their type. Their entries may be
// such forms again: an All can contain an Any.
struct RequirementList {
    List<Requirement> Requirements = Field("Requirements");
};

struct Requirement_Empty : Form<RequirementType::Empty> {};
struct Requirement_Any : Form<RequirementType::Any>, RequirementList {};
struct Requirement_All : Form<RequirementType::All>, RequirementList {};
struct Requirement_None : Form<RequirementType::None>, RequirementList {};
struct Requirement_PlayerPosition : Form<RequirementType::PlayerPosition> {
    int MinValue = Field("MinValue", 0, 0, 10000);
    int MaxValue = Field("MaxValue", 0, 0, 10000);
    // The key is the general BoolValue; the forms that have this flag read it from there.
    bool AllowUnsafeStars = Field("BoolValue");
};
struct Requirement_RandomStarSystem : Form<RequirementType::RandomStarSystem> {
    int MinValue = Field("MinValue", 0, 0, 10000);
    int MaxValue = Field("MaxValue", 0, 0, 10000);
    bool AllowUnsafeStars = Field("BoolValue");
};
struct Requirement_AggressiveOccupants : Form<RequirementType::AggressiveOccupants> {};
struct Requirement_QuestCompleted : Form<RequirementType::QuestCompleted> {
    // The key ItemId holds a quest here, but a quest item or a loot record in other forms. The
    // form's type must be known before the number can be resolved.
    const QuestModel* Quest = Field("ItemId");
};
struct Requirement_QuestActive : Form<RequirementType::QuestActive> {
    const QuestModel* Quest = Field("ItemId");
};
struct Requirement_CharacterRelations : Form<RequirementType::CharacterRelations> {
    int MinValue = Field("MinValue", 0, -100, 100);
    int MaxValue = Field("MaxValue", 0, -100, 100);
    const GameDatabase::Character* Character = Field("Character");
};
// Holds only the bounds and names no faction, unlike the character form above, so the faction has
// to come from the situation in which the requirement is checked.
struct Requirement_FactionRelations : Form<RequirementType::FactionRelations> {
    int MinValue = Field("MinValue", 0, -100, 100);
    int MaxValue = Field("MaxValue", 0, -100, 100);
};
struct Requirement_StarbaseCaptured : Form<RequirementType::StarbaseCaptured> {};
struct Requirement_FactionStarbasePower : Form<RequirementType::FactionStarbasePower> {
    int MinValue = Field("MinValue", 0, 0, 100000);
    int MaxValue = Field("MaxValue", 0, 0, 100000);
};
struct Requirement_IsHostileFaction : Form<RequirementType::IsHostileFaction> {};
struct Requirement_Faction : Form<RequirementType::Faction> {
    const GameDatabase::Faction* Faction = Field("Faction");
};
struct Requirement_HaveQuestItem : Form<RequirementType::HaveQuestItem> {
    const GameDatabase::QuestItem* QuestItem = Field("ItemId");
    // The amount is stored under MinValue, and this form has no upper limit to go with it.
    int Amount = Field("MinValue", 0, 1, 1000000);
};
struct Requirement_HaveItem : Form<RequirementType::HaveItem> {
    // The loot is written out inside the requirement; the form below points to a LootModel
    // instead.
    LootContent Loot = Field("Loot");
};
struct Requirement_HaveItemById : Form<RequirementType::HaveItemById> {
    const LootModel* Loot = Field("ItemId");
};
struct Requirement_ComeToOrigin : Form<RequirementType::ComeToOrigin> {
    bool AllowUnsafeStars = Field("BoolValue");
};
struct Requirement_TimeSinceQuestStart : Form<RequirementType::TimeSinceQuestStart> {
    // MinValue and MaxValue are not the ends of a range here: MinValue 30 with MaxValue 1 is read
    // as 30 minutes and 1 hour.
    int Minutes = Field("MinValue", 0, 0, 999999);
    int Hours = Field("MaxValue", 0, 0, 999999);
};
struct Requirement_TimeSinceLastCompletion : Form<RequirementType::TimeSinceLastCompletion> {
    // Same keys and units as in the form above.
    int Minutes = Field("MinValue", 0, 0, 999999);
    int Hours = Field("MaxValue", 0, 0, 999999);
};

// What must hold before a quest starts, a button shows or a branch is taken.
struct Requirement {
    RequirementType Type = Field("Type");
    // A new kind of requirement needs its own form in this list as well as its RequirementType.
    // Form and Type read the same key, so the type in the data picks the form.
    OneOf<Requirement_Empty, Requirement_Any, Requirement_All, Requirement_None, Requirement_PlayerPosition,
          Requirement_RandomStarSystem, Requirement_AggressiveOccupants, Requirement_QuestCompleted,
          Requirement_QuestActive, Requirement_CharacterRelations, Requirement_FactionRelations,
          Requirement_StarbaseCaptured, Requirement_FactionStarbasePower, Requirement_IsHostileFaction,
          Requirement_Faction, Requirement_HaveQuestItem, Requirement_HaveItem, Requirement_HaveItemById,
          Requirement_ComeToOrigin, Requirement_TimeSinceQuestStart, Requirement_TimeSinceLastCompletion>
        Form = Choice("Type", "Requirement");
};

// A button of a dialog.
struct NodeAction {
    int TargetNode = Field("TargetNode", 0, 1, 999999);
    // The type is qualified because the member has the same name, which would otherwise change
    // what Requirement means within the struct. Other members here are written so for the same
    // reason.
    GameDatabase::Requirement Requirement = Field("Requirement");
    std::string ButtonText = Field("ButtonText");
};

// A branch.
struct NodeTransition {
    int TargetNode = Field("TargetNode", 0, 1, 999999);
    GameDatabase::Requirement Requirement = Field("Requirement");
    float Weight = Field("Weight", 0, 0, 1000);
};

// Nodes go on to other nodes of their quest by number. A number that no node has leads nowhere.
struct NextNode {
    // The range starts at 1, like that of Node's Id, so 0 is not the number of a node.
    int Transition = Field("DefaultTransition", 0, 1, 999999);
};
struct BattleOutcome {
    // Victory uses the key DefaultTransition, the one a plain NextNode uses; only failure has a
    // key of its own.
    int VictoryTransition = Field("DefaultTransition", 0, 1, 999999);
    int FailureTransition = Field("FailureTransition", 0, 1, 999999);
};
struct NodeBranches {
    std::string Message = Field("Message");
    int DefaultTransition = Field("DefaultTransition", 0, 0, 999999); // 0: none
    List<NodeTransition> Transitions = Field("Transitions");
};
struct StationVisit : NextNode {
    const GameDatabase::Faction* Faction = Field("Faction");
    // Read from the key Value, which other nodes use for relations or starbase power.
    int Level = Field("Value", 0, 0, 10000);
};

struct Node_Undefined : Form<NodeType::Undefined> {};
struct Node_ComingSoon : Form<NodeType::ComingSoon> {};
struct Node_ShowDialog : Form<NodeType::ShowDialog> {
    RequiredViewMode RequiredView = Field("RequiredView");
    std::string Message = Field("Message");
    const Fleet* Enemy = Field("Enemy");
    const LootModel* Loot = Field("Loot");
    const GameDatabase::Character* Character = Field("Character");
    // The dialog has no transition of its own: the ways on to other nodes are the TargetNodes of
    // these actions.
    List<NodeAction> Actions = Field("Actions");
};
struct Node_OpenShipyard : Form<NodeType::OpenShipyard>, StationVisit {};
struct Node_OpenWorkshop : Form<NodeType::OpenWorkshop>, StationVisit {};
struct Node_Switch : Form<NodeType::Switch>, NodeBranches {};
struct Node_Random : Form<NodeType::Random>, NodeBranches {};
// Unlike Switch and Random it does not derive from NodeBranches, as it has no DefaultTransition;
// its only ways on are in the list.
struct Node_Condition : Form<NodeType::Condition> {
    std::string Message = Field("Message");
    List<NodeTransition> Transitions = Field("Transitions");
};
struct Node_AttackFleet : Form<NodeType::AttackFleet>, BattleOutcome {
    const Fleet* Enemy = Field("Enemy");
    const LootModel* Loot = Field("Loot");
};
// No Enemy or Loot is named here, unlike in AttackFleet; the data gives only the two ways on.
struct Node_AttackOccupants : Form<NodeType::AttackOccupants>, BattleOutcome {};
struct Node_AttackStarbase : Form<NodeType::AttackStarbase>, BattleOutcome {};
struct Node_DestroyOccupants : Form<NodeType::DestroyOccupants>, NextNode {};
struct Node_SuppressOccupants : Form<NodeType::SuppressOccupants>, NextNode {};
struct Node_Retreat : Form<NodeType::Retreat>, NextNode {};
struct Node_ReceiveItem : Form<NodeType::ReceiveItem>, NextNode {
    const LootModel* Loot = Field("Loot");
};
struct Node_RemoveItem : Form<NodeType::RemoveItem>, NextNode {
    const LootModel* Loot = Field("Loot");
};
struct Node_Trade : Form<NodeType::Trade>, NextNode {
    const LootModel* Loot = Field("Loot");
};
// The three nodes that close a quest carry no transition.
struct Node_CompleteQuest : Form<NodeType::CompleteQuest> {};
struct Node_FailQuest : Form<NodeType::FailQuest> {};
struct Node_CancelQuest : Form<NodeType::CancelQuest> {};
// Quest is the one to start; the inherited Transition is a node of the quest that holds this one.
struct Node_StartQuest : Form<NodeType::StartQuest>, NextNode {
    const QuestModel* Quest = Field("Quest");
};
struct Node_SetCharacterRelations : Form<NodeType::SetCharacterRelations>, NextNode {
    const GameDatabase::Character* Character = Field("Character");
    int Value = Field("Value", 0, -100, 100);
};
// No faction is named, only the value, while the form for characters says whose relations are set.
struct Node_SetFactionRelations : Form<NodeType::SetFactionRelations>, NextNode {
    int Value = Field("Value", 0, -100, 100);
};
struct Node_SetFactionStarbasePower : Form<NodeType::SetFactionStarbasePower>, NextNode {
    int Value = Field("Value", 0, 0, 100000);
};
struct Node_ChangeCharacterRelations : Form<NodeType::ChangeCharacterRelations>, NextNode {
    const GameDatabase::Character* Character = Field("Character");
    // The same range as in SetCharacterRelations, but here it is a change: -10 lowers relations by
    // 10, whereas setting -10 makes them -10.
    int Value = Field("Value", 0, -100, 100);
};
struct Node_ChangeFactionRelations : Form<NodeType::ChangeFactionRelations>, NextNode {
    int Value = Field("Value", 0, -100, 100);
};
struct Node_ChangeFactionStarbasePower : Form<NodeType::ChangeFactionStarbasePower>, NextNode {
    // A change may be negative, so the range reaches down to -100000; the power that is set
    // outright starts at 0.
    int Value = Field("Value", 0, -100000, 100000);
};
struct Node_CaptureStarBase : Form<NodeType::CaptureStarBase>, NextNode {};
struct Node_LiberateStarBase : Form<NodeType::LiberateStarBase>, NextNode {};
struct Node_ChangeFaction : Form<NodeType::ChangeFaction>, NextNode {
    const GameDatabase::Faction* Faction = Field("Faction");
};

// One step of a quest.
struct Node {
    // Transitions refer to this number, not to the node's place in the list, so nodes can be
    // reordered freely but not renumbered on their own.
    int Id = Field("Id", 0, 1, 999999);
    NodeType Type = Field("Type");
    // Each form has to appear here to be selectable by its NodeType.
    OneOf<Node_Undefined, Node_ComingSoon, Node_ShowDialog, Node_OpenShipyard, Node_OpenWorkshop, Node_Switch,
          Node_Random, Node_Condition, Node_AttackFleet, Node_AttackOccupants, Node_AttackStarbase,
          Node_DestroyOccupants, Node_SuppressOccupants, Node_Retreat, Node_ReceiveItem, Node_RemoveItem, Node_Trade,
          Node_CompleteQuest, Node_FailQuest, Node_CancelQuest, Node_StartQuest, Node_SetCharacterRelations,
          Node_SetFactionRelations, Node_SetFactionStarbasePower, Node_ChangeCharacterRelations,
          Node_ChangeFactionRelations, Node_ChangeFactionStarbasePower, Node_CaptureStarBase, Node_LiberateStarBase,
          Node_ChangeFaction>
        Form = Choice("Type", "Node");
};

// Where a quest may be offered.
struct QuestOrigin {
    QuestOriginType Type = Field("Type");
    RequiredFactions Factions = Field("Factions");
    // Distances cannot be negative, while the relations below run from -100 to 100.
    int MinDistance = Field("MinDistance", 0, 0, 9999);
    int MaxDistance = Field("MaxDistance", 0, 0, 9999);
    int MinRelations = Field("MinRelations", 0, -100, 100);
    int MaxRelations = Field("MaxRelations", 0, -100, 100);
};

// A quest begins at its node with the lowest number.
struct QuestModel : Item<QuestModel, ItemType::Quest> {
    std::string Name = Field("Name");
    GameDatabase::QuestType QuestType = Field("QuestType");
    GameDatabase::StartCondition StartCondition = Field("StartCondition");
    float Weight = Field("Weight", 0, 0, 1000);
    QuestOrigin Origin = Field("Origin");
    GameDatabase::Requirement Requirement = Field("Requirement");
    int Level = Field("Level", 0, 0, 1000); // 0: that of the quest's star
    bool UseRandomSeed = Field("UseRandomSeed");
    // Held by value: the nodes belong to this quest, and the same number in another quest is
    // another node.
    List<Node> Nodes = Field("Nodes");
};

} // namespace GameDatabase
