/*
 * Describes behaviour trees as data. A model holds a root node, a node holds a requirement and one
 * form, and a form may hold further nodes, so the tree is built from the root downwards. For nodes
 * and requirements alike, `Type` names the kind and Choice on the same field picks the matching
 * struct out of OneOf. Different kinds share keys such as "MinValue", "Cooldown" or "InRange", but
 * read them into members with other names and ranges. The numbers after a key are the default, the
 * lowest and the highest value.
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// Declared ahead because groups of requirements hold a list of the very type that is defined
// further down and contains them.
struct BehaviorNodeRequirement;

// Base of the group forms Any, All and None. List keeps its items behind a pointer, which is what
// lets a requirement contain others of its own type; a direct member would have no finite size.
struct BehaviorRequirementList {
    List<BehaviorNodeRequirement> Requirements = Field("Requirements");
};

// Carries no fields: the kind alone says everything. The same goes for the other forms with an
// empty body, which exist so that OneOf has a type for their kind.
struct BehaviorNodeRequirement_Empty : Form<BehaviorRequirementType::Empty> {};
// The three groups hold the same data and differ in their kind alone, so code that evaluates the
// list has to look at the kind first. Groups can be nested, as their items are full requirements.
struct BehaviorNodeRequirement_Any : Form<BehaviorRequirementType::Any>, BehaviorRequirementList {};
struct BehaviorNodeRequirement_All : Form<BehaviorRequirementType::All>, BehaviorRequirementList {};
struct BehaviorNodeRequirement_None : Form<BehaviorRequirementType::None>, BehaviorRequirementList {};
struct BehaviorNodeRequirement_AiLevel : Form<BehaviorRequirementType::AiLevel> {
    AiDifficultyLevel DifficultyLevel = Field("DifficultyLevel");
};
// Has the same field as AiLevel. Whether the level is an exact one or a lower bound rests on the
// kind, so the two forms must not be handled as one.
struct BehaviorNodeRequirement_MinAiLevel : Form<BehaviorRequirementType::MinAiLevel> {
    AiDifficultyLevel DifficultyLevel = Field("DifficultyLevel");
};
struct BehaviorNodeRequirement_SizeClass : Form<BehaviorRequirementType::SizeClass> {
    // The type is written with its namespace because the member takes the same name and hides it
    // inside the struct. The same holds for DeviceClass below.
    GameDatabase::SizeClass SizeClass = Field("SizeClass");
};
struct BehaviorNodeRequirement_HasDevice : Form<BehaviorRequirementType::HasDevice> {
    GameDatabase::DeviceClass DeviceClass = Field("DeviceClass");
};
struct BehaviorNodeRequirement_HasDrones : Form<BehaviorRequirementType::HasDrones> {};
struct BehaviorNodeRequirement_HasAnyWeapon : Form<BehaviorRequirementType::HasAnyWeapon> {};
struct BehaviorNodeRequirement_CanRepairAllies : Form<BehaviorRequirementType::CanRepairAllies> {};
struct BehaviorNodeRequirement_HasHighRecoilWeapon : Form<BehaviorRequirementType::HasHighRecoilWeapon> {};
struct BehaviorNodeRequirement_HasChargeableWeapon : Form<BehaviorRequirementType::HasChargeableWeapon> {};
struct BehaviorNodeRequirement_HasRemotelyControlledWeapon
    : Form<BehaviorRequirementType::HasRemotelyControlledWeapon> {};
struct BehaviorNodeRequirement_HasLongRangeWeapon : Form<BehaviorRequirementType::HasLongRangeWeapon> {
    // The key is "Value", as in the resistance, manoeuvrability and ramming forms, though the
    // member is called Range. Renaming the member is harmless to the content; changing the key is
    // not.
    float Range = Field("Value", 1, 0, MaxFloat);
};
struct BehaviorNodeRequirement_HasEngine : Form<BehaviorRequirementType::HasEngine> {};
struct BehaviorNodeRequirement_HasHarpoon : Form<BehaviorRequirementType::HasHarpoon> {};
struct BehaviorNodeRequirement_CanRechargeAllies : Form<BehaviorRequirementType::CanRechargeAllies> {};
struct BehaviorNodeRequirement_IsDrone : Form<BehaviorRequirementType::IsDrone> {};
struct BehaviorNodeRequirement_HasKineticResistance : Form<BehaviorRequirementType::HasKineticResistance> {
    // The default is 1, not 0, so a requirement that leaves the value out still sets a threshold.
    float Value = Field("Value", 1, 0, MaxFloat);
};
struct BehaviorNodeRequirement_HasHighManeuverability : Form<BehaviorRequirementType::HasHighManeuverability> {
    float Value = Field("Value", 1, 0, MaxFloat);
};
struct BehaviorNodeRequirement_HasHighRammingDamage : Form<BehaviorRequirementType::HasHighRammingDamage> {
    float Value = Field("Value", 1, 0, MaxFloat);
};

// What a ship must have for a node of its behaviour to apply.
struct BehaviorNodeRequirement {
    BehaviorRequirementType Type = Field("Type");
    // The struct is chosen by the field that `Type` is read from, so the two can't disagree. A new
    // kind needs its enum value, a struct derived from Form with that value, and an entry here.
    // The list stands below the forms because OneOf names them as types.
    OneOf<BehaviorNodeRequirement_Empty, BehaviorNodeRequirement_Any, BehaviorNodeRequirement_All,
          BehaviorNodeRequirement_None, BehaviorNodeRequirement_AiLevel, BehaviorNodeRequirement_MinAiLevel,
          BehaviorNodeRequirement_SizeClass, BehaviorNodeRequirement_HasDevice, BehaviorNodeRequirement_HasDrones,
          BehaviorNodeRequirement_HasAnyWeapon, BehaviorNodeRequirement_CanRepairAllies,
          BehaviorNodeRequirement_HasHighRecoilWeapon, BehaviorNodeRequirement_HasChargeableWeapon,
          BehaviorNodeRequirement_HasRemotelyControlledWeapon, BehaviorNodeRequirement_HasLongRangeWeapon,
          BehaviorNodeRequirement_HasEngine, BehaviorNodeRequirement_HasHarpoon,
          BehaviorNodeRequirement_CanRechargeAllies, BehaviorNodeRequirement_IsDrone,
          BehaviorNodeRequirement_HasKineticResistance, BehaviorNodeRequirement_HasHighManeuverability,
          BehaviorNodeRequirement_HasHighRammingDamage>
        Form = Choice("Type", "BehaviorNodeRequirement");
};

// Declared ahead for the same reason as the requirement: the forms below hold nodes, and a node
// holds one of the forms.
struct BehaviorTreeNode;

// Base of the forms with several children. The order of the list is the order in the content, and
// it carries meaning for kinds such as Sequence, so it must survive any copying.
struct BehaviorNodeList {
    List<BehaviorTreeNode> Nodes = Field("Nodes");
};
// Base of the checks that compare with a share between 0 and 1. With the default of 0.1, a check
// for low hit points is set at a tenth. One change here affects the ship, its target and its
// mothership alike.
struct BehaviorThreshold {
    float MinValue = Field("MinValue", 0.1, 0, 1);
};
// Of a value, a message or a target that nodes share.
struct BehaviorName {
    // The key is "Text", the one that ShowMessage and DebugLog use for what they put out. Here the
    // text is an identifier, and nodes find each other by it.
    std::string Name = Field("Text");
};

struct BehaviorTreeNode_Success : Form<BehaviorNodeType::Success> {};
struct BehaviorTreeNode_Failure : Form<BehaviorNodeType::Failure> {};
struct BehaviorTreeNode_SubTree : Form<BehaviorNodeType::SubTree> {
    // A pointer to another model, which the node doesn't own. As it may lead back to the tree it
    // stands in, code that walks through subtrees needs a stop of its own.
    const BehaviorTreeModel* BehaviourTree = Field("ItemId");
};
// Selector, Sequence and Parallel hold nothing but their children. What sets them apart is the
// kind, which decides how the results of the children are combined.
struct BehaviorTreeNode_Selector : Form<BehaviorNodeType::Selector>, BehaviorNodeList {};
struct BehaviorTreeNode_Sequence : Form<BehaviorNodeType::Sequence>, BehaviorNodeList {};
struct BehaviorTreeNode_Parallel : Form<BehaviorNodeType::Parallel>, BehaviorNodeList {};
struct BehaviorTreeNode_RandomSelector : Form<BehaviorNodeType::RandomSelector>, BehaviorNodeList {
    // In addition to the children there is a time, 0 by default. It is stored per node, so two
    // random selectors in a tree can have different ones.
    float Cooldown = Field("Cooldown", 0, 0, MaxFloat);
};
struct BehaviorTreeNode_Invertor : Form<BehaviorNodeType::Invertor> {
    // A single child has to sit behind a pointer, since BehaviorTreeNode isn't complete yet and
    // would otherwise contain itself. Copies of the form share the child, which is const and so
    // can't be changed through one of them.
    std::shared_ptr<const BehaviorTreeNode> Node = Field("Node");
};
struct BehaviorTreeNode_Cooldown : Form<BehaviorNodeType::Cooldown> {
    std::shared_ptr<const BehaviorTreeNode> Node = Field("Node");
    // The mode and the result are read from the same keys as in Execute. The one difference in
    // data is the time below, so a change to these two fields usually concerns both forms.
    NodeExecutionMode ExecutionMode = Field("ExecutionMode");
    bool Result = Field("Result");
    float Cooldown = Field("Cooldown", 0, 0, MaxFloat);
};
struct BehaviorTreeNode_Execute : Form<BehaviorNodeType::Execute> {
    std::shared_ptr<const BehaviorTreeNode> Node = Field("Node");
    NodeExecutionMode ExecutionMode = Field("ExecutionMode");
    // A fixed answer from the content, false or true, in place of what a child would report by
    // itself. In SetValue the same key holds the value to store.
    bool Result = Field("Result");
};
struct BehaviorTreeNode_ParallelSequence : Form<BehaviorNodeType::ParallelSequence>, BehaviorNodeList {};
struct BehaviorTreeNode_PreserveTarget : Form<BehaviorNodeType::PreserveTarget> {
    std::shared_ptr<const BehaviorTreeNode> Node = Field("Node");
};
// The condition and its branches are plain entries of the list, so their roles rest on their
// positions. The type doesn't fix how many there are, and whoever runs the node has to allow for a
// list without a last branch.
struct BehaviorTreeNode_IfThenElse : Form<BehaviorNodeType::IfThenElse>, BehaviorNodeList {};
struct BehaviorTreeNode_HasEnoughEnergy : Form<BehaviorNodeType::HasEnoughEnergy> {
    // Read from "MinValue", like the thresholds, but kept under a name that tells what happens:
    // below this share the node fails. RechargeEnergy uses the same name and key.
    float FailIfLess = Field("MinValue", 0.1, 0, 1);
};
struct BehaviorTreeNode_IsLowOnHp : Form<BehaviorNodeType::IsLowOnHp>, BehaviorThreshold {};
struct BehaviorTreeNode_IsNotControledByPlayer : Form<BehaviorNodeType::IsNotControledByPlayer> {
    // The lowest time is 0.1 here, while Cooldown and Wait admit 0. The default of 0 lies below
    // that limit.
    float Cooldown = Field("Cooldown", 0, 0.1, MaxFloat);
};
struct BehaviorTreeNode_HasIncomingThreat : Form<BehaviorNodeType::HasIncomingThreat> {
    // The key "Cooldown" holds no waiting time here but how far ahead a collision counts as a
    // threat. Content written for another kind therefore changes its meaning when the type is
    // changed.
    float TimeToCollision = Field("Cooldown", 0, 0, MaxFloat);
};
struct BehaviorTreeNode_HasAdditionalTargets : Form<BehaviorNodeType::HasAdditionalTargets> {};
struct BehaviorTreeNode_IsFasterThanTarget : Form<BehaviorNodeType::IsFasterThanTarget> {
    // A factor from 1 to 10, although the default is 0.1: the key "MinValue" has that default in
    // all the forms that read it, whatever their range.
    float Multiplier = Field("MinValue", 0.1, 1, 10);
};
struct BehaviorTreeNode_HasMainTarget : Form<BehaviorNodeType::HasMainTarget> {};
struct BehaviorTreeNode_MainTargetIsAlly : Form<BehaviorNodeType::MainTargetIsAlly> {};
struct BehaviorTreeNode_MainTargetIsEnemy : Form<BehaviorNodeType::MainTargetIsEnemy> {};
struct BehaviorTreeNode_MainTargetLowHp : Form<BehaviorNodeType::MainTargetLowHp>, BehaviorThreshold {};
struct BehaviorTreeNode_MainTargetWithinAttackRange : Form<BehaviorNodeType::MainTargetWithinAttackRange> {
    // A position between two ends, from 0 to 1, and not a distance. MoveToAttackRange and
    // MaintainAttackRange read the same field with the same limits, so one number can be used for
    // the check and for the movement.
    float MinMaxLerp = Field("MinValue", 0.1, 0, 1);
};
struct BehaviorTreeNode_HasMothership : Form<BehaviorNodeType::HasMothership> {};
struct BehaviorTreeNode_TargetDistance : Form<BehaviorNodeType::TargetDistance> {
    // A distance, so there is no upper limit of 1 as with the shares. The default of 0.9 comes
    // with the key "MaxValue" and is very short for a distance, so content should give its own.
    float MaxDistance = Field("MaxValue", 0.9, 0, MaxFloat);
};
struct BehaviorTreeNode_HasLongerAttackRange : Form<BehaviorNodeType::HasLongerAttackRange> {
    float Multiplier = Field("MinValue", 0.1, 1, 10);
};
struct BehaviorTreeNode_FindEnemy : Form<BehaviorNodeType::FindEnemy> {
    // The two times are limited separately, and nothing here puts them in order: 2 as the minimum
    // and 1 as the maximum both lie within their ranges. The lower limit of 0.5 applies to the
    // minimum alone.
    float MinCooldown = Field("MinValue", 0.1, 0.5, MaxFloat);
    float MaxCooldown = Field("MaxValue", 0.9, 0, MaxFloat);
    // "InRange" is a general switch. Here and in DetonateShip it concerns the attack range, in the
    // attacking nodes it means standing still, and in Wait it means starting over.
    bool InAttackRange = Field("InRange");
    bool IgnoreDrones = Field("NoDrones");
};
struct BehaviorTreeNode_MoveToAttackRange : Form<BehaviorNodeType::MoveToAttackRange> {
    float MinMaxLerp = Field("MinValue", 0.1, 0, 1);
    // "MaxValue" is a factor here and not the upper end of a range that begins with "MinValue". It
    // can't exceed 1, so it can shorten a distance but not lengthen it.
    float Multiplier = Field("MaxValue", 0.9, 0, 1);
};
struct BehaviorTreeNode_AttackMainTarget : Form<BehaviorNodeType::AttackMainTarget> {
    // Read from "InRange" in spite of the name. AttackAdditionalTargets does the same, so both
    // kinds of attack are written alike in the content.
    bool NotMoving = Field("InRange");
};
struct BehaviorTreeNode_SelectWeapon : Form<BehaviorNodeType::SelectWeapon> {
    AiWeaponCategory WeaponType = Field("WeaponType");
};
struct BehaviorTreeNode_SpawnDrones : Form<BehaviorNodeType::SpawnDrones> {};
struct BehaviorTreeNode_Ram : Form<BehaviorNodeType::Ram> {
    // False unless the content sets it, as with the other flags of these nodes that give no
    // default.
    bool UseShipSystems = Field("UseSystems");
};
struct BehaviorTreeNode_DetonateShip : Form<BehaviorNodeType::DetonateShip> {
    bool InAttackRange = Field("InRange");
};
struct BehaviorTreeNode_Vanish : Form<BehaviorNodeType::Vanish> {};
struct BehaviorTreeNode_MaintainAttackRange : Form<BehaviorNodeType::MaintainAttackRange> {
    float MinMaxLerp = Field("MinValue", 0.1, 0, 1);
    // A share from 0 to 1 that goes with MinMaxLerp: one says where to stay, the other how far off
    // that place is still acceptable. The default of 0.9 is a generous tolerance.
    float Tolerance = Field("MaxValue", 0.9, 0, 1);
};
struct BehaviorTreeNode_Wait : Form<BehaviorNodeType::Wait> {
    float Cooldown = Field("Cooldown", 0, 0, MaxFloat);
    // Tells whether an interrupted wait begins anew. With a wait of 5 seconds broken off after 3,
    // true means 5 seconds again and false leaves 2.
    bool ResetIfInterrupted = Field("InRange");
};
struct BehaviorTreeNode_LookAtTarget : Form<BehaviorNodeType::LookAtTarget> {};
struct BehaviorTreeNode_LookForAdditionalTargets : Form<BehaviorNodeType::LookForAdditionalTargets> {
    // A pause between two searches, at least 0.1, so that the search can't be asked for without
    // one. LookForThreats has the same limits.
    float Cooldown = Field("Cooldown", 0, 0.1, MaxFloat);
};
struct BehaviorTreeNode_LookForThreats : Form<BehaviorNodeType::LookForThreats> {
    float Cooldown = Field("Cooldown", 0, 0.1, MaxFloat);
};
struct BehaviorTreeNode_MatchVelocityWithTarget : Form<BehaviorNodeType::MatchVelocityWithTarget> {
    // Shares its key, default and range with SlowDown, so the same number can serve in both.
    float Tolerance = Field("MaxValue", 0.9, 0, 1);
};
struct BehaviorTreeNode_ActivateDevice : Form<BehaviorNodeType::ActivateDevice> {
    // The same key and type as in the HasDevice requirement. A node that activates a device can
    // thus be tied to ships that carry it by naming the class in both places.
    GameDatabase::DeviceClass DeviceClass = Field("DeviceClass");
};
struct BehaviorTreeNode_RechargeEnergy : Form<BehaviorNodeType::RechargeEnergy> {
    // Two thresholds with a gap between them: by default the node fails below 0.1 and restores up
    // to 0.9. The gap keeps it from switching to and fro around one value. Both are shares, and
    // their order is up to the content.
    float FailIfLess = Field("MinValue", 0.1, 0, 1);
    float RestoreUntil = Field("MaxValue", 0.9, 0, 1);
};
struct BehaviorTreeNode_SustainAim : Form<BehaviorNodeType::SustainAim> {};
struct BehaviorTreeNode_ChargeWeapons : Form<BehaviorNodeType::ChargeWeapons> {};
struct BehaviorTreeNode_Chase : Form<BehaviorNodeType::Chase> {};
struct BehaviorTreeNode_AvoidThreats : Form<BehaviorNodeType::AvoidThreats> {};
struct BehaviorTreeNode_SlowDown : Form<BehaviorNodeType::SlowDown> {
    float Tolerance = Field("MaxValue", 0.9, 0, 1);
};
struct BehaviorTreeNode_UseRecoil : Form<BehaviorNodeType::UseRecoil> {};
struct BehaviorTreeNode_DefendWithFronalShield : Form<BehaviorNodeType::DefendWithFronalShield> {};
struct BehaviorTreeNode_TrackControllableAmmo : Form<BehaviorNodeType::TrackControllableAmmo> {};
struct BehaviorTreeNode_KeepDistance : Form<BehaviorNodeType::KeepDistance> {
    // Both ends are distances from 0 to 1000, limited one by one. The defaults, 0.1 and 0.9, are
    // those of the keys and lie close together, so useful content sets both. FlyAroundMothership
    // has the same pair.
    float MinDistance = Field("MinValue", 0.1, 0, 1000);
    float MaxDistance = Field("MaxValue", 0.9, 0, 1000);
};
struct BehaviorTreeNode_ForgetMainTarget : Form<BehaviorNodeType::ForgetMainTarget> {};
struct BehaviorTreeNode_EscapeTargetAttackRadius : Form<BehaviorNodeType::EscapeTargetAttackRadius> {};
struct BehaviorTreeNode_AttackAdditionalTargets : Form<BehaviorNodeType::AttackAdditionalTargets> {
    bool NotMoving = Field("InRange");
};
struct BehaviorTreeNode_TargetAllyStarbase : Form<BehaviorNodeType::TargetAllyStarbase> {};
struct BehaviorTreeNode_TargetEnemyStarbase : Form<BehaviorNodeType::TargetEnemyStarbase> {};
struct BehaviorTreeNode_BypassObstacles : Form<BehaviorNodeType::BypassObstacles> {};
struct BehaviorTreeNode_AttackTurretTargets : Form<BehaviorNodeType::AttackTurretTargets> {};
struct BehaviorTreeNode_HoldHarpoon : Form<BehaviorNodeType::HoldHarpoon> {};
struct BehaviorTreeNode_FindDamagedAlly : Form<BehaviorNodeType::FindDamagedAlly> {
    // The same times and range switch as in FindEnemy, with the same limits, but without the
    // switch that leaves out drones.
    float MinCooldown = Field("MinValue", 0.1, 0.5, MaxFloat);
    float MaxCooldown = Field("MaxValue", 0.9, 0, MaxFloat);
    bool InAttackRange = Field("InRange");
};
// Takes its threshold from the same base as the checks for hit points, energy and shield, so the
// force is likewise compared as a share from 0 to 1.
struct BehaviorTreeNode_EnginePropulsionForce : Form<BehaviorNodeType::EnginePropulsionForce>, BehaviorThreshold {};
struct BehaviorTreeNode_MotherShipRetreated : Form<BehaviorNodeType::MotherShipRetreated> {};
struct BehaviorTreeNode_MotherShipDestroyed : Form<BehaviorNodeType::MotherShipDestroyed> {};
struct BehaviorTreeNode_FlyAroundMothership : Form<BehaviorNodeType::FlyAroundMothership> {
    float MinDistance = Field("MinValue", 0.1, 0, 1000);
    float MaxDistance = Field("MaxValue", 0.9, 0, 1000);
};
struct BehaviorTreeNode_GoBerserk : Form<BehaviorNodeType::GoBerserk> {};
struct BehaviorTreeNode_TargetMothership : Form<BehaviorNodeType::TargetMothership> {};
struct BehaviorTreeNode_MothershipLowHp : Form<BehaviorNodeType::MothershipLowHp>, BehaviorThreshold {};
struct BehaviorTreeNode_MothershipDistanceExceeded : Form<BehaviorNodeType::MothershipDistanceExceeded> {
    // Has the same key and limits as TargetDistance, but is measured to the mothership, and the
    // kind asks whether the distance is exceeded rather than kept.
    float MaxDistance = Field("MaxValue", 0.9, 0, MaxFloat);
};
struct BehaviorTreeNode_MakeTargetMothership : Form<BehaviorNodeType::MakeTargetMothership> {};
struct BehaviorTreeNode_MothershipLowEnergy : Form<BehaviorNodeType::MothershipLowEnergy>, BehaviorThreshold {};
struct BehaviorTreeNode_MothershipLowShield : Form<BehaviorNodeType::MothershipLowShield>, BehaviorThreshold {};
struct BehaviorTreeNode_ShowMessage : Form<BehaviorNodeType::ShowMessage> {
    // Text to be shown, together with a colour; DebugLog has the text alone. It isn't a name by
    // which nodes find each other, as the same key is in BehaviorName.
    std::string Text = Field("Text");
    Common::Color Color = Field("Color");
};
struct BehaviorTreeNode_DebugLog : Form<BehaviorNodeType::DebugLog> {
    std::string Text = Field("Text");
};
struct BehaviorTreeNode_SetValue : Form<BehaviorNodeType::SetValue> {
    // The value comes from "Result" and the name from "Text". GetValue reads its name from the
    // same key through BehaviorName, so a value is found again when both nodes give the same text.
    bool Value = Field("Result");
    std::string Name = Field("Text");
};
struct BehaviorTreeNode_GetValue : Form<BehaviorNodeType::GetValue>, BehaviorName {};
// Sender and receiver are linked by nothing but equal text. A spelling that differs is no error in
// the data; the two nodes simply don't meet.
struct BehaviorTreeNode_SendMessage : Form<BehaviorNodeType::SendMessage>, BehaviorName {};
struct BehaviorTreeNode_MessageReceived : Form<BehaviorNodeType::MessageReceived>, BehaviorName {};
struct BehaviorTreeNode_TargetMessageSender : Form<BehaviorNodeType::TargetMessageSender> {};
// The four nodes for saved targets share one set of names: what is saved under "A" is loaded,
// asked about and forgotten under "A". Using several names keeps several targets apart.
struct BehaviorTreeNode_SaveTarget : Form<BehaviorNodeType::SaveTarget>, BehaviorName {};
struct BehaviorTreeNode_LoadTarget : Form<BehaviorNodeType::LoadTarget>, BehaviorName {};
struct BehaviorTreeNode_HasSavedTarget : Form<BehaviorNodeType::HasSavedTarget>, BehaviorName {};
struct BehaviorTreeNode_ForgetSavedTarget : Form<BehaviorNodeType::ForgetSavedTarget>, BehaviorName {};

// A node of a behaviour: it orders its children, asks about the ship and its target, or acts.
struct BehaviorTreeNode {
    BehaviorNodeType Type = Field("Type");
    // Held by value, so each node has a requirement, and its type must be complete at this point.
    // That is why the requirements are defined before the nodes.
    BehaviorNodeRequirement Requirement = Field("Requirement");
    // Works like the choice in BehaviorNodeRequirement. A form that is missing from this list
    // can't be held by a node, even if its struct and enum value exist.
    OneOf<BehaviorTreeNode_Success, BehaviorTreeNode_Failure, BehaviorTreeNode_SubTree, BehaviorTreeNode_Selector,
          BehaviorTreeNode_Sequence, BehaviorTreeNode_Parallel, BehaviorTreeNode_RandomSelector,
          BehaviorTreeNode_Invertor, BehaviorTreeNode_Cooldown, BehaviorTreeNode_Execute,
          BehaviorTreeNode_ParallelSequence, BehaviorTreeNode_PreserveTarget, BehaviorTreeNode_IfThenElse,
          BehaviorTreeNode_HasEnoughEnergy, BehaviorTreeNode_IsLowOnHp, BehaviorTreeNode_IsNotControledByPlayer,
          BehaviorTreeNode_HasIncomingThreat, BehaviorTreeNode_HasAdditionalTargets,
          BehaviorTreeNode_IsFasterThanTarget, BehaviorTreeNode_HasMainTarget, BehaviorTreeNode_MainTargetIsAlly,
          BehaviorTreeNode_MainTargetIsEnemy, BehaviorTreeNode_MainTargetLowHp,
          BehaviorTreeNode_MainTargetWithinAttackRange, BehaviorTreeNode_HasMothership, BehaviorTreeNode_TargetDistance,
          BehaviorTreeNode_HasLongerAttackRange, BehaviorTreeNode_FindEnemy, BehaviorTreeNode_MoveToAttackRange,
          BehaviorTreeNode_AttackMainTarget, BehaviorTreeNode_SelectWeapon, BehaviorTreeNode_SpawnDrones,
          BehaviorTreeNode_Ram, BehaviorTreeNode_DetonateShip, BehaviorTreeNode_Vanish,
          BehaviorTreeNode_MaintainAttackRange, BehaviorTreeNode_Wait, BehaviorTreeNode_LookAtTarget,
          BehaviorTreeNode_LookForAdditionalTargets, BehaviorTreeNode_LookForThreats,
          BehaviorTreeNode_MatchVelocityWithTarget, BehaviorTreeNode_ActivateDevice, BehaviorTreeNode_RechargeEnergy,
          BehaviorTreeNode_SustainAim, BehaviorTreeNode_ChargeWeapons, BehaviorTreeNode_Chase,
          BehaviorTreeNode_AvoidThreats, BehaviorTreeNode_SlowDown, BehaviorTreeNode_UseRecoil,
          BehaviorTreeNode_DefendWithFronalShield, BehaviorTreeNode_TrackControllableAmmo,
          BehaviorTreeNode_KeepDistance, BehaviorTreeNode_ForgetMainTarget, BehaviorTreeNode_EscapeTargetAttackRadius,
          BehaviorTreeNode_AttackAdditionalTargets, BehaviorTreeNode_TargetAllyStarbase,
          BehaviorTreeNode_TargetEnemyStarbase, BehaviorTreeNode_BypassObstacles, BehaviorTreeNode_AttackTurretTargets,
          BehaviorTreeNode_HoldHarpoon, BehaviorTreeNode_FindDamagedAlly, BehaviorTreeNode_EnginePropulsionForce,
          BehaviorTreeNode_MotherShipRetreated, BehaviorTreeNode_MotherShipDestroyed,
          BehaviorTreeNode_FlyAroundMothership, BehaviorTreeNode_GoBerserk, BehaviorTreeNode_TargetMothership,
          BehaviorTreeNode_MothershipLowHp, BehaviorTreeNode_MothershipDistanceExceeded,
          BehaviorTreeNode_MakeTargetMothership, BehaviorTreeNode_MothershipLowEnergy,
          BehaviorTreeNode_MothershipLowShield, BehaviorTreeNode_ShowMessage, BehaviorTreeNode_DebugLog,
          BehaviorTreeNode_SetValue, BehaviorTreeNode_GetValue, BehaviorTreeNode_SendMessage,
          BehaviorTreeNode_MessageReceived, BehaviorTreeNode_TargetMessageSender, BehaviorTreeNode_SaveTarget,
          BehaviorTreeNode_LoadTarget, BehaviorTreeNode_HasSavedTarget, BehaviorTreeNode_ForgetSavedTarget>
        Form = Choice("Type", "BehaviorTreeNode");
};

// How a ship, a drone or a station that no player steers fights. A tree may hold itself as a part.
struct BehaviorTreeModel : Item<BehaviorTreeModel, ItemType::BehaviorTree> {
    // The root is part of the model, while nodes below it sit in lists or behind pointers. Other
    // trees refer to the model by pointer, so it must stay at its address as long as they are in
    // use.
    BehaviorTreeNode RootNode = Field("RootNode");
};

} // namespace GameDatabase
